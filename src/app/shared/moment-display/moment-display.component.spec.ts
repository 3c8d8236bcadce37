import { TestBed } from '@angular/core/testing';
import { setClock } from '@core/dates/clock';
import { MomentDisplayComponent } from './moment-display.component';

describe('MomentDisplayComponent', () => {
  afterEach(() => {
    setClock();
    vi.useRealTimers();
  });

  it('follows the clock while it stands on the screen', async () => {
    vi.useFakeTimers();
    setClock('2027-01-05T09:05:00+11:00');
    const fixture = TestBed.createComponent(MomentDisplayComponent);
    const text = () => (fixture.detectChanges(), fixture.nativeElement.textContent);
    expect(text()).toBe('');
    fixture.componentRef.setInput('date', '2027-01-05T06:05:00+11:00');
    expect(text()).toBe('3 hours ago');
    setClock('2027-01-06T09:05:00+11:00');
    vi.advanceTimersByTime(60_000);
    expect(text()).toBe('1 day ago');
    fixture.componentRef.setInput('fromNow', false);
    expect(text()).toBe('Yesterday');
  });
});

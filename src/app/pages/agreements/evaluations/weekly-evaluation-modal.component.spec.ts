import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Assessment, AssessmentService } from '@domains/assessments/assessment.service';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { WeeklyEvaluationModalComponent } from './weekly-evaluation-modal.component';

const send = vi.fn();
const modal = vi.fn();

beforeEach(() => {
  send.mockReset().mockResolvedValue({});
  modal.mockReset().mockResolvedValue({ closed: Promise.resolve({}) });
  const assessment = {
    periodStartDate: '2027-01-11',
    periodEndDate: '2027-01-17',
    isFirstWeekly: true,
    agreement: { otherUser: { firstName: 'Tom' } },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      {
        provide: AssessmentService,
        useValue: {
          assessmentData: signal<Assessment | undefined>(undefined),
          getReliabilityAssessmentData: async () => assessment,
          postCarerReliabilityFeedback: send,
        },
      },
      playOverlays({ modal, alert: async () => ({}) }),
    ],
  });
});

/** Types into the two fields, and presses the main button, as many do twice. */
async function answer(...entries: ['sessions' | 'missed', string][]) {
  const fixture = TestBed.createComponent(WeeklyEvaluationModalComponent);
  fixture.componentRef.setInput('assessmentId', 61);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  for (const [field, value] of entries) {
    const fields = page.querySelectorAll<HTMLIonInputElement>('app-numeric-input ion-input');
    const input = fields[field === 'sessions' ? 0 : 1]!;
    input.value = value;
    input.dispatchEvent(new CustomEvent('ionInput', { bubbles: true, detail: { value } }));
    await fixture.whenStable();
  }
  const buttons = [...page.querySelectorAll<HTMLElement>('.buttons ion-button')];
  buttons.at(-1)!.click();
  buttons.at(-1)!.click();
  await fixture.whenStable();
  const warnings = [...page.querySelectorAll('.warn')].map(({ textContent }) => textContent!.trim());
  return { warnings, mainButton: buttons.at(-1)!.textContent!.trim() };
}

const [missing, tooFew, tooMany] = [
  'Please enter a value',
  "Value can't be less than number of no-shows.",
  "Value can't be more than number of sessions.",
];

it.each([
  ['nothing', [], [missing, missing]],
  [
    'half a session',
    [
      ['sessions', '1.5'],
      ['missed', '0'],
    ],
    [missing, ''],
  ],
  [
    'fewer than none',
    [
      ['sessions', '-1'],
      ['missed', '0'],
    ],
    ["Value can't be less than 0.", ''],
  ],
  [
    'more missed than planned',
    [
      ['sessions', '3'],
      ['missed', '4'],
    ],
    [tooFew, tooMany],
  ],
  [
    'fewer planned than missed, afterwards',
    [
      ['sessions', '3'],
      ['missed', '2'],
      ['sessions', '1'],
    ],
    [tooFew, tooMany],
  ],
  [
    'what was missed first',
    [
      ['missed', '2'],
      ['sessions', '1'],
    ],
    ['', tooMany],
  ],
] as [string, Parameters<typeof answer>, string[]][])(
  'a client who enters %s reads what is wrong',
  async (_, entries, expected) => {
    const { warnings, mainButton } = await answer(...entries);
    expect(warnings).toEqual(expected);
    expect(mainButton).toBe('Continue');
    expect(modal).not.toHaveBeenCalled();
  },
);

it('offers every number of sessions to which the worker came', async () => {
  await answer(['sessions', '3'], ['missed', '1']);
  await vi.waitFor(() => expect(modal).toHaveBeenCalledOnce());
  expect(modal.mock.lastCall![0].componentProps.lateOrNoSessions.map(({ id }: { id: number }) => id)).toEqual([
    0, 1, 2,
  ]);
  expect(send).not.toHaveBeenCalled();
});

it('sends a week without sessions at once', async () => {
  const { mainButton } = await answer(['sessions', '3'], ['missed', '2'], ['sessions', '0']);
  expect(mainButton).toBe('Submit');
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  expect(send.mock.lastCall![0]).toEqual({ id: '61', carerReliabilityAttributes: { scheduledSessions: 0 } });
});

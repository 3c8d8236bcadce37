import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { expect, it } from 'vitest';
import { DeveloperHandbookComponent } from './developer-handbook.component';

it('starts each visit with nothing ticked', () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: ElementRef, useValue: {} },
      { provide: ModalDialogService, useValue: {} },
    ],
  });
  const visit = () => {
    const page = TestBed.runInInjectionContext(() => new DeveloperHandbookComponent());
    return [page.checkboxGroupOptions, page.squareCheckboxGroupOptions, page.tileGroupData.value];
  };
  for (const [option] of visit()) Object.assign(option!, { isChecked: true });
  for (const [option] of visit()) expect(option).not.toHaveProperty('isChecked');
});

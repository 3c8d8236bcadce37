import { Component, input } from '@angular/core';

@Component({ selector: 'app-confirmation-popover', template: '' })
export class ConfirmationPopoverComponent {
  readonly props = input.required<unknown>();
}

/*
 * Explains in text alone how the layer below the topmost page, modal or alert gets hidden from
 * screen readers. Nothing here runs the directive, so a change in its behaviour has to be carried
 * into the wording by hand.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'app-modal-accessibility-section',
  template: `
    <p>This directive of the whole app makes modals accessible on the phone.</p>
    <p>
      <strong>Issue:</strong> while a modal is open, the tab key and the phone's screen reader walk through the page
      underneath. A page that is opened hides the one before it from screen readers; a modal or an alert doesn't.
    </p>
    <p>
      <strong>Fix:</strong> the page, modal or alert before the topmost one is marked as hidden. A mutation observer on
      the app's root element does that whenever the number of its children changes.
    </p>
  `,
})
export default class ModalAccessibilitySection {}

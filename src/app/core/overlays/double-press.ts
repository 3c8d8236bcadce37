const dialogs = 'ion-alert, ion-action-sheet, ion-modal, ion-popover';
/** Two presses so close in time and place were one to the person. */
const closeMs = 400;
const closePx = 24;

/**
 * Hands shake. The second half of a double press belongs to what the first half pressed: it must neither tick what lies
 * under a dialog that just went, nor press or close one that just came.
 */
export function dropStrayPresses(): void {
  let last = { time: -Infinity, x: 0, y: 0, dialog: null as Element | null };

  const check = (press: MouseEvent) => {
    if (!press.detail) return; // the keyboard's, or the app's own
    const { timeStamp: time, clientX: x, clientY: y } = press;
    const dialog = (press.target as Element).closest(dialogs);
    const isSecondHalf = time - last.time < closeMs && Math.hypot(x - last.x, y - last.y) < closePx;
    if (isSecondHalf && dialog !== last.dialog) {
      press.preventDefault();
      press.stopImmediatePropagation();
      last.time = time;
    } else {
      last = { time, x, y, dialog };
    }
  };
  document.addEventListener('click', check, { capture: true });
}

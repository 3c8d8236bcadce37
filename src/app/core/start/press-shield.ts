import { tellDropped } from '../util/dropped-press';

const overlays = ['ActionSheet', 'Alert', 'Loading', 'Modal', 'Popover'];
const changes = [
  'ionViewWillEnter',
  ...overlays.flatMap(overlay => ['WillPresent', 'DidPresent', 'WillDismiss'].map(change => `ion${overlay}${change}`)),
];
const headings = 'ion-title, h1, h2, h3, h4, h5, .h2';
/** Who sees nothing happen for longer than this has given up on their press. */
const patienceMs = 2000;
/** Within this time after a change, and within this distance, a second press is none to the person. */
const shieldMs = 500;
const shieldPx = 48;

/**
 * Hands that tremble press twice. When a page, a dialog or a step in it comes or goes just after a press, the place of
 * that press is covered for a moment, so that the second half reaches nothing that the person has not seen.
 */
export function shieldSecondPresses(): void {
  const shield = document.createElement('div');
  let last = { time: -Infinity, x: 0, y: 0 };
  let isPressing = false;
  let timer: ReturnType<typeof setTimeout>;

  const cover = () => {
    // A press that has begun ends where it began.
    if (performance.now() - last.time > patienceMs || isPressing) return;
    const [x, y] = [last.x - shieldPx / 2, last.y - shieldPx / 2];
    shield.style.cssText = `position: fixed; z-index: 100000; left: ${x}px; top: ${y}px; width: ${shieldPx}px; height: ${shieldPx}px`;
    document.body.append(shield);
    clearTimeout(timer);
    timer = setTimeout(() => shield.remove(), shieldMs);
  };
  // A dialog that goes on to its next step tells nobody, but it asks something else.
  const steps = new MutationObserver(records => records.some(changesHeading) && cover());

  const remember = ({ detail, target, clientX: x, clientY: y }: MouseEvent) => {
    const isByHand = detail > 0; // not by keyboard, nor by the app itself
    if (target === shield) tellDropped('The shield', 'the screen had just changed below it');
    if (!isByHand || target === shield) return;
    last = { time: performance.now(), x, y };
    steps.disconnect();
    const dialog = (target as Element).closest('ion-modal, ion-popover');
    if (dialog) steps.observe(dialog, { childList: true, characterData: true, subtree: true });
  };
  document.addEventListener('pointerdown', () => (isPressing = true), { capture: true });
  for (const end of ['pointerup', 'pointercancel']) {
    document.addEventListener(end, () => (isPressing = false), { capture: true });
  }
  document.addEventListener('click', remember, { capture: true });
  for (const change of changes) document.addEventListener(change, cover, { capture: true });
}

function changesHeading({ target, addedNodes }: MutationRecord): boolean {
  const place = target instanceof Element ? target : target.parentElement;
  const isHeading = (node: Node) =>
    node instanceof Element && (node.matches(headings) || !!node.querySelector(headings));
  return !!place?.closest(headings) || [...addedNodes].some(isHeading);
}

const overlays = ['ActionSheet', 'Alert', 'Modal', 'Popover'];
const changes = [
  'ionViewWillEnter',
  ...overlays.flatMap(overlay => [`ion${overlay}WillPresent`, `ion${overlay}WillDismiss`]),
];
/** Within this time and distance a second press was none to the person. */
const shieldMs = 500;
const shieldPx = 48;

/**
 * Hands that tremble press twice. When a page or dialog comes or goes just after a press, the place of that press is
 * covered for a moment, so that the second half reaches nothing that the person has not seen.
 */
export function shieldSecondPresses(): void {
  const shield = document.createElement('div');
  let last = { time: -Infinity, x: 0, y: 0 };
  let timer: ReturnType<typeof setTimeout>;

  const remember = ({ detail, target, clientX: x, clientY: y }: MouseEvent) => {
    const isByHand = detail > 0; // not by keyboard, nor by the app itself
    if (isByHand && target !== shield) last = { time: performance.now(), x, y };
  };
  const cover = () => {
    const left = last.time + shieldMs - performance.now();
    if (left <= 0) return;
    const [x, y] = [last.x - shieldPx / 2, last.y - shieldPx / 2];
    shield.style.cssText = `position: fixed; z-index: 100000; left: ${x}px; top: ${y}px; width: ${shieldPx}px; height: ${shieldPx}px`;
    document.body.append(shield);
    clearTimeout(timer);
    timer = setTimeout(() => shield.remove(), left);
  };
  document.addEventListener('click', remember, { capture: true });
  for (const change of changes) document.addEventListener(change, cover, { capture: true });
}

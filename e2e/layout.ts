interface Line {
  text: string;
  element: Element;
  box: DOMRect;
  /** What scrolls or floats with it. */
  layer: Element | null;
}

/**
 * Runs in the page, at a size of text: what is cut, blank, breaks within a word, lies on one another, or moves sideways.
 * Of a message or a description that opens with a press, the beginning is enough.
 */
export async function findFlaws(textSize: string): Promise<string[]> {
  document.documentElement.style.fontSize = textSize;
  // Not what stood there before: the page lays itself out anew, then its parts that go by its width.
  for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);

  const flaws = new Set<string>();
  const lines: Line[] = [];
  const visibility = { contentVisibilityAuto: true, opacityProperty: true, visibilityProperty: true };

  // What a component shows inside itself stands where its parts are slotted in.
  const parentOf = (node: Node): Element | null => {
    const inner = (node as Partial<Element>).assignedSlot ?? node.parentNode;
    return inner instanceof ShadowRoot ? inner.host : (inner as Element | null);
  };
  const nameOf = ({ localName, classList }: Element) =>
    [localName, ...[...classList].filter(name => !/^(ng|sc|ion|md|item)\b/.test(name))].join('.');

  const walk = (node: Node): void => {
    if (node instanceof Text) readText(node);
    if (!(node instanceof Element || node instanceof ShadowRoot)) return;
    if (node instanceof Element) {
      const { display, overflowX, textOverflow } = getComputedStyle(node);
      // One without a box of its own counts as invisible, though its content is there to see.
      const isSeen = display === 'contents' || node.checkVisibility(visibility);
      if (!isSeen || node.matches('svg, style, script, option, input, .screen-reader-only, swiper-container')) return;
      const isWider = node.scrollWidth > node.clientWidth + 1 && node.clientWidth > 1;
      if (isWider && /auto|scroll/.test(overflowX)) flaws.add(`moves sideways: ${nameOf(node)}`);
      if (isWider && overflowX !== 'visible' && textOverflow === 'ellipsis')
        flaws.add(`shortened: ${nameOf(node)} "${node.textContent.trim()}"`);
      if (node.localName === 'ion-icon' && !node.shadowRoot?.querySelector('svg'))
        flaws.add(`blank: icon "${node.getAttribute('name')}"`);
      if (node.shadowRoot) walk(node.shadowRoot);
    }
    node.childNodes.forEach(walk);
  };

  const readText = (node: Text): void => {
    const text = node.data.trim().replace(/\s+/g, ' ').slice(0, 60);
    const element = parentOf(node);
    if (!text || !element) return;
    const range = document.createRange();
    range.selectNodeContents(node);
    const boxes = [...range.getClientRects()].filter(({ width, height }) => width > 1 && height > 1);
    if (!boxes.length) return;

    for (const { 0: word, index } of node.data.matchAll(/[^\s\-/@]+/g)) {
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      const tops = [...range.getClientRects()].map(({ top }) => Math.round(top));
      if (new Set(tops).size > 1) flaws.add(`broken: "${word}"`);
    }
    let layer: Element | null = element;
    let isClamped = false;
    for (; layer; layer = parentOf(layer)) {
      const { display, overflowX, overflowY, position, webkitLineClamp } = getComputedStyle(layer);
      if (/fixed|sticky/.test(position) || /auto|scroll/.test(overflowY)) break;
      if (/contents|inline$/.test(display) || (overflowX === 'visible' && overflowY === 'visible')) continue;
      const frame = layer.getBoundingClientRect();
      const isOutside = boxes.every(({ left, right }) => left >= frame.right || right <= frame.left);
      if (isOutside || frame.width < 2 || frame.height < 2) return; // folded away, or another slide
      isClamped ||= webkitLineClamp !== 'none';
      // A line's box is higher than its letters.
      const isCut = boxes.some(
        ({ left, right, top, bottom, height }) =>
          left < frame.left - 1 ||
          right > frame.right + 1 ||
          top + height / 5 < frame.top ||
          bottom - height / 5 > frame.bottom,
      );
      if (isCut && !isClamped) flaws.add(`cut by ${nameOf(layer)}: "${text}"`);
      if (isCut) return;
    }
    if (boxes.some(({ left, right }) => left < -1 || right > innerWidth + 1)) flaws.add(`beyond the edge: "${text}"`);
    lines.push(...boxes.map(box => ({ text, element, box, layer })));
  };

  walk(document.body);
  for (const [place, one] of lines.entries()) {
    for (const other of lines.slice(place + 1)) {
      if (one.layer !== other.layer || one.element === other.element) continue;
      const width = Math.min(one.box.right, other.box.right) - Math.max(one.box.left, other.box.left);
      const height = Math.min(one.box.bottom, other.box.bottom) - Math.max(one.box.top, other.box.top);
      const enough = Math.min(one.box.height, other.box.height) * 0.4;
      if (width > 2 && height > enough) flaws.add(`on one another: "${one.text}" and "${other.text}"`);
    }
  }
  return [...flaws];
}

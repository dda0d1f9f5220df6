/** Of each `<font>` the texts that it replaced, and of each such text its `<font>`. */
const textsOf = new WeakMap<Node, Node[]>();
const fontOf = new WeakMap<Node, Node>();
let isTranslated = false;

/**
 * A browser's translator replaces texts by a `<font>`, while React goes on changing the texts that it knows. Just before
 * it does, they are put back, for the translator to translate anew.
 */
export function surviveTranslation(): void {
  new MutationObserver(noteFonts).observe(document, { childList: true, subtree: true });
}

function noteFonts(changes: MutationRecord[]) {
  const newFonts = new Set<Node | null>();
  for (const { addedNodes, removedNodes, previousSibling, nextSibling } of changes) {
    for (const node of addedNodes) if (node.nodeName === 'FONT') newFonts.add(node);
    // A text may go only after its `<font>` came, and neighbouring texts may share one.
    const font = [...addedNodes, previousSibling, nextSibling].find((node) => newFonts.has(node));
    if (!font) continue;
    const texts = [...removedNodes].flatMap((node) => textsOf.get(node) ?? node);
    textsOf.set(font, [...(textsOf.get(font) ?? []), ...texts]);
    for (const text of texts) fontOf.set(text, font);
  }
  if (isTranslated || newFonts.size === 0) return;
  isTranslated = true;
  for (const name of ['appendChild', 'insertBefore', 'removeChild', 'nodeValue']) putBackBefore(name);
}

/** `name` is what React changes texts with, a method or a property. */
function putBackBefore(name: string) {
  const property = Object.getOwnPropertyDescriptor(Node.prototype, name) ?? {};
  const way = property.set ? 'set' : 'value';
  const change = property[way];
  property[way] = function (this: Node, ...values: Node[]) {
    for (const node of [this, ...values]) putBack(node);
    return change.apply(this, values);
  };
  Object.defineProperty(Node.prototype, name, property);
}

/** With all texts beside it, as a translation may have moved words from one to another. */
function putBack(text: Node) {
  const fonts = fontOf.get(text)?.parentElement?.querySelectorAll(':scope > font') ?? [];
  for (const font of fonts) font.replaceWith(...(textsOf.get(font) ?? []));
}

import styles from './entryPage.css?inline';

export interface EntryPage {
  /** Replaces what the page shows; a reader of any kind starts again at its heading. */
  show(title: string, ...content: HTMLElement[]): void;
  close(): void;
}

/** A plain page over everything else, for the time before the application is there. */
export function openEntryPage(root: HTMLElement, ownStyles = ''): EntryPage {
  // Not an element: a strict content security policy refuses those that a script writes.
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(styles + ownStyles);
  document.adoptedStyleSheets.push(sheet);

  const container = document.createElement('div');
  container.className = 'android-privacy';
  root.replaceChildren(container);

  return {
    show(title, ...content) {
      const heading = textElement('h1', title);
      heading.tabIndex = -1;
      const column = document.createElement('main');
      column.append(heading, ...content);
      container.replaceChildren(column);
      container.scrollTop = 0;
      heading.focus({ preventScroll: true });
    },
    close() {
      document.adoptedStyleSheets = document.adoptedStyleSheets.filter((other) => other !== sheet);
      container.remove();
    },
  };
}

export function textElement(tag: 'h1' | 'h2' | 'p' | 'span' | 'strong', text: string): HTMLElement {
  const element = document.createElement(tag);
  element.textContent = text;
  return element;
}

export function button(label: string, press: () => void, look: 'plain' | 'primary' | 'link' = 'plain'): HTMLElement {
  const element = document.createElement('button');
  element.type = 'button';
  element.className = look;
  element.textContent = label;
  element.addEventListener('click', press);
  return element;
}

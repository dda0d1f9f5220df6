import { Component, createRef, type ReactNode } from 'react';

/** About as long as it takes to see that something has moved, and to stop one's hand. */
const SETTLING_MS = 700;

interface SettlingButtonsProps {
  /** What is laid out inside; the buttons are measured when one of these changes. */
  after: readonly unknown[];
  children?: ReactNode;
}

type Tops = ReadonlyMap<HTMLElement, number>;

/**
 * For a list that changes by itself. A button that has just moved or appeared takes no click for a moment: that click
 * was aimed at the record that stood there before. A class, as only that can measure right before React's changes.
 */
export class SettlingButtons extends Component<SettlingButtonsProps> {
  private readonly root = createRef<HTMLDivElement>();

  private measure(): Tops {
    const buttons = this.root.current?.querySelectorAll<HTMLElement>('.console-button:not([role="dialog"] *)') ?? [];
    return new Map([...buttons].map((button) => [button, button.getBoundingClientRect().top]));
  }

  override getSnapshotBeforeUpdate({ after }: SettlingButtonsProps): Tops | null {
    return after.some((value, index) => value !== this.props.after[index]) ? this.measure() : null;
  }

  override componentDidUpdate(_props: unknown, _state: unknown, before: Tops | null) {
    if (!before?.size) return;
    for (const [button, top] of this.measure()) {
      const hasStayed = Math.abs(top - (before.get(button) ?? Number.POSITIVE_INFINITY)) < 2;
      if (!hasStayed) button.animate?.({ opacity: [0.35, 1], pointerEvents: ['none', 'none'] }, SETTLING_MS);
    }
  }

  override render() {
    return <div ref={this.root}>{this.props.children}</div>;
  }
}

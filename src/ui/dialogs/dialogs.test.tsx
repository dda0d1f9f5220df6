/*
 * Tests the dialogs through what a user meets: where the focus is, what Escape, the back button
 * and clicks do, and which answer a question ends in. Small components stand in for the pages that
 * own a dialog. The tests for questions replace the browser's `confirm` or `prompt` to imitate web
 * views that have none or answer by themselves, and then answer in the dialog that appears
 * instead.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ComponentProps, useState } from 'react';
import { describe, expect, it, test, vi } from 'vitest';
import { BottomSheet, Overlay } from '#ui/theme/layout.tsx';
import { AgreementDialog } from './AgreementDialog.tsx';
import { askConfirmation } from './askConfirmation.tsx';
import { askText } from './askText.tsx';
import { NoticeDialog } from './NoticeDialog.tsx';
import { useDialog } from './useDialog.ts';

describe('useDialog', () => {
  /** A sheet with two fields, and a notice on top of it. */
  function TwoLayers() {
    // 0 is the bare page, 1 the sheet, 2 the notice above the sheet. Closing a layer counts down
    // by one.
    const [layers, setLayers] = useState(0);
    return (
      <>
        <button type="button" onClick={() => setLayers(1)}>
          打开
        </button>
        {layers > 0 && (
          <BottomSheet label="资料" onClose={() => setLayers(0)}>
            <input aria-label="姓名" />
            <button type="button" onClick={() => setLayers(2)}>
              删除
            </button>
            <NoticeDialog open={layers === 2} message="确认删除？" onConfirm={() => setLayers(1)} />
          </BottomSheet>
        )}
      </>
    );
  }

  it('takes the focus in, keeps it there and gives it back, one layer at a time', async () => {
    const user = userEvent.setup();
    // Listens on the window before any dialog exists, and still must hear neither Escape.
    const pageKeys = vi.fn();
    window.addEventListener('keydown', pageKeys);
    render(<TwoLayers />);
    await user.click(screen.getByText('打开'));

    // The sheet's last control is the delete button. Going back from the first field therefore
    // wraps round to it, and going on from it returns to the field.
    await user.tab();
    expect(screen.getByLabelText('姓名')).toHaveFocus();
    await user.tab({ shift: true });
    expect(screen.getByText('删除')).toHaveFocus();
    await user.tab();
    expect(screen.getByLabelText('姓名')).toHaveFocus();

    await user.click(screen.getByText('删除'));
    expect(screen.getByText('确定')).toHaveFocus();
    // The notice has one button, so Tab has nowhere else to go. Reaching the sheet below would
    // break the trap.
    await user.tab();
    expect(screen.getByText('确定')).toHaveFocus();

    // The Tab presses so far may have reached the page; only the Escapes from here on count.
    pageKeys.mockClear();
    // Without a cancel button, Escape presses the confirm button, which sets the layers back to 1.
    await user.keyboard('{Escape}');
    expect(screen.queryByText('确认删除？')).toBeNull();
    expect(screen.getByText('删除')).toHaveFocus();
    await user.keyboard('{Escape}');
    expect(screen.queryByRole('dialog')).toBeNull();
    expect(screen.getByText('打开')).toHaveFocus();
    expect(pageKeys).not.toHaveBeenCalled();
    // The window outlives the test, so the listener has to be taken off by hand.
    window.removeEventListener('keydown', pageKeys);
  });

  it('gives the focus back also from one that came up while nothing had it, over another that is gone', () => {
    // The messages serve as keys, so the second notice stays mounted when the first one goes.
    const page = (...open: string[]) => (
      <>
        <button type="button">驳回</button>
        {open.map((message) => (
          <NoticeDialog key={message} open message={message} />
        ))}
      </>
    );
    const { rerender } = render(page());
    screen.getByText('驳回').focus();
    rerender(page('确认驳回？'));
    // With the focus on nothing, the second notice finds no control of its own to go back to.
    screen.getByText('确定').blur();
    rerender(page('确认驳回？', '申请刚刚有了变化'));
    // The lower notice goes first. The upper one must then lead back to the button on the page,
    // not to a control that no longer exists.
    rerender(page('申请刚刚有了变化'));
    rerender(page());
    expect(screen.getByText('驳回')).toHaveFocus();
  });

  it.each([
    ['is disabled', (control: HTMLElement) => control.toggleAttribute('disabled')],
    [
      'is gone, and a heading stands in',
      (control: HTMLElement) => {
        // Taken out of the DOM directly, and the focus moved to the heading, as a screen may do
        // when the focused control vanishes.
        control.remove();
        screen.getByText('申请售后').focus();
      },
    ],
  ])('leads on from a control that %s', async (_, lose) => {
    const user = userEvent.setup();
    render(
      <BottomSheet label="申请售后" onClose={() => {}}>
        <h2 tabIndex={-1}>申请售后</h2>
        <button type="button">关闭</button>
        <textarea aria-label="原因" />
        <button type="button">移除凭证</button>
        <button type="button">取消</button>
        <button type="button">提交</button>
      </BottomSheet>,
    );
    const control = screen.getByText('移除凭证');
    act(() => control.focus());
    act(() => lose(control));
    // Going back must start from where the lost control stood, and so reach the text area just
    // before it. Counted from the heading it would end elsewhere.
    await user.tab({ shift: true });
    expect(screen.getByLabelText('原因')).toHaveFocus();
  });

  it('leaves Escape to the input method while characters are being composed', () => {
    const onClose = vi.fn();
    render(<Overlay label="资料" onClose={onClose} />);
    // While characters are composed, Escape belongs to the input method, and closing would lose
    // the entry. The second press, without composition, shows that the overlay does listen.
    fireEvent.keyDown(window, { key: 'Escape', isComposing: true });
    expect(onClose).not.toHaveBeenCalled();
    fireEvent.keyDown(window, { key: 'Escape' });
    expect(onClose).toHaveBeenCalledOnce();
  });

  it("is closed by the back button of a phone's browser, one layer at a time", async () => {
    // The watchers that are alive at the moment: each adds itself when made and leaves the list
    // when destroyed.
    const watchers: { onclose?: () => void; destroy(): void }[] = [];
    class Watcher {
      constructor() {
        watchers.push(this);
      }
      destroy = () => void watchers.splice(watchers.indexOf(this), 1);
    }
    vi.stubGlobal('CloseWatcher', Watcher);
    // Plays the browser: the newest watcher is used up by the press and then told to close.
    const back = () => act(() => watchers.pop()?.onclose?.());
    render(<TwoLayers />);
    fireEvent.click(screen.getByText('打开'));
    fireEvent.click(screen.getByText('删除'));
    // Several might all end with one press.
    expect(watchers).toHaveLength(1);
    back();
    expect(screen.getAllByRole('dialog')).toHaveLength(1);
    // This press can only work if the sheet got a watcher of its own once the notice had gone.
    back();
    expect(screen.queryByRole('dialog')).toBeNull();
    // A watcher left behind would swallow a later press of the back button.
    expect(watchers).toEqual([]);
  });
});

describe('BottomSheet', () => {
  it('closes by a click beside it, not by one inside nor by a drag that began inside', async () => {
    const user = userEvent.setup();
    const onClose = vi.fn();
    render(
      <BottomSheet label="资料" onClose={onClose}>
        <input aria-label="姓名" />
      </BottomSheet>,
    );
    // The dialog element is itself the area beside the sheet, so a click that targets it directly
    // counts as beside.
    const backdrop = screen.getByRole('dialog');
    await user.click(screen.getByLabelText('姓名'));
    // Pressed in the field and released on the backdrop, as when text is selected with a wide
    // sweep. The release alone looks like a click beside the sheet, so where the press began has
    // to count.
    await user.pointer([
      { keys: '[MouseLeft>]', target: screen.getByLabelText('姓名') },
      { target: backdrop },
      { keys: '[/MouseLeft]', target: backdrop },
    ]);
    expect(onClose).not.toHaveBeenCalled();
    await user.click(backdrop);
    expect(onClose).toHaveBeenCalledOnce();
  });
});

describe('NoticeDialog', () => {
  // Each row gives the props that differ and the one callback that Escape should reach, or null
  // for neither.
  it.each<[string, Partial<ComponentProps<typeof NoticeDialog>>, string | null]>([
    ['confirms without a cancel button', { onCancel: undefined }, 'confirm'],
    ['cancels where that is offered', { cancelLabel: '取消' }, 'cancel'],
    ['confirms when nobody listens to the cancel button', { cancelLabel: '取消', onCancel: undefined }, 'confirm'],
    ['does nothing that is disabled', { confirmDisabled: true }, null],
    ['does nothing while it submits', { busy: true, cancelLabel: '取消' }, null],
  ])('Escape %s', (_, props, expected) => {
    // Both callbacks write into one list, so a wrong call and a double call show up alike. The
    // row's props are spread last, which lets an undefined `onCancel` remove the default one.
    const calls: string[] = [];
    render(
      <NoticeDialog
        open
        message="确认？"
        onConfirm={() => calls.push('confirm')}
        onCancel={() => calls.push('cancel')}
        {...props}
      />,
    );
    fireEvent.keyDown(window, { key: 'Escape' });
    expect(calls).toEqual(expected ? [expected] : []);
  });

  it('asks for an answer only when somebody takes it', () => {
    // The empty string is a valid text; it is the missing `onInputChange` that keeps the field
    // away.
    const { rerender } = render(<NoticeDialog open message="原因" inputValue="" />);
    expect(screen.queryByRole('textbox')).toBeNull();
    expect(screen.getByText('确定')).toHaveFocus();

    // The new key mounts a fresh dialog, so the focus is taken anew and not left over from the
    // notice before.
    rerender(<NoticeDialog key="prompt" open message="原因" inputValue="" onInputChange={() => {}} />);
    expect(screen.getByRole('textbox')).toHaveFocus();
    // The same key keeps this dialog mounted, so it turns busy as it would after a press on
    // confirm.
    rerender(<NoticeDialog key="prompt" open message="原因" inputValue="" onInputChange={() => {}} busy />);
    expect(screen.getByRole('textbox')).toBeDisabled();
    expect(screen.getByText('正在提交…')).toBeDisabled();
  });
});

describe('AgreementDialog', () => {
  it('numbers the sections and fills what they lack', () => {
    // One section lacks its body and the other its title, so both fillers are needed. There is no
    // hash, and title and version stand only in the snapshot.
    const snapshot = {
      displayTitle: '隐私政策',
      templateVersion: 'v2',
      displaySections: [
        { title: '总则', body: '' },
        { title: '', body: '正文' },
      ],
    };
    render(
      <AgreementDialog
        open
        agreement={{ termsSnapshot: snapshot }}
        contextNotice={{ detail: '没有标题' }}
        onClose={() => {}}
      />,
    );
    expect(screen.getAllByRole('heading').map((heading) => heading.textContent)).toEqual([
      '隐私政策',
      '1. 总则',
      '2. 内容',
    ]);
    expect(screen.getByText('暂无内容')).toBeVisible();
    expect(screen.getByText('版本：v2')).toBeVisible();
    expect(screen.queryByText(/正文校验/)).toBeNull();
    // A notice without a title is dropped whole, even though it has a detail.
    expect(screen.queryByText('没有标题')).toBeNull();
  });

  it('lets nobody confirm a document that it can not show', () => {
    // An empty agreement still opens the dialog, unlike null. `confirmDisabled` is left at false,
    // so the missing sections alone must disable the button.
    render(<AgreementDialog open agreement={{}} onClose={() => {}} onConfirm={() => {}} />);
    expect(screen.getByText('暂时无法显示协议内容，请刷新重试。')).toBeVisible();
    expect(screen.getByText('确认并继续')).toBeDisabled();
  });
});

describe('askConfirmation', () => {
  it.each([
    ['has no dialogs', undefined, '确定', true],
    ['answers unasked', () => false, '取消', false],
  ])('asks in a dialog of its own where the browser %s', async (_, confirm, answer, isConfirmed) => {
    // The stub that returns false does so within a moment, far below the 100 ms that `askAnyhow`
    // takes as the shortest human answer.
    vi.stubGlobal('confirm', confirm);
    // Not awaited here, since the promise stays open until a button is pressed.
    const asked = askConfirmation('删除这个地址？');
    await userEvent.click(await screen.findByText(answer));
    expect(await asked).toBe(isConfirmed);
    expect(screen.queryByRole('dialog')).toBeNull();
  });

  it('asks inside an open <dialog>, which covers everything else', async () => {
    vi.stubGlobal('confirm', undefined);
    // Hands its element to `useDialog`, which is how `askAnyhow` finds the dialog on top.
    const Viewer = () => <dialog ref={useDialog()} aria-label="作品" />;
    render(<Viewer />);
    const asked = askConfirmation('删除这个作品？');
    // Searching within the viewer proves the place: a question appended to the body wouldn't be
    // found.
    await userEvent.click(await within(screen.getByRole('dialog', { name: '作品' })).findByText('确定'));
    expect(await asked).toBe(true);
  });

  it('counts as turned down once the <dialog> that it stands in is gone', async () => {
    vi.stubGlobal('confirm', undefined);
    const Viewer = () => <dialog ref={useDialog()} />;
    const page = render(<Viewer />);
    const asked = askConfirmation('仍按填写的内容提交吗？');
    await screen.findByText('确定');
    // Removes the viewer's element with the question inside. No button can be pressed any more, so
    // the promise must settle by itself.
    page.unmount();
    expect(await asked).toBe(false);
  });

  it('counts as turned down once a step back has left the page that asked', async () => {
    vi.stubGlobal('confirm', undefined);
    const asked = askConfirmation('同时屏蔽作者？');
    await screen.findByText('确定');
    // No dialog lies below here, so the question hangs in the body and nothing removes it; only
    // the `popstate` event can end it.
    act(() => void window.dispatchEvent(new PopStateEvent('popstate')));
    expect(await asked).toBe(false);
    expect(screen.queryByRole('dialog')).toBeNull();
  });

  it('asks nobody twice', async () => {
    vi.stubGlobal('confirm', () => {
      // A real `confirm` blocks while somebody reads. Moving the clock on by 400 ms imitates that,
      // so the refusal is over the 100 ms limit and counts as a person's.
      vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 400);
      return false;
    });
    // A second question would leave this promise waiting for a press that never comes.
    expect(await askConfirmation('删除这个地址？')).toBe(false);
  });
});

test.each([
  ['has no dialogs', undefined, ''],
  ['refuses to ask', () => expect.fail(), '内容'],
  ['answers unasked', () => null, '内容'],
])('a text is asked for in a dialog of its own where the browser %s', async (_, prompt, preset) => {
  vi.stubGlobal('prompt', prompt);
  const asked = askText('投诉原因', preset);
  // Typing adds to the end of the preset: "内容" becomes "内容不实". This also shows that the field
  // starts out with the preset.
  await userEvent.type(await screen.findByRole('textbox'), '不实');
  await userEvent.click(screen.getByText('确定'));
  expect(await asked).toBe(`${preset}不实`);
  expect(screen.queryByRole('dialog')).toBeNull();
});

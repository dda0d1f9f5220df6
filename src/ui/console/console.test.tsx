/*
 * Checks the console's shared pieces by what a reader sees: the wording of a status, the text of a
 * card, whether a folded section is in the document, the width at which the layout turns compact.
 * The last test drives a form dialog through one whole submission whose answer it holds back
 * itself, so it can look at the dialog before and after the answer. Its steps build on each other
 * and must stay in order.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { describe, expect, it, vi } from 'vitest';
import type { ApiResponse } from '#core/api/types.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { TextField } from '#ui/form/fields.tsx';
import { ConsoleSection } from './CommercePrimitives.tsx';
import { ConsoleFormDialog } from './ConsoleFormDialog.tsx';
import { ConsoleEntryList, ConsoleValueCard } from './ConsolePanels.tsx';
import { isAwaitingVerificationLink, yeepaySubMerchantStatusLabel } from './subMerchantStatus.ts';
import { useCompactLayout } from './useCompactLayout.ts';

// Each row gives the provider's status, the application's own status and the expected label. The
// provider's wins when both are there, as BUSINESS_OPENING does over SUBMITTED. Case and outer
// spaces don't count, and a status without wording of its own is shown in capitals: ' draft '
// becomes DRAFT.
it.each([
  ['BUSINESS_OPENING', 'SUBMITTED', '已签约，等待易宝开通'],
  ['REVIEW_BACK', 'ACTIVE', '易宝退回，待补充材料'],
  [undefined, 'active', '易宝子商户已开通'],
  [undefined, ' draft ', 'DRAFT'],
  ['queued', undefined, 'QUEUED'],
  [undefined, undefined, '尚未发起'],
])('names the sub-merchant status %s / %s', (providerApplicationStatus, applicationStatus, label) => {
  expect(yeepaySubMerchantStatusLabel({ applicationStatus, providerPayload: { providerApplicationStatus } })).toBe(
    label,
  );
});

// Both profiles have the same status, so the link alone turns the answer from true to false.
it('awaits the verification link until it is there', () => {
  const profile = { providerPayload: { providerApplicationStatus: 'authenticity_verifying' } };
  expect(isAwaitingVerificationLink(profile)).toBe(true);
  expect(isAwaitingVerificationLink({ ...profile, requiredAction: { url: 'https://pay.example/next' } })).toBe(false);
});

it('shows two dashes for a value that is empty or 0, and children in its place', () => {
  render(
    <>
      <ConsoleValueCard label="订单" value={0} />
      <ConsoleValueCard label="地域" value="大理">
        丽江
      </ConsoleValueCard>
      <ConsoleEntryList entries={[]} emptyLabel="没有资料" />
    </>,
  );
  // `getByText` throws on a second match too, so this also proves that the card with children and
  // the empty list add no dashes.
  expect(screen.getByText('--')).toBeVisible();
  expect(screen.getByText('丽江')).toBeVisible();
  expect(screen.queryByText('大理')).toBeNull();
  expect(screen.getByText('没有资料')).toBeVisible();
});

it('folds a section', async () => {
  render(
    <ConsoleSection title="风险面" collapsible defaultOpen={false}>
      十一条
    </ConsoleSection>,
  );
  // Folded content is absent from the document, not merely hidden, so `queryByText` returns null.
  expect(screen.queryByText('十一条')).toBeNull();
  expect(screen.getByText(/当前板块已折叠/)).toBeVisible();
  await userEvent.click(screen.getByRole('button', { name: '展开' }));
  expect(screen.getByText('十一条')).toBeVisible();
});

// The limit belongs to the compact side: 900 is still narrow, 901 is wide. The stubbed width takes
// effect only through the resize event, and `act` lets React render before the text is read.
it('is compact up to its width', () => {
  const Layout = () => (useCompactLayout() ? '窄' : '宽');
  const resizeTo = (width: number) => {
    vi.stubGlobal('innerWidth', width);
    window.dispatchEvent(new Event('resize'));
  };
  render(<Layout />);
  act(() => resizeTo(900));
  expect(screen.getByText('窄')).toBeVisible();
  act(() => resizeTo(901));
  expect(screen.getByText('宽')).toBeVisible();
});

describe('ConsoleFormDialog', () => {
  it('can not be left while it submits, and keeps what was typed when that fails', async () => {
    const user = userEvent.setup();
    const onClose = vi.fn();
    // Replaced as soon as the write starts. Until the test calls it, the request stays open and
    // the dialog stays in its submitting state.
    let answer: (response: ApiResponse) => void = () => {};
    function Rejection() {
      const write = useWrite(
        () =>
          new Promise<ApiResponse>((resolve) => {
            answer = resolve;
          }),
      );
      return (
        <ConsoleFormDialog title="驳回申请" write={write} onSubmit={write.submit} onClose={onClose}>
          <TextField label="原因" value="资料不全" onChange={() => {}} />
        </ConsoleFormDialog>
      );
    }
    render(<Rejection />);
    expect(screen.getByLabelText('原因')).toHaveFocus();
    // Enter goes to whatever has the focus, so this submits only because the field was focused on
    // opening.
    await user.keyboard('{Enter}');
    expect(screen.getByText('正在提交…')).toBeDisabled();
    await user.keyboard('{Escape}');
    await user.click(screen.getByRole('dialog'));
    expect(onClose).not.toHaveBeenCalled();

    // The async `act` waits until the resolved promise has passed through the write and the dialog
    // has rendered the failure.
    await act(async () => answer({ success: false, data: null, message: '仍有未闭环事项', meta: {} }));
    expect(screen.getByRole('alert')).toHaveTextContent('仍有未闭环事项');
    expect(screen.getByLabelText('原因')).toHaveValue('资料不全');
    await user.keyboard('{Escape}');
    // The count covers the whole test, so one call also shows that the earlier Escape and click
    // closed nothing.
    expect(onClose).toHaveBeenCalledOnce();
  });
});

/*
 * Shows a sheet with a form in which a buyer asks about a product, and sends the question together
 * with the selected SKU and session. What is typed is held by `useTyped` under the product's id,
 * and laid over the contact details that the buyer already has. Submitting runs the write inside
 * `send`; success closes the sheet, and a failure opens it again with its message.
 */
import type { FormEvent } from 'react';
import { ContactField } from '#catalogue/published/order/ContactField.tsx';
import type { Selection } from '#catalogue/published/order/selection.ts';
import type { Buyer } from '#catalogue/published/order/useBuyer.ts';
import { type ConsultationRequest, sendConsultation } from '#catalogue/published/product/catalogApi.ts';
import type { ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { isLastQuestion } from '#social/threads.ts';
import { keepComposingEnter } from '#ui/browser/keepComposingEnter.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';

/**
 * The part of the request that the form edits; the ids are added from the product and the
 * selection on submit.
 */
type Question = Pick<ConsultationRequest, 'contactName' | 'contactPhone' | 'message'>;

interface ConsultationSheetProps {
  open: boolean;
  product: ProductSnapshot;
  selection: Selection;
  buyer: Buyer;
  /**
   * Also called after a failed send, so it must be able to open the sheet without a press from the
   * reader.
   */
  onOpen: () => void;
  onClose: () => void;
  onSent: (message: string) => void;
}

/**
 * Spaces alone do not count as something written.
 */
const isWritten = (typed: Partial<Question>) => Object.values(typed).some((text) => text.trim());

export function ConsultationSheet(props: ConsultationSheetProps) {
  const { open, product, selection, buyer, onOpen, onClose, onSent } = props;
  // Holds only the fields that were edited, not the contact details filled in from `buyer`.
  const [typed, setTyped, { isSending, send }] = useTyped<Partial<Question>>(
    'consultation',
    {},
    {
      about: product.productId,
      isUnsaved: isWritten,
      outlastsReload: true,
    },
  );
  // The order matters: typed fields come last and win. With only a name typed, the phone number
  // still comes from `ownContact`. A field that was cleared stays cleared, because its key is
  // present in `typed`.
  const question = { ...buyer.ownContact, message: '', ...typed };
  const sending = useWrite(sendConsultation, {
    failure: '提交咨询失败',
    // Looks up whether the question did arrive. A result other than undefined stands for a
    // question that was found, and carries no message of its own.
    findOut: async ({ message }) => ((await isLastQuestion(product.title, message)) ? '' : undefined),
    subject: () => product.title,
    // Falls back to a standard text when the answer brings no message.
    onSuccess: (message) => onSent(message || '咨询已提交'),
  });

  // Without `preventDefault` the browser would submit the form itself and load the page anew.
  async function submit(event: FormEvent) {
    event.preventDefault();
    const { status, failure } = await send(() =>
      sending.submit({
        productId: product.productId,
        skuId: selection.selectedSku?.id ?? null,
        sessionId: selection.selectedSession?.id ?? null,
        ...question,
      }),
    );
    if (status === 'done') onClose();
    // Whoever has closed the sheet meanwhile would take the question for sent.
    if (failure) onOpen();
  }

  // The updater works on the latest state, so a change to one field does not drop a change to
  // another made just before.
  const field = (name: keyof Question) => ({
    value: question[name],
    onChange: (text: string) => setTyped((before) => ({ ...before, [name]: text })),
  });
  // The fieldset disables the three inputs in one place while a question is being sent, and
  // `display: contents` keeps it from adding a box to the layout.
  return (
    <SelectionSheet
      open={open}
      title={categorySectionTitles(product.categoryCode).consultation}
      closeLabel="关闭咨询"
      onClose={onClose}
    >
      <form className="catalog-order-block" onSubmit={submit} onKeyDown={keepComposingEnter}>
        <p>{product.title}</p>
        <fieldset disabled={isSending} style={{ display: 'contents' }}>
          <ContactField label="联系人" {...field('contactName')} />
          <ContactField label="联系电话" isPhone {...field('contactPhone')} />
          <ContactField label="想了解的班期、场次、规格或其他问题" lines={4} {...field('message')} />
        </fieldset>
        <PageNotice>{sending.failure?.message}</PageNotice>
        <ActionBar>
          <button type="submit" className="paper-button is-primary" disabled={isSending}>
            {isSending ? '正在提交…' : '提交咨询'}
          </button>
        </ActionBar>
      </form>
    </SelectionSheet>
  );
}

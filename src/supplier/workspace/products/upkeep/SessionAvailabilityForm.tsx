/*
 * Lets the operator change a session's total places and the stock of its offers, and pause or
 * reopen booking. Numbers are edited as text, checked together and converted when shown or sent.
 * The two actions have separate ticks: the places go through the hook's send, while the switch in
 * the footer calls onChange directly. Both send the same typed reason.
 */
import { useState } from 'react';
import type { StoredSession } from '#supplier/workspace/draft/storedVersion.ts';
import { RequestButton } from '#supplier/workspace/RequestButton.tsx';
import { sessionLabel } from '#supplier/workspace/sessionLabel.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { CheckField, TextField } from '#ui/form/fields.tsx';
import { NumberField } from '#ui/form/NumberField.tsx';
import { SelfReviewForm, type UpkeepFormProps, useTickedValues } from './SelfReviewForm.tsx';

/** The total, and by its id the stock of each offer, as typed; an emptied field counts as 0. */
type Places = Record<string, string> & { total: string };

/**
 * The total is checked along with the stocks, so it must itself be a whole number from 0. With a
 * total of 10, stocks of 4 and 10 pass, although they add up to 14, since each is held against the
 * total on its own; a stock of 12 fails.
 */
const isValid = (places: Places) =>
  Object.values(places)
    .map(Number)
    .every((count) => Number.isInteger(count) && count >= 0 && count <= Number(places.total));

const COUNT = { min: 0, required: true };

export function SessionAvailabilityForm({ session, onChange }: UpkeepFormProps & { session: StoredSession }) {
  const { id: sessionId, skus } = session;
  // Missing numbers become '0'. The total is spread after the offers, so an offer id can't take
  // its key.
  const stored: Places = {
    ...Object.fromEntries(skus.map(({ id, inventory }) => [id, String(inventory ?? 0)])),
    total: String(session.remainingCapacity ?? 0),
  };
  // The key differs from the one in the schedule form, so what is typed about places and about
  // times of one session stays apart.
  const {
    values: places,
    bound,
    tick,
    note,
    send,
    isSending,
  } = useTickedValues(`places ${sessionId}`, stored, onChange);
  // Valid numbers aren't enough: until a field differs from its stored text there is no
  // comparison, and submitting stays disabled.
  const isValidChange = isValid(places) && Object.keys(stored).some((key) => places[key] !== stored[key]);
  const isOpen = session.status === 'ACTIVE';
  const reason = note.value;

  // Used for both sides of the comparison, so they list the same offers in the same order. A total
  // of '10' and an offer A with '4' read '总名额 10；A 4', and an emptied field reads 0.
  const placesText = (places: Places) =>
    [`总名额 ${Number(places.total)}`, ...skus.map(({ id, name }) => `${name} ${Number(places[id])}`)].join('；');

  return (
    <SelfReviewForm
      title={sessionLabel(session)}
      subtitle="只影响后续新订单；已经形成的订单及履约记录保持不变。"
      badge={<TonePill label={isOpen ? '开放预约' : '暂停预约'} tone={isOpen ? 'green' : 'red'} />}
      comparison={isValidChange ? { before: placesText(stored), after: placesText(places) } : undefined}
      alert={isValid(places) ? '' : '名额和库存必须是非负整数，且单个方案库存不能大于班期可预约总名额。'}
      tick={{
        ...tick,
        label:
          '我作为当前登录的供应商操作人，已核对上述修改前后名额；提交后立即影响新订单，系统将记录我的账号、时间、修改前后值和说明。',
      }}
      submitLabel="确认并立即更新名额"
      isSending={isSending}
      onSubmit={() =>
        send({
          changeType: 'SESSION_AVAILABILITY_UPDATE',
          sessionId,
          remainingCapacity: Number(places.total),
          skuInventories: skus.map(({ id }) => ({ skuId: id, inventory: Number(places[id]) })),
          reason,
        })
      }
      footer={
        // Its tick goes with the status, or a second press would undo the first.
        <DepartureSwitch
          key={session.status}
          isOpen={isOpen}
          onSwitch={() =>
            onChange({
              changeType: 'SESSION_STATUS_UPDATE',
              sessionId,
              status: isOpen ? 'SUSPENDED' : 'ACTIVE',
              reason,
            })
          }
        />
      }
    >
      <NumberField label="班期可预约总名额" {...COUNT} {...bound('total')} />
      {skus.map(({ id, name }) => (
        <NumberField key={id} label={`${name}库存`} {...COUNT} {...bound(id)} />
      ))}
      <TextField label="修改说明（选填）" placeholder="例：供应商新增本期可接待名额" wide {...note} />
    </SelfReviewForm>
  );
}

/**
 * The tick lives in this component's own state, apart from the tick for the places, and the button
 * stays disabled without it. Since the parent keys it by status, a changed status mounts it afresh
 * and unticked.
 */
function DepartureSwitch({ isOpen, onSwitch }: { isOpen: boolean; onSwitch: () => Promise<unknown> }) {
  const [isTicked, setTicked] = useState(false);
  const effect = isOpen
    ? '暂停后不再接受这个班期的新预约，既有订单继续履约'
    : '当前日期、名额和库存有效，可以恢复接受新预约';
  return (
    <footer className="self-review-confirmation">
      <CheckField label={`我作为当前登录的供应商操作人，确认${effect}。`} value={isTicked} onChange={setTicked} />
      <RequestButton tone={isOpen ? 'red' : 'green'} disabled={!isTicked} onPress={onSwitch}>
        {isOpen ? '立即暂停本班期预约' : '恢复本班期预约'}
      </RequestButton>
    </footer>
  );
}

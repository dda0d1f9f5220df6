/*
 * Lets the operator move a session's departure, end and booking deadline. Stored times are first
 * converted to the text format of the date fields, so typed and stored values compare like with
 * like, and are turned into ISO times or null on submitting. Errors and the badge follow the typed
 * times, so both react before anything is sent.
 */
import { validateSessionTimes } from '#catalogue/published/product/bookingRules.ts';
import { toIsoTimeOrNull, toLocalDateTimeText } from '#supplier/workspace/draft/conversions.ts';
import type { StoredSession } from '#supplier/workspace/draft/storedVersion.ts';
import { formatShanghaiDateTime as shown } from '#supplier/workspace/formatShanghaiDateTime.ts';
import { isAhead } from '#supplier/workspace/products/productStanding.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { DateField } from '#ui/form/DateField.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { SelfReviewForm, type UpkeepFormProps, useTickedValues } from './SelfReviewForm.tsx';

/**
 * The paths also give the Times type its keys, so a path added here must be added to eachTime too.
 */
const TIME_FIELDS = [
  { path: 'startsAt', label: '出发时间', required: true },
  { path: 'endsAt', label: '结束时间', help: '如修改出发时间，请保持与产品标注的行程天数一致。' },
  { path: 'bookingDeadlineAt', label: '预约截止时间', required: true },
] as const;

type Times<Time = string> = Record<(typeof TIME_FIELDS)[number]['path'], Time>;

/**
 * Names the three fields one by one, so a whole session can be passed in and nothing but its times
 * comes out.
 */
const eachTime = <Time,>(times: Times, convert: (time: string) => Time): Times<Time> => ({
  startsAt: convert(times.startsAt),
  endsAt: convert(times.endsAt),
  bookingDeadlineAt: convert(times.bookingDeadlineAt),
});

/**
 * The checks against now are spread last and replace the validator's message for the same field.
 * An empty time parses to NaN, for which the comparison is false, so it gets no message from these
 * two lines; isIncomplete holds back the submit instead.
 */
const errorsOf = (times: Times, now: number): Partial<Times> => ({
  ...validateSessionTimes(times, 'TRAVEL_DOMESTIC'),
  ...(Date.parse(times.startsAt) <= now && { startsAt: '新的出发时间必须晚于当前时间。' }),
  ...(Date.parse(times.bookingDeadlineAt) <= now && { bookingDeadlineAt: '新的预约截止时间必须晚于当前时间。' }),
});

const timesText = ({ startsAt, endsAt, bookingDeadlineAt }: Times) =>
  `${shown(startsAt)} 至 ${shown(endsAt)}，预约截止 ${shown(bookingDeadlineAt)}`;

export function SessionScheduleForm({ session, onChange }: UpkeepFormProps & { session: StoredSession }) {
  const stored = eachTime(session, toLocalDateTimeText);
  const {
    values: times,
    bound,
    tick,
    note,
    send,
    isSending,
  } = useTickedValues(`schedule ${session.id}`, stored, onChange);
  // Read once per render, so the errors and the badge judge by the same moment.
  const now = Date.now();
  const errors = errorsOf(times, now);
  // Counts the keys of errors, so a single message on any field is enough to withhold the
  // comparison.
  const isValidChange =
    TIME_FIELDS.some(({ path }) => times[path] !== stored[path]) && Object.keys(errors).length === 0;
  // Uses the typed times: on an active session, entering a deadline that has passed turns the
  // badge to '预约已截止' at once.
  const isOpen = session.status === 'ACTIVE' && isAhead(times, now);
  const closedLabel = session.status === 'ACTIVE' ? '预约已截止' : '当前暂停预约';
  return (
    <SelfReviewForm
      title={session.name}
      subtitle="只调整这期的时间，不改价格、名额、行程或既有订单。"
      badge={<TonePill label={isOpen ? '当前可预约' : closedLabel} tone={isOpen ? 'green' : 'red'} />}
      comparison={isValidChange ? { before: timesText(session), after: timesText(times) } : undefined}
      tick={{
        ...tick,
        label:
          '我作为当前登录的供应商操作人，已核对上述修改前后时间；系统会再次检查未结束订单，无订单受影响时才立即生效，并记录我的账号、时间、修改前后值和说明。',
      }}
      submitLabel="确认并立即更新班期"
      isIncomplete={!times.startsAt || !times.bookingDeadlineAt}
      isSending={isSending}
      onSubmit={() =>
        send({
          changeType: 'SESSION_SCHEDULE_UPDATE',
          sessionId: session.id,
          ...eachTime(times, toIsoTimeOrNull),
          reason: note.value,
        })
      }
    >
      {TIME_FIELDS.map(({ path, ...field }) => (
        <DateField key={path} {...field} type="datetime-local" error={errors[path]} {...bound(path)} />
      ))}
      <TextField label="修改说明（选填）" placeholder="例：供应商确认延长本期预约时间" wide {...note} />
    </SelfReviewForm>
  );
}

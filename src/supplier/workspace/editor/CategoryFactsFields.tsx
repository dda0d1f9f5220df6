/*
 * Shows the inputs for the facts that the draft's category asks for, and for travel also a title
 * and a text for each day. The category's field definitions become table fields, and for travel
 * the table is split so that the days stand between the short inputs and the text areas. Edits go
 * through `change` with an updater that starts from the latest facts, not from those last drawn.
 */
import { isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { listOf, textOf } from '#core/serverValues.ts';
import { Star } from '#supplier/workspace/Block.tsx';
import { type CategoryFacts, type FactField, factFieldsOf } from '#supplier/workspace/draft/categoryFacts.ts';
import {
  type ItineraryDay,
  isTooLong,
  itineraryDayList,
  MAX_DURATION_DAYS,
  withItineraryDay,
} from '#supplier/workspace/draft/itinerary.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { TextAreaField, TextField } from '#ui/form/fields.tsx';
import type { DraftCopy } from './DraftCopy.ts';

/**
 * The entry for `durationDays` must stay last, as it replaces the kind chosen by `rows`.
 */
const fieldOf = ({ key, ...field }: FactField): Field<CategoryFacts> => ({
  ...field,
  path: key,
  kind: field.rows ? 'area' : 'text',
  required: true,
  wide: false,
  ...(key === 'durationDays' && { kind: 'number', min: 1 }),
});

export function CategoryFactsFields(copy: DraftCopy) {
  const { values: draft, change } = copy;
  const fields = factFieldsOf(draft.categoryCode).map(fieldOf);
  const tooLong = { path: 'durationDays', message: `行程天数不能超过 ${MAX_DURATION_DAYS} 天。` };
  // For travel this is called with two opposite tests, so a field lands in exactly one table.
  // Testing for 'text' instead of "not 'area'" would lose the number field.
  const table = (kinds: (kind: unknown) => boolean) => (
    <FieldTable
      fields={fields.filter(({ kind }) => kinds(kind))}
      values={draft.facts}
      findings={isTooLong(textOf(draft.facts.durationDays)) ? [tooLong] : []}
      onChange={(changed) => change(({ facts }) => ({ facts: changed(facts) }))}
    />
  );
  if (!isTravel(draft)) return table(() => true);
  return (
    <>
      {table((kind) => kind !== 'area')}
      <Itinerary {...copy} />
      {table((kind) => kind === 'area')}
    </>
  );
}

function Itinerary({ values: { facts }, change }: DraftCopy) {
  const duration = textOf(facts.durationDays);
  // A duration beyond the limit is not used for drawing: with 3000000 typed and three days stored,
  // three days are shown.
  const days = itineraryDayList(
    facts.itineraryItems,
    isTooLong(duration) ? listOf(facts.itineraryItems).length : duration,
  );
  const write = (day: ItineraryDay) =>
    change((latest) => ({
      facts: { ...latest.facts, itineraryItems: withItineraryDay(latest.facts.itineraryItems, day) },
    }));
  return (
    <div className="editor-row editor-itinerary">
      <header>
        <h4>
          按日行程 <Star />
        </h4>
        <p className="workspace-note">每天分别填写标题和细节；“按日行程”图片将严格回到这里对应的天数。</p>
      </header>
      {days.map((day) => (
        <fieldset key={day.day} aria-label={`第 ${day.day} 天`}>
          <b>{`第 ${day.day} 天`}</b>
          <TextField
            label="当日标题"
            required
            placeholder="例：抵达海拉尔"
            value={day.title}
            onChange={(title) => write({ ...day, title })}
          />
          <TextAreaField
            label="当日细节"
            required
            rows={3}
            placeholder="例：集合、接驳、用餐与体验的真实安排"
            value={day.summary}
            onChange={(summary) => write({ ...day, summary })}
          />
        </fieldset>
      ))}
    </div>
  );
}

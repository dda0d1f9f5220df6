/*
 * Shows everything known about one stay in a dialog: head, key facts, summary, pictures, copy,
 * recorded facts and warnings. It fetches and decides nothing: the record comes from the caller,
 * and so do any buttons that decide. Optional parts drop out when they are empty, while the two
 * fact records say in words that they hold nothing.
 */
import type { ReactNode } from 'react';
import type { ServerRecord } from '#core/serverValues.ts';
import { fieldValueText } from '#hq/commerce/formats.ts';
import { ConsoleFacts } from '#ui/console/ConsoleCard.tsx';
import { ConsoleCloseButton, ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import { MediaTile } from '#ui/console/Media.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { copyGroupsOf } from './habitatCopy.ts';
import type { HabitatReviewRecord } from './habitatReview.ts';
import { habitatHeadOf } from './habitatRows.tsx';

/**
 * Lists a record whose field names are not known beforehand, using the names themselves as labels.
 */
function Entries({ title, record, emptyText }: { title: string; record: ServerRecord; emptyText: string }) {
  // Drops null, undefined and empty text but keeps 0 and false, so { a: '', b: false } leaves one
  // entry, which reads '否'. The empty text depends on what is left after this, not on the raw
  // record.
  const entries = Object.entries(record).filter(([, value]) => (value ?? '') !== '');
  return (
    <section className="habitat-entries">
      <h3>{title}</h3>
      {entries.length === 0 && <p className="hq-muted">{emptyText}</p>}
      <ConsoleFacts facts={entries.map(([name, value]) => [name, fieldValueText(value)])} />
    </section>
  );
}

/**
 * Returns nothing without lines, so no coloured box with a bare title appears. Keys are positions
 * because the same line may occur twice.
 */
function Warnings({ title, lines, tone }: { title: string; lines: string[]; tone: 'is-gold' | 'is-red' }) {
  if (lines.length === 0) return null;
  return (
    <div className={`console-inset ${tone}`}>
      <strong>{title}</strong>
      {lines.map((line, index) => (
        <p key={index}>{line}</p>
      ))}
    </div>
  );
}

interface HabitatReviewModalProps {
  /**
   * Shown exactly as passed. A caller whose data can reload has to pass the newer record itself,
   * as LegacyReviewsSection does.
   */
  property: HabitatReviewRecord;
  /** The buttons that decide; a catalogue has none. */
  verdict?: ReactNode;
  /**
   * Runs from the close button in the header as well as from ConsoleModal, so it should do no more
   * than close.
   */
  onClose: () => void;
}

export function HabitatReviewModal({ property, verdict, onClose }: HabitatReviewModalProps) {
  // A picture's caption falls back from its label to its key and then to a fixed word. With a
  // label the caption is hidden from screen readers, because the tile already carries the same
  // text as its alt.
  const { statusLabel, imageReadyCount, todayStatusLabel, pictures } = property;
  const standing = `审核状态：${statusLabel} · 已成图 ${imageReadyCount} 张 · 今日房态 ${todayStatusLabel || '--'}`;
  // habitatHeadOf takes the status line built above and returns the title and lines of the head,
  // the same helper module that serves the catalogue rows. The lines are keyed by their own text
  // below, so they need to differ from one another.
  const { title, lines } = habitatHeadOf(property, standing);
  // Groups are keyed by label, which therefore has to be unique within a stay. Without any group
  // the whole section is left out.
  const copyGroups = copyGroupsOf(property);
  return (
    <ConsoleModal label={title} onClose={onClose} width="min(1080px, 100%)" padding={0}>
      <div className="habitat-review">
        <header>
          <div className="habitat-title">
            <h2>{title}</h2>
            {lines.map((line) => (
              <p key={line} className="hq-muted">
                {line}
              </p>
            ))}
          </div>
          {verdict}
          <ConsoleCloseButton onClick={onClose} />
        </header>
        <ConsoleFacts
          inColumns
          facts={[
            ['价格', property.basePrice],
            ['容量', property.capacityLabel],
            ['管理模式', property.managementModeLabel],
            ['今日房态', todayStatusLabel],
            ['Tavrin', property.hostName],
            ['接管方', property.managerName],
            ['提交时间', formatDateTime(property.submittedAt)],
            ['最近更新', formatDateTime(property.updatedAt)],
          ]}
        />
        {property.summary && <p className="console-inset">{property.summary}</p>}
        {pictures.length > 0 && (
          <section>
            <h3>公开图片</h3>
            <div className="habitat-pictures">
              {pictures.map(({ key, label, url }, index) => (
                <figure key={index}>
                  <MediaTile url={url} alt={label} />
                  <figcaption className="hq-muted" aria-hidden={Boolean(label)}>
                    {label || key || '图片槽位'}
                  </figcaption>
                </figure>
              ))}
            </div>
          </section>
        )}
        {copyGroups.length > 0 && (
          <section>
            <h3>文案槽位</h3>
            <div className="habitat-columns">
              {copyGroups.map(({ label, fields }) => (
                <div key={label} className="console-inset">
                  <strong>{label}</strong>
                  <ConsoleFacts facts={fields} />
                </div>
              ))}
            </div>
          </section>
        )}
        <div className="habitat-columns">
          <Entries title="事实快照" record={property.factSnapshot} emptyText="当前没有额外事实快照字段。" />
          <Entries title="事实录入模板" record={property.intakeTemplate} emptyText="当前没有录入模板字段。" />
        </div>
        <div className="habitat-columns">
          <Warnings title="待补缺口" lines={property.missingFields} tone="is-gold" />
          <Warnings title="禁用夸大项" lines={property.forbiddenClaims} tone="is-red" />
        </div>
      </div>
    </ConsoleModal>
  );
}

/*
 * Shows the account facts of one user as a table, followed by pills for missing data and a list of
 * the basic agreements. It only reads the detail that it is given and sends nothing.
 */
import { formatAdminDateTime } from '#hq/admin/formats.ts';
import type { AdminUserDetail } from '#hq/admin/users/governedUser.ts';
import { shortId } from '#hq/admin/users/userLabels.ts';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFacts } from '#ui/console/ConsoleCard.tsx';
import { DetailBlock, DetailRow } from './DetailBlock.tsx';

/**
 * The fallbacks use ||, so an empty string counts as missing just as null does. The region tries
 * the location label, then the geofence city, then the province: with an empty label and a city on
 * record, the city is shown. A missing field without a key is keyed by its label. An agreement
 * that was not accepted shows neither version nor time, even if the record holds them.
 */
export function AccountProfile({ detail: { user, accountFacts: facts } }: { detail: AdminUserDetail }) {
  return (
    <DetailBlock title="账号档案">
      <ConsoleFacts
        inColumns
        facts={[
          ['注册时间', formatAdminDateTime(facts.registeredAt)],
          ['注册来源', facts.registrationSourceLabel || '历史账号（未记录）'],
          ['最后登录', formatAdminDateTime(facts.lastLoginAt)],
          ['账号记录更新', formatAdminDateTime(facts.accountRecordUpdatedAt)],
          ['手机号', user.phone || '无手机号'],
          ['用户 ID', shortId(user.id)],
          ['常驻地区', user.locationLabel || user.geoFenceCityName || user.geoFenceProvinceName || '未填写'],
          ['民族', user.ethnicityLabel || user.ethnicCommunityLabel || '未填写'],
          ['资料完整度', `${facts.percent}% · ${facts.statusLabel || '待补充'}`],
        ]}
      />
      {facts.missingFields.length > 0 && (
        <Pills>
          <h5>待补资料</h5>
          {facts.missingFields.map(({ key, label }) => (
            <TonePill key={key || label} label={label} tone="gold" />
          ))}
        </Pills>
      )}
      <h5>基础协议留痕</h5>
      <ul className="user-tiles">
        {facts.baseAgreements.map(({ agreementCode, label, accepted, templateVersion, acceptedAt }) => (
          <DetailRow
            key={agreementCode}
            title={label}
            badge={accepted ? <TonePill label="已接受" tone="green" /> : <TonePill label="未记录" tone="gold" />}
          >
            <p>
              {accepted ? `${templateVersion || '版本未记录'} · ${formatAdminDateTime(acceptedAt)}` : '未找到接受记录'}
            </p>
          </DetailRow>
        ))}
      </ul>
    </DetailBlock>
  );
}

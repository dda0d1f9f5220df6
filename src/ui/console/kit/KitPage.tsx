/*
 * Lays out the console's shared components with fixed sample data, so that their states can be
 * compared on one page. `KitPage` holds the chosen theme and puts it on the page as data
 * attributes, while the sections below it know nothing of it and keep their own state. The review
 * table doesn't load anything: a choice picks one of several prepared `ServerData` values, which
 * goes through the same `ReadBlock` and table as a real read would. The dialogs and the phone
 * styles come from `KitDialogs` and `KitTokens`.
 */
import { RefreshCw, Search } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton, ConsoleChoice, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleEntryList, ConsoleNote, ConsoleSectionHeader, ConsoleValueCard } from '#ui/console/ConsolePanels.tsx';
import { ConsoleTable } from '#ui/console/ConsoleTable.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { SelectField, TextAreaField, TextField } from '#ui/form/fields.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import { KitDialogs } from './KitDialogs.tsx';
import { KitTokens } from './KitTokens.tsx';

/**
 * `applicant` serves as the row key and marks the opened row, so it must differ from row to row.
 * `identity` becomes a filter option and should be distinct as well. `tone` goes to the pill as it
 * stands and isn't derived from `status`.
 */
const APPLICATIONS = [
  { identity: 'Quenlo', applicant: '云朵', region: '大理', status: '待审核', tone: 'gold', proofs: 12 },
  { identity: '主理人', applicant: '阿玉', region: '黔东南', status: '已通过', tone: 'green', proofs: 3 },
  { identity: '供应商', applicant: '苍山旅行社', region: '丽江', status: '待补充材料', tone: 'red', proofs: 128 },
];

/**
 * These three only complete the shape of `ServerData`; calling them changes nothing on the page.
 */
const show = () => {};
const refresh = () => {};
const reload = async () => undefined;
/**
 * One value for each state a read can be in. 'ready' and 'reloading' differ only in `isReloading`,
 * as rows stay on view during a refresh; 'empty' is a successful read with no rows, which is not
 * the same as 'failed', where `data` is undefined. They are built once, so a new render passes on
 * the same objects.
 */
const SOURCES: Record<string, ServerData<typeof APPLICATIONS>> = {
  ready: { status: 'ready', data: APPLICATIONS, message: '', isReloading: false, reload, refresh, show },
  reloading: { status: 'ready', data: APPLICATIONS, message: '', isReloading: true, reload, refresh, show },
  empty: { status: 'ready', data: [], message: '', isReloading: false, reload, refresh, show },
  loading: { status: 'loading', data: undefined, message: '', previous: undefined, reload, refresh, show },
  failed: {
    status: 'failed',
    data: undefined,
    message: '读取申请失败，请稍后再试。',
    error: null,
    reload,
    refresh,
    show,
  },
};

/**
 * Each `value` must be a key of SOURCES, where it is looked up. Without a match the source is
 * undefined and the table is left out. The badge follows the sample rows, 3 at present.
 */
const STATES = [
  { value: 'ready', label: '有数据', badge: APPLICATIONS.length },
  { value: 'reloading', label: '刷新中' },
  { value: 'empty', label: '无数据' },
  { value: 'loading', label: '加载中' },
  { value: 'failed', label: '失败' },
];

/**
 * These are the names the console's pills take; the phone styles in `KitTokens` have a list of
 * their own.
 */
const TONES = ['neutral', 'gold', 'green', 'red', 'blue'];

const THEMES = [
  { value: 'ivory', label: '官网象牙色' },
  { value: 'mobile', label: '移动端' },
  { value: 'none', label: '无主题' },
];

/** Every piece of the kit in every state, to look at while developing. */
export function KitPage() {
  // The two named themes reach the page by different ways: 'ivory' as an attribute on the wrapper
  // below, 'mobile' as one on the root element. 'none' sets neither.
  const [theme, setTheme] = useState('ivory');
  // The root element lies outside what this component renders, so its attribute has to be set in
  // an effect, which runs again only when `theme` changes.
  useEffect(() => {
    const { dataset } = document.documentElement;
    const before = dataset.mobilePresentation;
    // `delete` takes the attribute off altogether. Assigning undefined would leave the text
    // "undefined" in it, and a selector that only asks for its presence would still match.
    if (theme === 'mobile') dataset.mobilePresentation = 'doruz31';
    else delete dataset.mobilePresentation;
    return () => {
      if (before) dataset.mobilePresentation = before;
    };
  }, [theme]);

  // React leaves out an attribute whose value is undefined, so the other themes have no
  // `data-web-tone` at all. `KitTokens` stands outside the frame but inside this wrapper, so the
  // phone styles lie under the same tone.
  return (
    <div data-web-tone={theme === 'ivory' ? 'ivory' : undefined}>
      <ConsoleFrame title="界面组件" subtitle="控制台与移动端共用的全部组件，逐一列出各种状态。">
        <div style={{ marginBottom: '18px' }}>
          <ConsoleChoice label="主题" options={THEMES} value={theme} onChange={setTheme} />
        </div>
        <Notices />
        <Applications />
        <ReviewCards />
        <Fields />
        <KitDialogs />
      </ConsoleFrame>
      <KitTokens />
    </div>
  );
}

/**
 * The notices cover red with an action, the default tone and green; the note beside them is for
 * plain information. The pills run through TONES, so a name added there appears here without
 * further change.
 */
function Notices() {
  return (
    <ConsoleSection title="说明" subtitle="一眼看到现在需要处理什么。" collapsible>
      <div style={{ display: 'grid', gap: '12px' }}>
        <ConsoleNotice tone="red" action={<ConsoleButton icon={RefreshCw}>立即刷新</ConsoleButton>}>
          当前有部分控制台数据加载失败：售后队列。其余模块已保留可用数据。
        </ConsoleNotice>
        <ConsoleNotice>实名认证只证明登录人身份，不替代经营主体、授权或资质审核。</ConsoleNotice>
        <ConsoleNotice tone="green">产品已发布，消费者现在可以看到。</ConsoleNotice>
        <ConsoleNote>普通说明：这里只有资料，没有需要处理的动作。</ConsoleNote>
        <ConsoleRow>
          {TONES.map((tone) => (
            <TonePill key={tone} tone={tone} label={`状态 ${tone}`} />
          ))}
        </ConsoleRow>
      </div>
    </ConsoleSection>
  );
}

function Applications() {
  // Which rows the table gets depends on this value alone.
  const [state, setState] = useState('ready');
  const [identity, setIdentity] = useState('');
  const [query, setQuery] = useState('');
  // The applicant whose details are open, or empty for none. As there is one value, opening a
  // second row closes the first. It outlives a change of `state`: leave 'ready' for 'loading' and
  // come back, and the same row is open again.
  const [openId, setOpenId] = useState('');
  const source = SOURCES[state];
  // The table is built inside a function because its rows come from `ReadBlock`, not from `source`
  // directly. The filter offers four options: the empty one for all identities and one for each of
  // the three applications. `detail` returns false for each row but the opened one, which React
  // renders as nothing.
  return (
    <ConsoleSection
      title="身份申请审核"
      subtitle="表格在窄屏变成卡片；每一行可以就地展开。"
      action={<ConsoleButton icon={RefreshCw}>刷新</ConsoleButton>}
    >
      <div style={{ display: 'grid', gap: '16px' }}>
        <ConsoleChoice label="数据状态" options={STATES} value={state} onChange={setState} />
        <ConsoleRow>
          <TextField label="搜索" hidesLabel placeholder="手机号 / 昵称 / 姓名" value={query} onChange={setQuery} />
          <SelectField
            label="按身份筛选"
            hidesLabel
            value={identity}
            onChange={setIdentity}
            options={[{ value: '', label: '全部身份' }, ...APPLICATIONS.map((row) => option(row.identity))]}
          />
          <ConsoleButton icon={Search} tone="gold" solid>
            应用筛选
          </ConsoleButton>
          <ConsoleButton onClick={() => setIdentity('')}>重置</ConsoleButton>
        </ConsoleRow>
        {source && (
          <ReadBlock source={source} label="身份申请">
            {(rows) => (
              <ConsoleTable
                label="身份申请"
                rows={rows}
                rowKey={(row) => row.applicant}
                emptyText="当前没有待审身份申请"
                columns={[
                  { title: '身份', cell: (row) => <strong>{row.identity}</strong> },
                  { title: '申请人', cell: (row) => row.applicant },
                  { title: '地域', cell: (row) => row.region },
                  { title: '状态', cell: (row) => <TonePill tone={row.tone} label={row.status} /> },
                  { title: '审核证据', cell: (row) => `${row.proofs} 份`, isFigure: true },
                  {
                    title: '操作',
                    // A press on the open row closes it, on another moves the details there: '云朵'
                    // opens the first, '阿玉' then replaces it, and '阿玉' once more sets the value
                    // back to empty.
                    cell: (row) => (
                      <ConsoleRow>
                        <ConsoleButton onClick={() => setOpenId(openId === row.applicant ? '' : row.applicant)}>
                          申请资料
                        </ConsoleButton>
                        <ConsoleButton tone="green">批准</ConsoleButton>
                      </ConsoleRow>
                    ),
                  },
                ]}
                detail={(row) =>
                  row.applicant === openId && (
                    <ConsoleEntryList
                      entries={[
                        ['上线依据', '常年在古城演出，作品来源清楚。'],
                        ['地域', row.region],
                      ]}
                    />
                  )
                }
              />
            )}
          </ReadBlock>
        )}
      </div>
    </ConsoleSection>
  );
}

/**
 * Includes the cases with something absent: a fact with empty text, a value card with an empty
 * value, which shows two dashes, one with children in place of a value, and a grid without
 * children, which has only its `emptyText` to show. The two sample cards are keyed by title, so
 * the titles must differ.
 */
function ReviewCards() {
  return (
    <ConsoleSection title="平台介入售后队列" subtitle="只有商家拒绝、双方争议或主动升级的售后才进入这里。">
      <ConsoleGrid minWidth={320}>
        {['大理扎染体验两日行', '苍山野生菌礼盒'].map((title) => (
          <ConsoleCard
            key={title}
            title={title}
            subtitle="AS20260518001"
            badge={<TonePill tone="gold" label="待平台介入" />}
            facts={[
              ['类型', '履约争议'],
              ['买家', '云朵'],
              ['申请金额', '¥328.00'],
              ['供应商意见', ''],
              ['原因', '到场后发现体验内容与页面不符，希望退还部分费用。'],
            ]}
            actions={
              <>
                <ConsoleButton tone="green">平台裁定通过</ConsoleButton>
                <ConsoleButton tone="red">平台裁定驳回</ConsoleButton>
              </>
            }
          />
        ))}
      </ConsoleGrid>
      <ConsoleSectionHeader
        title="主体资料"
        subtitle="没有值的卡片显示两条短横。"
        badge={<TonePill label="只读" />}
        style={{ margin: '24px 0 12px' }}
      />
      <ConsoleGrid minWidth={220} stretch>
        <ConsoleValueCard label="经营主体" value="大理苍山旅行社有限公司" note="企业主体" />
        <ConsoleValueCard label="经营地域" value="" />
        <ConsoleValueCard label="经营能力">
          <TonePill tone="green" label="旅行 · 已开通" />
        </ConsoleValueCard>
      </ConsoleGrid>
      <div style={{ marginTop: '14px' }}>
        <ConsoleGrid emptyText="当前没有等待平台介入的售后单。" />
      </div>
    </ConsoleSection>
  );
}

function Fields() {
  // Bound to both the company name and the reason field, so typing in either changes both. The
  // error stands while the text is empty and goes with the first character, even a space.
  const [reason, setReason] = useState('');
  // Province and city are held together so that both change in one step. A new province empties
  // the city, which belonged to the old one: from { province: 'A', city: 'a1' }, choosing B gives
  // { province: 'B', city: '' }. The city's handler works from `current`, so it keeps a province
  // set just before it in the same event.
  const [place, setPlace] = useState({ province: '', city: '' });
  return (
    <ConsoleSection title="表单与按钮">
      <ConsoleGrid minWidth={300} stretch>
        <TextField
          label="公司名称"
          required
          value={reason}
          onChange={setReason}
          error={reason ? '' : '请填写营业执照上的全称。'}
        />
        <TextAreaField label="处理原因" rows={3} help="会随处理结果一起留档。" value={reason} onChange={setReason} />
        <TextField label="主体编号" disabled value="OE-20260518" onChange={() => undefined} />
      </ConsoleGrid>
      <TerritorySelector
        provinceCode={place.province}
        cityCode={place.city}
        onProvinceCodeChange={(province) => setPlace({ province, city: '' })}
        onCityCodeChange={(city) => setPlace((current) => ({ ...current, city }))}
        helperText="地区编码决定内容归在哪一片地域。"
        style={{ margin: '18px 0' }}
      />
      <ConsoleRow>
        <ConsoleButton>普通</ConsoleButton>
        <ConsoleButton tone="gold">提醒</ConsoleButton>
        <ConsoleButton tone="green">批准</ConsoleButton>
        <ConsoleButton tone="red">驳回</ConsoleButton>
        <ConsoleButton tone="gold" solid>
          立即处理
        </ConsoleButton>
        <ConsoleButton tone="red" solid>
          封号
        </ConsoleButton>
        <ConsoleButton tone="green" solid busy>
          正在提交…
        </ConsoleButton>
        <ConsoleButton disabled>待资质 3/5</ConsoleButton>
      </ConsoleRow>
    </ConsoleSection>
  );
}

/**
 * Stands below its use, which works because `Applications` calls it only while rendering, after
 * the whole module has run. A call from one of the constants at the top would throw, as a `const`
 * can't be read before its line.
 */
const option = (value: string) => ({ value, label: value });

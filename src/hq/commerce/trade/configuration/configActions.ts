/*
 * Defines what an operator can do to the trade configuration: create a draft, approve, publish or
 * roll back a version, and flip the trade switch. Each is a decision that carries its request, its
 * question and a findOut that reads the configuration back to look for the outcome. Drafting,
 * publishing and rolling back also compare the version in force with the one that the operator
 * worked from; approval doesn't, since it puts nothing in force.
 */
import { address } from '#core/address.ts';
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { joinParagraphs } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { decision } from '#hq/commerce/decision.ts';
import { upperCode } from '#hq/commerce/formats.ts';
import { confirmation, trimmedReason } from '#ui/console/actions.tsx';
import { ifNow, ifSeen } from '#ui/console/findOut.ts';
import {
  CAPABILITY_CONFIGS,
  type ConfigVersion,
  loadCapabilityConfigs,
  loadConfigVersions,
  type TradeCapabilityConfig,
  tradeStateOf,
  transactionModeOf,
} from './capabilityConfig.ts';
import { type ConfigForm, changedLabels, emptiedLabels, payloadOf } from './configForm.ts';

/** All that follows replaces the whole version in force, so it must still be the one that the operator has seen. */
const expectActive = (activeId = '') =>
  expectUnchanged(activeId, {
    name: '服务器交易配置',
    // Having no active version falls back to the same value as an omitted activeId, so "none then,
    // none now" counts as unchanged.
    load: async () => (await loadCapabilityConfigs(new AbortController().signal)).active?.id ?? '',
    facts: (id) => id,
  });

/**
 * What the steps on an existing version share. It is spread first in each of them, so a key that
 * follows, such as the body of the rollback, replaces the one from here.
 */
const onVersion = (step: string, outcome: string) => ({
  path: ({ id }: ConfigVersion) => CAPABILITY_CONFIGS + address`/${id}/${step}`,
  key: ({ id }: ConfigVersion) => `config:${id}`,
  body: () => ({}),
  subject: ({ version }: ConfigVersion) => `服务器交易配置 v${version}`,
  findOut: ifNow(loadConfigVersions, ({ status }) => status === outcome),
});

interface NewDraft {
  form: ConfigForm;
  changeReason: string;
  /** Those that are there already. */
  configs: readonly ConfigVersion[];
}

/**
 * findOut knows the new draft by its change reason, and only if its id isn't among configs, so an
 * older version with the same reason isn't taken for it.
 */
export const createCapabilityConfigDraft = decision<NewDraft>({
  path: () => CAPABILITY_CONFIGS,
  key: () => 'config-draft',
  body: (_, { form, changeReason }) => ({ payload: payloadOf(form), changeReason }),
  expects: async ({ form }) => {
    // This has to stop the draft, because payloadOf silently keeps the loaded number for an
    // emptied field: with 15 minutes loaded and the field cleared, the draft would say 15 again.
    const emptied = emptiedLabels(form);
    if (emptied.length > 0) throw new WordedError(`请填写：${emptied.join('、')}`);
    await expectActive(form.activeId);
  },
  success: '配置草稿已创建，可由当前平台操作人批准并发布',
  failure: '创建服务器交易配置草稿失败',
  subject: ({ changeReason }) => changeReason,
  findOut: ifSeen(loadConfigVersions, (versions, { changeReason, configs }) =>
    versions.some((version) => version.changeReason === changeReason && configs.every(({ id }) => id !== version.id)),
  ),
});

/**
 * The text names the version, so the confirmation is built and called at once when the question is
 * put.
 */
export const approveCapabilityConfig = decision({
  ...onVersion('approve', 'APPROVED'),
  ask: ({ version }) => confirmation(`确认批准服务器交易配置 v${version}？批准后仍不会自动生效。`)(),
  failure: '批准服务器交易配置失败',
});

type Replacing = ConfigVersion & { inForce: TradeCapabilityConfig };

/** A version that was made a while ago undoes what has been changed since, a stop of all trade included. */
function effectOf({ payload, runtimeMode, inForce }: Replacing): string {
  // Labels are compared, not modes. From PAUSED to LIVE, "交易已关闭" becomes "交易已开放" and the warning
  // appears; from PAUSED to CONSULTATION both are "交易已关闭", so only the list of changes names the
  // mode.
  const [before, after] = [transactionModeOf(inForce), upperCode(runtimeMode)].map((mode) => tradeStateOf(mode).label);
  const changes = changedLabels(inForce.active?.payload ?? inForce.effectiveCapabilities, payload);
  return joinParagraphs([
    before !== after && `注意：生效后，${before}将变为${after}！`,
    changes.length > 0 && `与当前生效的内容相比，将改变：${changes.join('、')}。`,
  ]);
}

/**
 * The id comes from the same inForce that effectOf describes, so the check covers exactly what the
 * question told the operator.
 */
const replacing = { expects: ({ inForce }: Replacing) => expectActive(inForce.active?.id) };

export const publishCapabilityConfig = decision<Replacing, true>({
  ...onVersion('publish', 'PUBLISHED'),
  ...replacing,
  ask: (on) =>
    confirmation(
      joinParagraphs([
        `确认发布服务器交易配置 v${on.version}？该操作会立即改变Web与已发布Doruz31的交易能力。`,
        effectOf(on),
      ]),
    )(),
  failure: '发布服务器交易配置失败',
});

export const rollbackCapabilityConfig = decision<Replacing, string>({
  ...onVersion('rollback', ''),
  ...replacing,
  // The reason is asked for only once the rollback is confirmed, and what is typed becomes the
  // changeReason in the body, by which findOut then recognises the new active version.
  ask: (on) =>
    confirmation(
      joinParagraphs([`确认回滚到服务器交易配置 v${on.version} 的内容？系统会保留完整版本记录。`, effectOf(on)]),
    )() && trimmedReason('请输入回滚原因', `紧急回滚到 v${on.version}`)(),
  body: (changeReason) => ({ changeReason }),
  failure: '回滚服务器交易配置失败',
  // It publishes a new version, and leaves this one as it is.
  findOut: ifSeen(loadCapabilityConfigs, ({ active }, _, changeReason) => active?.changeReason === changeReason),
});

/**
 * Closing counts as done under each mode but LIVE, since findOut only compares "is LIVE" with what
 * was wanted.
 */
export const setTransactionSwitch = (enabled: boolean) =>
  decision({
    ask: confirmation(
      enabled
        ? '确认向所有登录用户开放新交易？只有已经发布并通过产品、供应商和易宝准入检查的产品可以下单。'
        : '确认关闭新交易？关闭后不再接受新订单，已支付订单仍可继续履约、售后和结算。',
    ),
    path: () => '/admin/commerce/transaction-switch',
    key: () => 'transaction-switch',
    body: () => ({ enabled }),
    failure: enabled ? '开放交易失败' : '关闭交易失败',
    subject: () => '交易总开关',
    findOut: ifSeen(loadCapabilityConfigs, (config) => (transactionModeOf(config) === 'LIVE') === enabled),
  });

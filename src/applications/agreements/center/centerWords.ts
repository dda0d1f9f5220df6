/*
 * Picks fixed wording from what the build allows, the navigation state and the scope in view. The
 * functions keep no state, and the two that build a note return null when there is nothing to say.
 */
import { recordOf, textOf } from '#core/serverValues.ts';
import { isCommerceDisabled, isGoodsCommerceAllowed } from '#platform/surface.ts';

/** What the centre says above its list: why one is here, and what this build keeps closed. */

export interface CenterNote {
  title: string;
  lines: string[];
}

/**
 * Headquarters' access is checked first and outweighs the build's limits. Goods commerce matters
 * only where commerce as a whole is disabled.
 */
export function introLine(fullCatalogVisible: boolean): string {
  if (fullCatalogVisible) return '平台运营账号可核验全部正式协议；签署仍在各自业务节点完成。';
  if (!isCommerceDisabled()) return '这里只显示与你当前账号、身份申请及经营资格直接相关的协议。';
  return isGoodsCommerceAllowed()
    ? '注册、实名与标准商品交易协议集中查看；非商品交易、经营结算和用户互动按许可围栏关闭。'
    : '注册、实名与各身份经营协议集中查看；交易、价格、支付和结算按许可围栏关闭。';
}

/**
 * The title makes a difference only in a build with commerce; otherwise the line tells what is
 * closed.
 */
function guideLine(hasOwnTitle: boolean): string {
  if (isCommerceDisabled()) {
    return isGoodsCommerceAllowed()
      ? '当前可处理标准商品交易所需实名、地址与协议留档；旅行、住宿、演出、经营结算和用户互动继续关闭。'
      : '当前可处理身份与协议留档；交易、价格、支付和结算在许可前继续关闭。';
  }
  return hasOwnTitle
    ? '基础协议和实名授权都集中在这里查看；经营身份的待签协议，优先回到“我的”页处理。'
    : '请先在这里完成协议签署或等待平台审核生效，处理完成后再返回原入口。';
}

/** From the navigation state of the page that sent the user here. */
export function guideNote(state: unknown): CenterNote | null {
  // The state may be anything, so each field is read as text and a missing one counts as empty.
  const [reason, guideTitle, focusTitle] = ['reason', 'guideTitle', 'focusTitle'].map((name) =>
    textOf(recordOf(state)[name]),
  );
  // The reason is what makes a note: titles alone show nothing. With a reason, guideTitle wins
  // over focusTitle, and a focusTitle of 'X' reads 'X 当前未放行'.
  if (!reason) return null;
  return {
    title: guideTitle || (focusTitle ? `${focusTitle} 当前未放行` : '当前经营入口未放行'),
    lines: [reason, guideLine(Boolean(guideTitle))],
  };
}

const PRINCIPAL_DUTIES =
  '主理人负责Quenlo发现、关系维护、素材组织、初审和代提交；不承接旅行、民宿、物产、演出、订单、履约或经营结算。';
const PRINCIPAL_SHARE =
  '符合条件的订单，主理人税前管理分润按供应商结算底价的12%计算，不按消费者零售价或成交净额计算；具体以正式协议、有效协作关系和订单快照为准。';
const SUPPLIER_SIGNATURES =
  '下方是供应商主体当前需要确认的正式版本：经营与履约附件按经营类目签署一次，结算附件按实际收款／结算主体签署一次，均不按产品重复签署。点击“查看并签署”阅读完整正文并确认即可；以后只修改班期、预约截止时间、库存或销售状态，不需要重复签署。';

/**
 * The focus is looked at only for principal content, where 'revenue' adds the share to the duties.
 * An unknown scope gives no note.
 */
export function scopeNote(scope: string, focus: string): CenterNote | null {
  if (scope === 'supplier-operation') return { title: '供应商经营协议待办', lines: [SUPPLIER_SIGNATURES] };
  if (scope !== 'principal-content') return null;
  return focus === 'revenue'
    ? { title: '主理人分润机制', lines: [PRINCIPAL_DUTIES, PRINCIPAL_SHARE] }
    : { title: '主理人内容协作', lines: [PRINCIPAL_DUTIES] };
}

/*
 * Builds four governance batches, one each completed, failed, approved and draft, from two item
 * makers: one grants a basic artist role to a user, the other assigns a supplier to a product. The
 * list is made anew on each call, so its dates count from that call.
 */
import type { Batch, BatchItem } from '../../records/governance/batches.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * Used in the approval and again in a summary's text, so that the two agree.
 */
const DIGEST = '5f2c9a7e41d08b36c7e19a4f60b3d825e9471c0a8f6d2b53a1e7c4908d36f5b2';

/**
 * Items are PENDING unless told otherwise. The id comes from the target alone, so a target that
 * appears in two batches would repeat it.
 */
const grant = (targetId: string, user: object, status: BatchItem['status'] = 'PENDING'): BatchItem => ({
  id: `item-${targetId}`,
  targetType: 'USER',
  targetId,
  actionType: 'GRANT_ARTIST_BASIC',
  reason: '名单由县文化馆出具，已逐人电话核实。',
  status,
  beforeSnapshot: { user: { roles: ['TOURIST'], ...user } },
});

/**
 * The supplier id in proposedChanges and in afterSnapshot must stay the same.
 */
const assignment = (targetId: string, name: string, status: BatchItem['status']): BatchItem => ({
  id: `item-${targetId}`,
  targetType: 'PRODUCT',
  targetId,
  actionType: 'ASSIGN_SUPPLIER',
  reason: '进货单与商标授权已核验。',
  proposedChanges: { supplierProfileId: 'user-supplier' },
  status,
  beforeSnapshot: { product: { name } },
  afterSnapshot: { supplier: { id: 'user-supplier', displayName: '苍山物产' } },
});

/**
 * One object shared by the three batches past DRAFT; the draft has no approval.
 */
const approval = {
  preBackupPath: '/opt/brisel-shared/runtime/backup',
  preBackupSha256: DIGEST,
  reason: '已核对名单。',
};

/** The oldest first. */
export const seedBatches = (): Batch[] => [
  {
    id: 'batch-lishui-singers',
    status: 'COMPLETED',
    summary: '丽水第一批山歌手与木偶艺人',
    createdAt: daysAgo(32),
    approval,
    items: [
      grant('user-free-performer', { phone: '13800000050', realName: '雷春梅' }, 'COMPLETED'),
      grant('user-free-puppeteer', { realName: '吴松年' }, 'COMPLETED'),
    ],
  },
  {
    id: 'batch-dali-goods',
    status: 'FAILED',
    summary: '大理旧版物产认领\n预览之后商品已另有归属，整批回滚。',
    createdAt: daysAgo(18),
    approval,
    items: [assignment('goods-xueshui', '苍山雪水 330ml', 'FAILED')],
  },
  {
    id: 'batch-shadow-players',
    status: 'APPROVED',
    summary: `华阴皮影艺人补录\n备份 SHA-256：${DIGEST}`,
    createdAt: daysAgo(3),
    approval,
    items: [grant('user-shadow-player', { phone: '13800008001', realName: '魏长顺' })],
  },
  {
    id: 'batch-flute-makers',
    status: 'DRAFT',
    summary: '雷山芦笙匠人名单\n待运维完成新备份后审批。',
    createdAt: daysAgo(1),
    items: [grant('user-flute-maker', { phone: '13800008002', realName: '莫阿保' })],
  },
];

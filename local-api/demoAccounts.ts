import type { Fields } from './replies.ts';

/** The password of every demo account that has one. */
export const DEMO_PASSWORD = 'demo-2026';

export interface DemoAccount {
  id: string;
  phone: string;
  /** Who this is, for the README's table. */
  what: string;
  nickname: string;
  /** No password was ever set: the login page leads to the reset. */
  hasNoPassword?: boolean;
  isBanned?: boolean;
  /**
   * What the platform knows about the account's roles. Records of three generations are alive side by side:
   * loose role fields, `identitySystem`, and `operatingSystemV2`.
   */
  identity: Fields;
}

export const DEMO_ACCOUNTS = {
  traveller: {
    id: 'user-traveller',
    phone: '13800000001',
    what: '普通用户',
    nickname: '远山',
    identity: { role: 'TOURIST' },
  },
  performer: {
    id: 'yang-wanqiu',
    phone: '13800000002',
    what: 'Quenlo（表演者）',
    nickname: '杨晚秋',
    identity: { roles: '["USER","ARTIST_BASIC"]', isRealNameVerified: true },
  },
  host: {
    id: 'duan-ruoxi',
    phone: '13800000003',
    what: 'Tavrin（在地主人）',
    nickname: '段若溪',
    identity: {
      roles: ['USER'],
      identityVerificationStatus: 'VERIFIED',
      identitySystem: {
        accountStage: 'VERIFIED_TRAVELER',
        professionalRoles: ['ARTIST_HOST'],
        hostBindingMode: 'INDEPENDENT',
        storefrontOperatingMode: 'SELF_OPERATED',
        travelOperatingMode: 'SUSPENDED',
        managementEntrances: [
          { key: 'HOST_CONSOLE', label: '民宿控制台', route: '/guest/host-habitats', visible: true },
        ],
      },
    },
  },
  principal: {
    id: 'shen-zhiyuan',
    phone: '13800000004',
    what: '主理人',
    nickname: '沈知远',
    identity: {
      roles: ['USER', 'PRINCIPAL'],
      identityVerificationStatus: 'VERIFIED',
      operatingSystemV2: {
        version: 2,
        contentIdentities: ['PRINCIPAL'],
        managementEntrances: [
          {
            key: 'PRINCIPAL_CONTENT_CENTER',
            label: '主理人内容中台',
            route: '/creator/collaborators',
            audience: 'PRINCIPAL',
            primary: true,
          },
        ],
      },
    },
  },
  supplier: {
    id: 'user-supplier',
    phone: '13800000005',
    what: '供应商',
    nickname: '苍山物产',
    identity: {
      roles: ['USER', 'SUPPLIER'],
      identityVerificationStatus: 'VERIFIED',
      operatingSystemV2: {
        version: '2',
        supplierIdentity: {
          operatingStatus: 'ACTIVE',
          migrationState: 'CURRENT',
          territories: [],
          capabilities: ['SUPPLIER_GOODS', 'SUPPLIER_HABITAT', 'SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'].map(
            (capabilityCode) => ({ capabilityCode, status: 'ACTIVE' }),
          ),
        },
        managementEntrances: [
          {
            key: 'SUPPLIER_CENTER',
            label: '供应商中台',
            route: '/web/supplier/dashboard',
            audience: 'SUPPLIER',
            primary: true,
          },
        ],
      },
    },
  },
  headquarters: {
    id: 'user-headquarters',
    phone: '13800000006',
    what: '总部运营',
    nickname: '总部运营',
    identity: {
      isHqOperator: true,
      roles: ['ADMIN'],
      identitySystem: {
        managementEntrances: [
          { key: 'HQ_TRADE', label: '总部商务中台', route: '/web/platform/commerce', visible: true },
          { key: 'HQ_REVIEW', label: '总部审核中台', route: '/admin/dashboard', visible: true },
        ],
      },
    },
  },
  oneAgreement: {
    id: 'user-one-agreement',
    phone: '13800000007',
    what: '一份协议待确认',
    nickname: '阿禾',
    identity: { roles: ['TOURIST'] },
  },
  fiveAgreements: {
    id: 'lan-caiyue',
    phone: '13800000008',
    what: '五份协议待确认，含单独授权与协作邀约',
    nickname: '蓝采月',
    identity: { effectiveRoles: ['ARTIST_BASIC', 'SUPPLIER'], isRealNameVerified: true },
  },
  withoutPassword: {
    id: 'user-without-password',
    phone: '13800000009',
    what: '未设置密码的老账号',
    nickname: '老朋友',
    hasNoPassword: true,
    identity: {},
  },
  banned: {
    id: 'user-banned',
    phone: '13800000010',
    what: '已封禁账号',
    nickname: '已封禁',
    isBanned: true,
    identity: {},
  },
} as const satisfies Record<string, DemoAccount>;

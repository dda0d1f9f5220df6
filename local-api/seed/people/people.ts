/*
 * Builds the full list of demo people on which the other seeds rely by id. Sketches of creators
 * and newcomers pass through creator, which itself calls person; accounts with special
 * circumstances call person directly, and the governed people arrive finished. The list is a
 * constant, so times relative to today are fixed when the module loads. Neither ids nor phones are
 * checked for duplicates, and a renamed id silently breaks the orders, tickets, follows and log
 * entries that name it.
 */
import { avatarOf, backgroundOf, pictureOf } from '../../pictures/addresses.ts';
import type { Person } from '../../records/people/people.ts';
import { daysAgo } from '../daysAgo.ts';
import { CREATORS, type Creator } from './creators.ts';
import { GOVERNED_PEOPLE } from './governed.ts';
import { NEWCOMERS } from './newcomers.ts';

/**
 * Supplies the plainest account: active, unverified, without roles. The merge is one level deep,
 * so a passed profile replaces the default instead of adding to it; that is why user-supplier
 * states its nickname a second time inside its profile.
 */
function person(id: string, nickname: string, facts: Partial<Person> = {}): Person {
  // The fixed creation time applies unless facts brings another, as it does for the performers who
  // registered 9, 4 and 2 days ago. The roles, profile and settings defaults are new objects on
  // each call, so changing one person's settings can't alter another's.
  return {
    id,
    createdAt: '2025-03-01T02:00:00.000Z',
    accountStatus: 'ACTIVE',
    isRealNameVerified: false,
    roles: {},
    profile: { nickname },
    settings: {},
    ...facts,
  };
}

/**
 * Returns the flag and the identity as a pair to be spread into facts, so that neither is
 * forgotten. Spread it after any other field it should override. The troupe sets the flag directly
 * and so is verified without an identity.
 */
const verified = (realName: string, idNumberMasked: string) => ({
  isRealNameVerified: true,
  identity: { realName, idNumberMasked },
});

/**
 * Translates a creator's flat sketch into a person, using the one name both as the real name and
 * as the nickname. It takes a single parameter, so the index that map also passes is ignored.
 */
function creator({ id, name, phone, roles, cityCode, place, ethnicity, community, signature, bio }: Creator): Person {
  // The masked number begins with the first four digits of the city code: 533400 gives 5334. The
  // role list becomes a record, so two roles yield two keys set to ACTIVE and an empty list yields
  // an empty record. For a creator who isn't the starred one, the condition is false, and
  // spreading false adds no field. That star also has its entry in the governance log, so the two
  // belong together.
  return person(id, name, {
    phone,
    ...verified(name, `${cityCode.slice(0, 4)}**********2046`),
    roles: Object.fromEntries(roles.map((role) => [role, 'ACTIVE'])),
    ...(id === 'yang-wanqiu' && { identityStars: { ARTIST_BASIC: true } }),
    ethnicityLabel: ethnicity,
    ethnicCommunityLabel: community,
    profile: {
      nickname: name,
      avatar: avatarOf(id),
      backgroundImage: backgroundOf(id),
      locationLabel: place,
      territoryCode: cityCode,
      signature,
      bio,
    },
  });
}

/**
 * Creators and newcomers come first, and the governed people sit among the directly written
 * accounts. Within the traveller's settings, defaultShippingAddressId must name one of the listed
 * addresses, here address-home. Buyers in the sales, such as user-mumian, are found among the
 * commenters near the end; they have no phone here, and the sales carry their own contact details.
 */
export const PEOPLE: Person[] = [
  ...[...CREATORS, ...NEWCOMERS].map(creator),

  person('user-traveller', '远山', {
    phone: '13800000001',
    ...verified('李远山', '3301**********0418'),
    settings: {
      defaultShippingAddressId: 'address-home',
      shippingAddresses: [
        {
          id: 'address-home',
          label: '家',
          recipientName: '李远山',
          recipientPhone: '13800000001',
          shippingAddress: '浙江省杭州市西湖区桂花巷 18 号 2 幢 301 室',
        },
        {
          id: 'address-parents',
          label: '爸妈家',
          recipientName: '李国平',
          recipientPhone: '13800000021',
          shippingAddress: '四川省成都市青羊区槐树里 6 号 1 单元 502 室',
        },
      ],
    },
  }),
  person('user-newcomer', '初来', { phone: '13800000011' }),
  person('user-supplier', '苍山物产', {
    phone: '13800000005',
    ...verified('赵云峰', '5329**********1735'),
    roles: { SUPPLIER: 'ACTIVE' },
    supplierCapabilities: ['SUPPLIER_GOODS', 'SUPPLIER_HABITAT', 'SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'],
    profile: {
      nickname: '苍山物产',
      backgroundImage: pictureOf('mushrooms', 'autumn', 'user-supplier'),
      locationLabel: '云南 · 大理',
      signature: '山里出什么，就寄什么。',
      bio: '在苍山两坡的村子里收菌子、火腿和茶，每一批都写明是谁家的。',
    },
  }),
  person('user-gulou-troupe', '鼓楼歌队', {
    phone: '13800000063',
    isRealNameVerified: true,
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-headquarters', '总部运营', { phone: '13800000006', roles: { ADMIN: 'ACTIVE' } }),
  person('user-one-agreement', '阿禾', { phone: '13800000007' }),
  person('user-without-password', '老朋友', { phone: '13800000009' }),
  person('user-banned', '已封禁', { phone: '13800000010', accountStatus: 'BANNED' }),

  // Applicants for a content role.
  person('user-applicant-waiting', '春兰', { phone: '13800000030', ...verified('吴春兰', '5226**********3027') }),
  person('user-applicant-returned', '阿芳', { phone: '13800000031', ...verified('和丽芳', '5307**********1142') }),
  person('user-applicant-route', '敖日', { phone: '13800006001', ...verified('敖日格勒', '1507**********6013') }),
  person('user-applicant-host', '龙脊秀珍', { phone: '13800006002', ...verified('潘秀珍', '4503**********6022') }),
  person('user-applicant-archive', '高家窑院', { phone: '13800006003', ...verified('高满仓', '6108**********6031') }),
  person('user-applicant-studio', '牧原', { phone: '13800006004', ...verified('杨牧原', '3707**********6045') }),

  // Suppliers at the steps of onboarding.
  person('user-supplier-reviewed', '云和梯田人家', {
    phone: '13800006005',
    ...verified('蓝小满', '3311**********6058'),
  }),
  person('user-supplier-refused', '漓江慢行', { phone: '13800006006', ...verified('秦立川', '4503**********6067') }),
  person('user-supplier-waiting', '三宝青白', { phone: '13800000040', ...verified('周启明', '3602**********4016') }),
  person('user-supplier-returned', '秀枝岩茶', { phone: '13800000041', ...verified('林秀枝', '3507**********4116') }),
  person('user-supplier-earlier', '沙洲行', {
    phone: '13800000042',
    ...verified('马文海', '6209**********4216'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-supplier-supplement', '绣云苏绣', {
    phone: '13800000043',
    ...verified('陈绣云', '3205**********4316'),
    roles: { SUPPLIER: 'ACTIVE' },
    supplierCapabilities: ['SUPPLIER_GOODS', 'SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'],
  }),
  person('user-supplier-agent', '半塘民宿', {
    phone: '13800000044',
    ...verified('汪小禾', '3410**********4416'),
    roles: { SUPPLIER: 'ACTIVE' },
    supplierCapabilities: ['SUPPLIER_HABITAT', 'SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'],
  }),

  // Suppliers for whom the payment provider waits.
  person('user-merchant-approved', '建水紫陶坊', {
    phone: '13800002001',
    ...verified('向文斌', '5325**********2115'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-merchant-opened', '青神竹编', {
    phone: '13800002002',
    ...verified('陈竹青', '5114**********2215'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-merchant-suspended', '平遥推光漆', {
    phone: '13800002003',
    ...verified('薛守金', '1407**********2315'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-merchant-signing', '龙泉窑火', {
    phone: '13800000051',
    ...verified('徐建青', '3311**********5113'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),
  person('user-merchant-channels', '油纸伞坊', {
    phone: '13800000052',
    ...verified('毕云秀', '5105**********5228'),
    roles: { SUPPLIER: 'ACTIVE' },
  }),

  ...GOVERNED_PEOPLE,

  // Performers whom a governance batch is to give their role.
  person('user-shadow-player', '老腔皮影', {
    phone: '13800008001',
    createdAt: daysAgo(9),
    ...verified('魏长顺', '6105**********8011'),
  }),
  person('user-flute-maker', '排卡芦笙', {
    phone: '13800008002',
    createdAt: daysAgo(4),
    ...verified('莫阿保', '5226**********8023'),
  }),
  person('user-paper-cutter', '库家剪花', {
    phone: '13800008003',
    createdAt: daysAgo(2),
    ...verified('孙巧云', '6104**********8034'),
  }),

  // Readers who have left a comment.
  person('user-shanli-laixin', '山里来信'),
  person('user-xiaoman', '小满'),
  person('user-zhoumo-kanhai', '周末去看海'),
  person('user-mianbu-puzi', '棉布铺子'),
  person('user-beiwei-wushi', '北纬五十度'),
  person('user-banben-shu', '半本书'),
  person('user-mumian', '木棉'),
  person('user-wan', '没有上班的碗'),
];

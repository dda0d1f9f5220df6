/*
 * Builds the businesses behind the seeded merchants and derives from each the operating entity its
 * holder acts through. Entries come from two builders: supplier takes the company's registered
 * facts from OPERATORS and adds contact details, while host composes them from a place, a house
 * name, a district and a phone number. Both run while the module loads, so BUSINESSES is complete
 * before its readers use it. The optional status steers the rest: absent or null counts as
 * admitted, and entityOf turns it into a verification status and a role.
 */
import type { OperatingEntity } from '../../records/applications/entities.ts';
import { OPERATORS } from '../published/operators.ts';

/** The business of a seeded merchant, and how its supplier application stands. */
export interface Business {
  holderId: string;
  companyName: string;
  displayName?: string;
  /**
   * The first two characters decide the entity type in entityOf, and with it the relationship of a
   * holder who has no agent. Changing the prefix therefore changes more than the number.
   */
  registrationNo: string;
  territoryCode: string;
  representative: string;
  phone: string;
  address: string;
  districtCode: string;
  scopes: string[];
  /** Approved, unless it says otherwise; null for a supplier from before there were applications. */
  status?: 'PENDING' | 'REJECTED' | null;
  adminNotes?: string;
  /** Who applied in the representative's place, and has yet to prove that they may. */
  agent?: string;
}

/**
 * The type of facts leaves out the name, number and territory, so a caller cannot state them a
 * second time and drift from OPERATORS.
 */
function supplier(
  holderId: string,
  facts: Omit<Business, 'holderId' | 'companyName' | 'registrationNo' | 'territoryCode'>,
) {
  const operator = OPERATORS.find(({ id }) => id === holderId);
  // Thrown while the module loads, so a misspelt holder id stops the seed at once instead of
  // producing a business without a name.
  if (!operator) throw new Error(`${holderId} has no business`);
  const { companyName, displayName, registrationNo = '', territoryCode } = operator;
  // The facts are spread last. A displayName among them, which their type still allows, would win
  // over the operator's.
  return { holderId, companyName, displayName, registrationNo, territoryCode, ...facts };
}

/** A host trades as an individual business. */
const host = (
  holderId: string,
  representative: string,
  phone: string,
  districtCode: string,
  place: string,
  house: string,
) => ({
  holderId,
  companyName: `${place}${house}民宿`,
  registrationNo: `92${districtCode}MA7D${phone.slice(-4)}XN`,
  territoryCode: `${districtCode.slice(0, 4)}00`,
  representative,
  phone,
  address: `${place}${house}院 1 号`,
  districtCode,
  scopes: ['HABITAT_STAY'],
});

/**
 * The host entries show what is derived: 'user-signed-host', with district 530702 and a phone
 * ending in 0083, gets the number 92530702MA7D0083XN and the territory 530700, which is the
 * district's first four digits followed by 00. The 92 makes it an individual business in entityOf.
 * Two hosts in one district need phones with different last four digits, or their numbers would be
 * the same.
 */
export const BUSINESSES: Business[] = [
  supplier('user-supplier', {
    representative: '赵云峰',
    phone: '13800000005',
    address: '云南省大理白族自治州大理市喜洲镇市坪街 27 号',
    districtCode: '532901',
    scopes: ['GOODS_PREPACKAGED_FOOD', 'GOODS_CULTURAL_CREATIVE', 'HABITAT_STAY'],
  }),
  supplier('lan-caiyue', {
    representative: '蓝采月',
    phone: '13800000008',
    address: '浙江省丽水市景宁畲族自治县鹤溪街道东弄村 12 号',
    districtCode: '331127',
    scopes: ['TRAVEL_DOMESTIC', 'GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-gulou-troupe', {
    representative: '潘永华',
    phone: '13800000063',
    address: '贵州省黔东南苗族侗族自治州从江县高增乡小黄村三组',
    districtCode: '522633',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),

  host('duan-ruoxi', '段若溪', '13800000003', '532901', '大理市', '若溪染坊'),
  host('li-zhema', '李者玛', '13800000081', '532528', '元阳县', '者玛蘑菇房'),
  host('user-new-host', '和秀英', '13800000080', '530721', '玉龙县', '玉湖石屋'),
  host('user-signed-host', '木春华', '13800000083', '530702', '古城区', '束河马店'),
  host('user-invited-host', '叶春兰', '13800000082', '331124', '松阳县', '春兰山居'),

  supplier('user-supplier-waiting', {
    representative: '周启明',
    phone: '13800000040',
    address: '江西省景德镇市珠山区三宝路 118 号',
    districtCode: '360203',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
    status: 'PENDING',
  }),
  supplier('user-supplier-returned', {
    representative: '林秀枝',
    phone: '13800000041',
    address: '福建省南平市武夷山市星村镇茶场路 9 号',
    districtCode: '350782',
    scopes: ['GOODS_PREPACKAGED_FOOD'],
    status: 'REJECTED',
    adminNotes: '食品生产许可证的品种明细缺少第二页，请补拍完整后重新提交。',
  }),
  supplier('user-supplier-reviewed', {
    representative: '蓝根土',
    phone: '13800006005',
    address: '浙江省丽水市云和县崇头镇梅竹村 17 号',
    districtCode: '331125',
    scopes: ['HABITAT_STAY', 'GOODS_PREPACKAGED_FOOD'],
    status: 'PENDING',
    agent: '蓝小满',
  }),
  supplier('user-supplier-refused', {
    representative: '秦立川',
    phone: '13800006006',
    address: '广西壮族自治区桂林市阳朔县兴坪镇老街 22 号',
    districtCode: '450321',
    scopes: ['TRAVEL_DOMESTIC'],
    status: 'REJECTED',
    adminNotes: '旅行社业务经营许可证属于另一家公司，请取得本主体的许可后再申请。',
  }),
  supplier('user-supplier-earlier', {
    representative: '马文海',
    phone: '13800000042',
    address: '甘肃省酒泉市敦煌市鸣山路 56 号',
    districtCode: '620982',
    scopes: ['TRAVEL_DOMESTIC'],
    status: null,
  }),
  supplier('user-supplier-supplement', {
    representative: '陈绣云',
    phone: '13800000043',
    address: '江苏省苏州市虎丘区镇湖街道绣品街 203 号',
    districtCode: '320505',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-supplier-agent', {
    representative: '汪德顺',
    phone: '13800000044',
    address: '安徽省黄山市黟县宏村镇际村 31 号',
    districtCode: '341023',
    scopes: ['HABITAT_STAY'],
    agent: '汪小禾',
  }),
  supplier('user-merchant-approved', {
    representative: '向文斌',
    phone: '13800002001',
    address: '云南省红河哈尼族彝族自治州建水县临安镇碗窑村 62 号',
    districtCode: '532524',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-merchant-opened', {
    representative: '陈竹青',
    phone: '13800002002',
    address: '四川省眉山市青神县南城镇兰沟村 15 号',
    districtCode: '511425',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-merchant-suspended', {
    representative: '薛守金',
    phone: '13800002003',
    address: '山西省晋中市平遥县古陶镇西大街 88 号',
    districtCode: '140728',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-merchant-signing', {
    representative: '徐建青',
    phone: '13800000051',
    address: '浙江省丽水市龙泉市宝溪乡溪头村 8 号',
    districtCode: '331181',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
  supplier('user-merchant-channels', {
    representative: '毕云秀',
    phone: '13800000052',
    address: '四川省泸州市江阳区分水岭镇老街 46 号',
    districtCode: '510502',
    scopes: ['GOODS_CULTURAL_CREATIVE'],
  }),
];

/**
 * Both undefined and null are falsy, so approved suppliers and those from before applications
 * pass; 'PENDING' and 'REJECTED' do not.
 */
export const isAdmitted = ({ status }: Business) => !status;

/** As what its holder trades. */
export const roleOf = ({ holderId }: Business) =>
  OPERATORS.some(({ id }) => id === holderId) ? 'SUPPLIER' : 'ARTIST_HOST';

/** An individual business's credit code begins with 92. */
export function entityOf(business: Business): OperatingEntity {
  const { holderId, companyName, registrationNo, agent, status } = business;
  const isIndividual = registrationNo.startsWith('92');
  // An agent takes precedence over the kind of business in relationshipType. A rejected business
  // has no role at all, yet its verification reads 'PENDING', since only admitted ones are
  // 'VERIFIED'. Otherwise the role carries the status, and ?? turns both null and undefined into
  // 'ACTIVE': a waiting supplier gets { SUPPLIER: 'PENDING' }.
  return {
    id: `business-${holderId}`,
    holderId,
    entityType: isIndividual ? 'INDIVIDUAL_BUSINESS' : 'ENTERPRISE',
    relationshipType: agent ? 'AUTHORIZED_AGENT' : isIndividual ? 'INDIVIDUAL_OPERATOR' : 'LEGAL_REPRESENTATIVE',
    legalName: companyName,
    registrationNo,
    verificationStatus: isAdmitted(business) ? 'VERIFIED' : 'PENDING',
    roles: status === 'REJECTED' ? {} : { [roleOf(business)]: status ?? 'ACTIVE' },
  };
}

import { addDays, todayInChina } from '#core/calendarDay.ts';
import type { Operator } from '../../records/published/operators.ts';
import { COMPANION_OPERATOR } from '../people/governed.ts';
import { timeInChina } from './sketch.ts';

/** Invented businesses. */
export const OPERATORS: Operator[] = [
  {
    id: 'user-supplier',
    companyName: '大理苍山物产文旅有限公司',
    displayName: '苍山物产',
    registrationNo: '91532901MA6K3C8W2D',
    territoryCode: '532900',
    contactPhone: '13800000005',
    businessCode: 'BRISEL-SUP-532900-USERSUPP',
  },
  {
    id: 'lan-caiyue',
    companyName: '景宁采月畲乡文化有限公司',
    registrationNo: '91331127MA2E4Y7H5B',
    territoryCode: '331100',
  },
  {
    id: 'user-gulou-troupe',
    companyName: '从江鼓楼歌队演艺有限公司',
    registrationNo: '91522633MA6H9G2L7R',
    territoryCode: '522600',
    deferUntil: timeInChina(addDays(todayInChina(), 30), '18:00'),
  },
  COMPANION_OPERATOR,

  // At the steps of onboarding
  {
    id: 'user-supplier-reviewed',
    companyName: '云和梯田人家农旅有限公司',
    registrationNo: '91331125MA2HK4C79P',
    territoryCode: '331100',
    contactPhone: '13800006005',
  },
  {
    id: 'user-supplier-refused',
    companyName: '阳朔漓江慢行旅行社有限公司',
    registrationNo: '91450321MA5N7D3U6G',
    territoryCode: '450300',
    contactPhone: '13800006006',
  },
  {
    id: 'user-supplier-waiting',
    companyName: '景德镇三宝青白陶瓷有限公司',
    registrationNo: '91360203MA39T6R41K',
    territoryCode: '360200',
  },
  {
    id: 'user-supplier-returned',
    companyName: '武夷山市秀枝岩茶厂',
    registrationNo: '92350782MA8UF2Q63C',
    territoryCode: '350700',
  },
  {
    id: 'user-supplier-earlier',
    companyName: '敦煌沙洲行旅行社有限公司',
    registrationNo: '91620982MA72W5P80H',
    territoryCode: '620900',
    displayName: '沙洲行',
    businessCode: 'BRISEL-SUP-620900-USERSUPP',
  },
  {
    id: 'user-supplier-supplement',
    companyName: '苏州绣云苏绣工艺有限公司',
    registrationNo: '91320505MA1N8B3X9E',
    territoryCode: '320500',
    displayName: '绣云苏绣',
    businessCode: 'BRISEL-SUP-320500-USERSUPP',
  },
  {
    id: 'user-supplier-agent',
    companyName: '黟县际村半塘民宿有限公司',
    registrationNo: '91341023MA2RJ7L25T',
    territoryCode: '341000',
    displayName: '半塘民宿',
    businessCode: 'BRISEL-SUP-341000-USERSUPP',
  },
  {
    id: 'user-merchant-approved',
    companyName: '建水县碗窑紫陶有限公司',
    registrationNo: '91532524MA6P4D2N8F',
    territoryCode: '532500',
  },
  {
    id: 'user-merchant-opened',
    companyName: '青神县云竹竹编有限公司',
    registrationNo: '91511425MA6C7R5K3T',
    territoryCode: '511400',
  },
  {
    id: 'user-merchant-suspended',
    companyName: '平遥县古陶推光漆器有限公司',
    registrationNo: '91140728MA0K9H6W4Y',
    territoryCode: '140700',
  },
  {
    id: 'user-merchant-signing',
    companyName: '龙泉窑火青瓷有限公司',
    registrationNo: '91331181MA2E5Q7R3K',
    territoryCode: '331100',
    contactPhone: '13800000051',
  },
  {
    id: 'user-merchant-channels',
    companyName: '泸州云秀油纸伞有限公司',
    registrationNo: '91510502MA6B2W9T4L',
    territoryCode: '510500',
    contactPhone: '13800000052',
  },
];

/** Standard goods that the platform knows by their bar code. */
export const CODE_LIBRARY = [
  {
    commodityCode: '6901234567892',
    name: '苍山雪水 550ml',
    description: '取自苍山十八溪上游的山泉，就近过滤灌装。口感偏软，适合泡茶。',
    originProvinceName: '云南',
    originCityName: '大理白族自治州',
    originTerritoryCode: '532900',
    shippingOrigin: '大理银桥仓',
    logisticsPolicy: { dispatchSlaHours: 72, shippingFeeMode: 'CONDITIONAL_FREE', deliveryScope: 'EXCEPT_REMOTE' },
    afterSalesPolicy: { supportsSevenDayNoReason: true, specialNotes: '拆箱后不支持无理由退货。' },
  },
  {
    commodityCode: '6907654321005',
    name: '白桦树汁原液 325ml',
    description: '春季采集的白桦树汁，经膜过滤锁鲜，口感清透微甜。',
    originProvinceName: '内蒙古',
    originCityName: '呼伦贝尔市',
    originTerritoryCode: '150700',
    shippingOrigin: '海拉尔仓',
    logisticsPolicy: { shippingFeeMode: 'COLLECT' },
  },
];

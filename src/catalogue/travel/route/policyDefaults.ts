import type { PolicyTexts } from './policyText.ts';

/**
 * The terms of a route that brings none of its own, wherever it leads and in any year. A traveller's consent names this
 * version.
 */
export const TRAVEL_ROUTE_POLICY_V1 = 'TRAVEL_ROUTE_POLICY_V1';

// In these texts, digits before "、" or alone in parentheses start a new item.

const SEASON_CALENDAR = `
旺季：7月1日至8月23日，12月23日至次年1月2日。
节假日：春节、劳动节与国庆节，以当年公布的放假日期为准。
平季：其余日期。`;

export const ROUTE_BOOKING_POLICY_TEXT = `
（平季）
1、全额付款即为预订成功。
2、出发前15天及以上取消，不收取费用（出发当天不计，下同）。
3、出发前8至14天取消，收取订单金额的10%。
4、出发前0至7天取消，收取订单金额的20%。
（旺季）
1、全额付款即为预订成功。
2、出发前15天及以上取消，不收取费用。
3、出发前8至14天取消，收取订单金额的20%。
4、出发前0至7天取消，收取订单金额的30%。
（节假日）
1、全额付款即为预订成功。
2、出发前20天及以上取消，不收取费用。
3、出发前15至19天取消，收取订单金额的30%。
4、出发前8至14天取消，收取订单金额的40%。
5、出发前0至7天取消，收取订单金额的50%。${SEASON_CALENDAR}
* 行程跨越两个季别的，按其中较严格的规则执行。`.trim();

const INSURANCE = '保险：旅行意外险，保额不低于100万元。';

const closingWith = (between: string) => `
【推荐行程会根据天气与你的意愿调整】${between}
【费用不含】
1、往返集合地的大交通。
2、个人消费。
3、以上未列明的其他费用。`;

const THIRD_TRAVELLER = `
* 建议每天行车不超过10小时。
（1）第三位同行者为6岁以下儿童的，免费。
（2）第三位同行者为6至12岁儿童的，每晚加收380元。
（3）第三位同行者在12岁以上的，需另加一间房或按全价计费。
（4）其他家庭组合，请咨询你的旅行顾问。`;

const CUSTOM_FEES = `【费用包含】
1、交通：专属用车，含司机、油费与过路费。
2、住宿：行程所列住宿，两人一间。
3、餐饮：每日在地早餐，一次私宴晚餐与一次下午茶。
4、服务：管家全程陪同。
5、体验：行程所列工坊、活动与门票。
6、${INSURANCE}${closingWith(THIRD_TRAVELLER)}`;

const FREE_FEES = `【费用包含】
1、交通：行程内的拼车接驳。
2、住宿：行程所列住宿，两人一间。
3、餐饮：仅含每日早餐。
4、服务：行前说明与途中的基础协助。
5、体验：行程所列基础活动。
6、${INSURANCE}${closingWith('')}`;

const noticeWith = (service: string) => `1、付款后一个工作日内，我们会与你联系并确认行程。
2、${service}
3、当地的住宿与车辆有限，建议提前30天预订。
4、请按当地天气，备好防晒用品与保暖外衣。
5、遇极端天气时以安全为先，行程可能调整。`;

export const ROUTE_POLICY_DEFAULTS: Readonly<Record<'A' | 'B', Readonly<PolicyTexts>>> = {
  A: {
    feeDetails: CUSTOM_FEES,
    noticeDetails: noticeWith('定制行由管家统筹住宿、用车、餐饮与主题体验，途中可随时商量。'),
    bookingPolicy: ROUTE_BOOKING_POLICY_TEXT,
  },
  B: {
    feeDetails: FREE_FEES,
    noticeDetails: noticeWith('自由行包含住宿与基础行程，正餐与主题体验可按需另行确认。'),
    bookingPolicy: ROUTE_BOOKING_POLICY_TEXT,
  },
};

/** A province, a city or a county, as the payment provider names them. */
export interface Area {
  /** Six digits. */
  areaCode: string;
  areaName: string;
  children: readonly Area[];
}

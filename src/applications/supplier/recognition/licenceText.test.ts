/*
 * Checks the parsers on texts as a recogniser may return them, with stray marks, split labels and
 * wrapped columns, and then what the facts do to an intake. The later cases file a page, parse its
 * text and apply the result, and go on to remove or replace pages. They rest on one rule: a page
 * takes back only what it filled in itself.
 */
import { expect, it } from 'vitest';
import {
  merchantOf,
  normalizeQualificationIntake,
  patchDocuments,
  patchGovernance,
  patchMerchantApplication,
  type QualificationIntake,
} from '#applications/supplier/qualifications/intake.ts';
import { SHARED_BUSINESS_LICENSE_KEY } from '#core/suppliers/businessScopes.ts';
import { applyBusinessLicenceFacts, withoutReadings } from './licencePrefill.ts';
import { parseBusinessLicenceText, parseIdentityCardBack, parseIdentityCardFront } from './licenceText.ts';

it.each([
  ['名      称 “大理云上陶器有限公司     注册资本 壹佰万元', { legalName: '大理云上陶器有限公司' }],
  ['企业名称：\r\n云上（大理）陶器店。', { legalName: '云上(大理)陶器店' }],
  ['住 "   所 | 祥云县文化路 18 号   登记机关', { registeredAddress: '祥云县文化路 18 号' }],
  // As the recogniser reads a licence whose address wraps in the right column, then beside another text.
  [
    '代表人   李远明       住 所   云南省祥云县祥\n城镇人民\n路26号\n经营范围    陶瓷',
    { registeredAddress: '云南省祥云县祥城镇人民路26号' },
  ],
  ['经营范围  陶瓷    住 所   祥云县祥\n制品零售    城镇18号\n\n登记机关', { registeredAddress: '祥云县祥城镇18号' }],
  ['经营场所   祥云县祥\n城镇18号   注册资本\n经   营   者   李远明', { registeredAddress: '祥云县祥城镇18号' }],
  ['经营者 阿依·古丽 女', { legalRepresentativeName: '阿依·古丽' }],
  ['代码 91532923\nma6p 4T7K2E', { registrationNo: '91532923MA6P4T7K2E' }],
  ['代码 91532923MA6P4T7KOE', { registrationNo: '' }],
  ['公民身份号码 11010519491231002X', { registrationNo: '' }],
  ['营业期限 2015年3月1日至永久', { enterpriseCreditStart: '2015-03-01', enterpriseCreditValidityType: 'LONG_TERM' }],
  ['经营期限 2015-13-45 至 2035.02.28', { enterpriseCreditStart: '', enterpriseCreditExpired: '2035-02-28' }],
])('a licence that reads %j', (text, facts) => {
  // Only the named facts are compared. The code with an O has a character outside the allowed set,
  // and the identity number has the right length but fails the check for credit codes. An
  // impossible start date becomes empty without moving the end date into its place.
  expect(parseBusinessLicenceText(text)).toMatchObject(facts);
});

it('the portrait side of a card gives name, number and address', () => {
  // The quotation mark before the address and the comma after it are dropped, its two lines are
  // joined, and the number is put together from three pieces.
  expect(
    parseIdentityCardFront('姓 名 李远明\n住 址 ”祥云县祥城镇文\n化路26号2幢，\n号码 110105 19491231 002x'),
  ).toEqual({
    name: '李远明',
    licenceNo: '11010519491231002X',
    address: '祥云县祥城镇文化路26号2幢',
  });
});

it.each([
  ['2015.03.01-2035.03.01', '2035-03-01'],
  ['2015.03.01-长期', '9999-12-31'],
  ['2015.03.01-永久', ''],
])('a card valid %s ends %j', (validity, expired) => {
  // On a card only 长期 stands for no end; 永久 leaves the end empty.
  expect(parseIdentityCardBack(`有效期限 ${validity}`)).toEqual({ startDate: '2015-03-01', expired });
});

/** With a further page in the slot of the licence, and read. */
function withPage(intake: QualificationIntake, page: string, text: string) {
  const pages = [...(intake.documents[SHARED_BUSINESS_LICENSE_KEY] ?? []), page];
  // The page must lie in the slot before its facts are applied, or they are ignored.
  const filed = patchDocuments(intake, SHARED_BUSINESS_LICENSE_KEY, pages);
  return applyBusinessLicenceFacts(filed, { page, facts: parseBusinessLicenceText(text) });
}

const LICENCE = '法定代表人 李远明\n住所 祥云县文化路18号\n营业期限 2015年3月1日至长期';
const EMPTY = normalizeQualificationIntake();

it('what was typed stays, also an end date where the licence says there is none', () => {
  const typed = patchMerchantApplication(EMPTY, { enterpriseCreditExpired: '2039-03-04' });
  // Only the end is withheld; the start date from the same line is still filled in.
  expect(merchantOf(withPage(typed, 'data:1', LICENCE))).toMatchObject({
    enterpriseCreditStart: '2015-03-01',
    enterpriseCreditExpired: '2039-03-04',
    enterpriseCreditValidityType: '',
  });
});

it('another licence, or none, takes back what the first has said, but a further page nothing, nor what was corrected', () => {
  const read = withPage(EMPTY, 'data:1', LICENCE);
  const corrected = patchGovernance(read, { registeredAddress: '祥云县文化路81号' });
  // Repeats the representative's name and adds no other fact. That makes it a second witness: the
  // name outlives the removal of the first page, while the start date, which the first alone has
  // said, is emptied.
  const further = withPage(corrected, 'data:2', '法定代表人 李远明\n经营范围 陶瓷');
  expect(further.commonGovernance).toEqual(corrected.commonGovernance);
  expect(withoutReadings(further, ['data:1']).commonGovernance).toMatchObject({
    legalRepresentativeName: '李远明',
    yeepayMerchantApplication: { enterpriseCreditStart: '' },
  });

  // A different representative marks both earlier pages as other papers, so their facts are
  // withdrawn. The address was corrected by hand and no longer equals what was read, so it stays.
  const replaced = withPage(further, 'data:3', '法定代表人 王砚秋');
  expect(replaced.commonGovernance).toMatchObject({
    legalRepresentativeName: '王砚秋',
    registeredAddress: '祥云县文化路81号',
    yeepayMerchantApplication: { enterpriseCreditStart: '', enterpriseCreditValidityType: '' },
  });
  // Their readings went with the replacement, so there is nothing left to take back.
  expect(withoutReadings(replaced, ['data:1', 'data:2'])).toEqual(replaced);
  expect(withoutReadings(replaced, ['data:3']).commonGovernance).toMatchObject({
    legalRepresentativeName: '',
    registeredAddress: '祥云县文化路81号',
  });
});

it('the address that was copied from a licence goes with it, but not one that was typed', () => {
  const read = withPage(EMPTY, 'data:1', LICENCE);
  const { registeredAddress } = read.commonGovernance;
  // In the first pair the operating address equals the registered one and is emptied along with
  // it; in the second it differs and is kept.
  for (const [actualOperatingAddress, left] of [
    [registeredAddress, ''],
    ['祥云县城北街2号', '祥云县城北街2号'],
  ])
    expect(
      withoutReadings(patchGovernance(read, { actualOperatingAddress }), ['data:1']).commonGovernance,
    ).toMatchObject({ registeredAddress: '', actualOperatingAddress: left });
});

it('a page that was taken away while it was being read says nothing', () => {
  const facts = parseBusinessLicenceText(LICENCE);
  // The slot of the empty intake doesn't hold 'data:1'.
  expect(applyBusinessLicenceFacts(EMPTY, { page: 'data:1', facts })).toEqual(EMPTY);
});

/*
 * Runs whole account flows through HTTP requests: the identity check, questions about products,
 * support threads and deletion. Each test gets its own `createLocalApi()`. Requests go through
 * `ask`, and `askAs` signs in first and returns an `ask` that carries the token. The tests then
 * look both at the answers and, through `api.world`, at the records behind them.
 */
import { beforeEach, expect, test } from 'vitest';
import { answerOf } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { isGoods, publicListings } from '../../records/listings/listings.ts';
import { personOf } from '../../records/people/people.ts';
import { consultationsOf } from '../../records/published/consultations.ts';
import { publications } from '../../records/published/products.ts';

let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/** With a body it posts. */
async function ask(path: string, body?: object, headers = {}) {
  // Spreading an undefined body adds nothing and leaves a GET, whereas an object, even an empty
  // one, makes it a POST.
  const request = { headers, ...(body && { method: 'POST', body: JSON.stringify(body) }) };
  return answerOf(await api.request(`/api${path}`, request));
}

/**
 * The returned function keeps its own token, so one test can act as several people side by side.
 */
async function askAs(account: keyof typeof DEMO_ACCOUNTS) {
  const { data } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  return (path: string, body?: object) => ask(path, body, { Authorization: `Bearer ${data.token}` });
}

/**
 * The version is looked up at each call, so a changed template does not leave an outdated number
 * here.
 */
const accepting = (agreementCode: string) => ({
  agreementAcceptances: [{ agreementCode, templateVersion: previewOf(agreementCode).templateVersion }],
});

const QUESTION = { productId: 'zharan', contactName: '王初', contactPhone: '13900000000', message: '能寄到漠河吗？' };

test.each([
  ['110101199001011234', 'VERIFIED', '实名认证已通过'],
  ['110101199001010000', 'FAILED', '实名认证未通过'],
])('the identity check takes %s for %s, tells the inbox and keeps no whole number', async (idNumber, status, told) => {
  const newcomer = await askAs('newcomer');
  const body = { realName: '王初', idNumber, ...accepting('A03_IDENTITY_DATA_AUTH') };
  const { user } = (await newcomer('/identity-verification/start', body)).data;
  expect(user).toMatchObject({ identityVerificationStatus: status, isRealNameVerified: status === 'VERIFIED' });
  const inbox = (await newcomer('/messages/threads')).data;
  expect(inbox[0].lastMessage.content).toContain(told);
  // `19900101` is digits 7 to 14 of both numbers, inside the part that the mask hides:
  // `1101**********1234` passes, the whole number would not.
  expect(JSON.stringify([user, inbox, personOf(api.world, user.id)])).not.toContain('19900101');
});

test('a question in the catalogue reaches its supplier with the telephone, also from a visitor', async () => {
  const [newcomer, supplier] = [await askAs('newcomer'), await askAs('supplier')];
  const before = (await supplier('/messages/threads')).data;
  // The refused question must also leave no trace, hence the comparison with the supplier's inbox
  // from before.
  expect(await newcomer('/v2/consultations', { ...QUESTION, contactPhone: '' })).toMatchObject({ success: false });
  expect((await supplier('/messages/threads')).data).toEqual(before);

  // Plain `ask` sends no token and so plays the visitor, whose question arrives as a platform
  // notice with the contact written into the text.
  await ask('/v2/consultations', QUESTION);
  const notice = (await supplier('/messages/threads')).data[0];
  expect(notice).toMatchObject({ threadType: 'PLATFORM_SUPPORT' });
  expect(notice.lastMessage.content).toMatch(/能寄到漠河吗？\n联系人：王初，电话：13900000000/);

  await newcomer('/v2/consultations', QUESTION);
  const thread = { threadType: 'PRODUCT_SUPPORT', lastMessage: { content: QUESTION.message } };
  // For arrays `toMatchObject` compares the length too: there is exactly one thread, so neither
  // the refused question nor the visitor's opened one here. The asker's own message does not count
  // as unread.
  expect((await newcomer('/messages/threads')).data).toMatchObject([{ ...thread, unreadCount: 0 }]);
  // The visitor's notice holds the same words within a longer text, so only an exact comparison
  // finds the product thread.
  const asked = (await supplier('/messages/threads')).data.find(
    ({ lastMessage }: { lastMessage: { content: string } }) => lastMessage.content === QUESTION.message,
  );
  expect(asked).toMatchObject(thread);
  expect(JSON.stringify(await supplier(`/messages/threads/${asked.id}`))).toContain(QUESTION.contactPhone);
});

test('whatever is on offer can be asked about, each in a thread of its own that takes messages', async () => {
  const newcomer = await askAs('newcomer');
  const [published, goods] = [publications(api.world), publicListings(api.world).filter(isGoods)];
  for (const { product } of published) await newcomer('/v2/consultations', { ...QUESTION, productId: product.id });
  for (const { id } of goods) await newcomer('/support/threads/product/open', { productId: id });
  // One expected entry for each product and each listing: if two of them shared a thread, the
  // lengths would differ and the test would fail.
  expect((await newcomer('/messages/threads')).data).toMatchObject(
    [...published, ...goods].map(() => ({ messagingPolicy: { canSendMessage: true } })),
  );
});

test('a deleted account leaves neither name, telephone nor words behind', async () => {
  const [newcomer, supplier] = [await askAs('newcomer'), await askAs('supplier')];
  await newcomer('/v2/consultations', QUESTION);
  // The precheck has to come first, because the deletion accepts only the id that it hands out.
  const { requestId } = (await newcomer('/auth/delete-account/precheck')).data;
  await newcomer('/auth/delete-account', { requestId, secondConfirmation: true, ...accepting('A14_ACCOUNT_DELETION') });

  // The token from before the deletion is used on purpose: it must no longer open the account.
  expect(await newcomer('/auth/me')).toMatchObject({ code: 'UNAUTHORIZED' });
  const [{ id }] = (await supplier('/messages/threads')).data;
  // The three places that held the newcomer's data: the thread as the supplier sees it, the
  // consultations and the person's own record.
  const left = [
    await supplier(`/messages/threads/${id}`),
    consultationsOf(api.world),
    personOf(api.world, DEMO_ACCOUNTS.newcomer.id),
  ];
  // 王初, 漠河 and 13900000000 come from `QUESTION`, so its name, words and telephone are all searched
  // for.
  expect(JSON.stringify(left)).not.toMatch(/王初|初来|漠河|13900000000|13800000011/);
});

/*
 * Checks the name and number sent by a signed-in person, records the result on that person and
 * posts it to their inbox. A passed check bars any further one with 409, while a failed one may be
 * repeated.
 */
import type { Hono } from 'hono';
import { isAccepted } from '../../records/agreements/templates.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { userView } from '../../records/people/views.ts';
import { invalid, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addIdentityRoutes(api: Hono, world: World) {
  // In the provider's place: any number of the right form belongs to the name, unless it ends in 0000.
  api.post('/identity-verification/start', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    if (person.isRealNameVerified) throw new Refusal(409, 'ALREADY_VERIFIED', '当前账号已完成实名认证');
    const realName = requireText(body, 'realName', '请输入真实姓名');
    // Upper-casing comes before the pattern, so a final small x is accepted too.
    const idNumber = textOf(body, 'idNumber').toUpperCase();
    if (!/^\d{17}[\dX]$/.test(idNumber)) throw invalid('idNumber', '请输入 18 位身份证号码');
    if (!isAccepted(body.agreementAcceptances, 'A03_IDENTITY_DATA_AUTH')) {
      throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读并同意最新的实名认证授权');
    }

    // Only the masked number is kept: 110101199001011234 becomes `1101**********1234`. This is
    // also written when the check fails, and the next attempt replaces it.
    person.identity = { realName, idNumberMasked: `${idNumber.slice(0, 4)}**********${idNumber.slice(-4)}` };
    person.isRealNameVerified = !idNumber.endsWith('0000');
    postNotice(
      world,
      person.id,
      person.isRealNameVerified
        ? '实名认证已通过，现在可以下单和预订了。'
        : '实名认证未通过：姓名与证件号码不一致，请核对后重新认证。',
    );
    return reply(c, { user: userView(world, person) });
  });
}

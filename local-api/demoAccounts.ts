import { PEOPLE } from './seed/people/people.ts';

/** The password of every demo account that has one. */
export const DEMO_PASSWORD = 'demo-2026';

function accountOf(id: string) {
  const person = PEOPLE.find((candidate) => candidate.id === id);
  if (!person?.phone) throw new Error(`${id} has no phone to sign in with`);
  return { id, phone: person.phone, nickname: person.profile.nickname };
}

/** The seeded people that one can sign in as. */
export const DEMO_ACCOUNTS = {
  traveller: accountOf('user-traveller'),
  /** Without a verified name, an address or any history. */
  newcomer: accountOf('user-newcomer'),
  performer: accountOf('yang-wanqiu'),
  /** Performers on their way to being paid: before the first step, at headquarters, at the provider, turned down. */
  newPayee: accountOf('gao-guiqiao'),
  reviewedPayee: accountOf('ma-shihua'),
  submittedPayee: accountOf('hou-qiaozhi'),
  refusedPayee: accountOf('han-tieshu'),
  /** Approved, but the card never reached the provider. */
  unsentPayee: accountOf('tian-xilan'),
  host: accountOf('duan-ruoxi'),
  /** Has signed nothing and has no stay. */
  newHost: accountOf('user-new-host'),
  /** May create a stay. */
  signedHost: accountOf('user-signed-host'),
  /** Has a stay that was sent back, and principals who ask for a binding. */
  invitedHost: accountOf('user-invited-host'),
  boundHost: accountOf('li-zhema'),
  principal: accountOf('shen-zhiyuan'),
  supplier: accountOf('user-supplier'),
  /** Both have applied as performer and as principal: one waits, the other was asked for more. */
  waitingApplicant: accountOf('user-applicant-waiting'),
  returnedApplicant: accountOf('user-applicant-returned'),
  /** A supplier from before capabilities were granted one by one. */
  migratingSupplier: accountOf('user-gulou-troupe'),
  /** Have applied as suppliers: one waits, the other was asked for more. */
  waitingSupplier: accountOf('user-supplier-waiting'),
  returnedSupplier: accountOf('user-supplier-returned'),
  /** Suppliers who owe something: a whole file, an answer to the payment provider, the proof of an agent's authority. */
  earlierSupplier: accountOf('user-supplier-earlier'),
  supplementingSupplier: accountOf('user-supplier-supplement'),
  agentSupplier: accountOf('user-supplier-agent'),
  /** In the principal's territory and not yet invited; has no payout card. */
  freePerformer: accountOf('user-free-performer'),
  /** Has neither signed the platform's agreement nor the payment provider's. */
  signingMerchant: accountOf('user-merchant-signing'),
  /** Both payment channels wait for the merchant's authentication. */
  channelMerchant: accountOf('user-merchant-channels'),
  /** Verified, without a role or an application: headquarters may invite her. */
  invitee: accountOf('user-invitee'),
  headquarters: accountOf('user-headquarters'),
  oneAgreement: accountOf('user-one-agreement'),
  fiveAgreements: accountOf('lan-caiyue'),
  withoutPassword: accountOf('user-without-password'),
  banned: accountOf('user-banned'),
};

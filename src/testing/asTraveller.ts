import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { ordersOf } from '#local-api/records/orders/orders.ts';
import { startLocalApi } from './localApi.ts';

/** A fresh platform with the demo traveller signed in. */
export async function asTraveller() {
  const { api, requests, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  return {
    api,
    /** What was sent to change something. */
    writes: () => requests.filter((request) => !request.startsWith('GET')),
    requests,
    /** Keeps the requests to such an address waiting until what it returns is called. */
    hold(address: RegExp) {
      const held = Promise.withResolvers<void>();
      const answer = api.fetch;
      api.fetch = async (request) => {
        if (address.test(request.url)) await held.promise;
        return answer(request);
      };
      return held.resolve;
    },
    /** The platform's own record, to look at or to change. */
    storedOrder(id: string) {
      const order = ordersOf(api.world).get(id);
      if (!order) throw new Error(`No order is called ${id}.`);
      return order;
    },
  };
}

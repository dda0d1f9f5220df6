/*
 * Serves the operating agreements of suppliers and hosts, and the steps a host can take on a
 * binding invitation. Signing and ending work alike for both roles, so their routes are made from
 * SIGNERS, while the supplier's summary also gathers profile, region and open orders. Each handler
 * requires the matching role before it touches the records.
 */
import type { Hono } from 'hono';
import { BINDING_STEPS, openInvitationsFor, takeBindingStep } from '../../records/agreements/bindingInvitations.ts';
import {
  agreementSummary,
  hasAgreementInForce,
  requestAgreementEnd,
  signOperatingAgreement,
} from '../../records/agreements/operatingAgreements.ts';
import { openOrdersOf } from '../../records/orders/fulfilment.ts';
import { requireRole } from '../../records/people/sessions.ts';
import { operatorsOf, supplierProfileView } from '../../records/published/operators.ts';
import { findRegion } from '../../records/regions.ts';
import { notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * The role is what the person must hold; the family is what the agreement records call the same
 * side, so ARTIST_HOST goes with HOST.
 */
const SIGNERS = [
  { path: '/supplier/agreement', role: 'SUPPLIER', family: 'SUPPLIER' },
  { path: '/host/agreement', role: 'ARTIST_HOST', family: 'HOST' },
] as const;

export function addOperatingAgreementRoutes(api: Hono, world: World) {
  api.get('/supplier/agreement', (c) => {
    const supplier = requireRole(c, world, 'SUPPLIER');
    const profile = supplierProfileView(world, supplier.id);
    const region = findRegion(operatorsOf(world).get(supplier.id)?.territoryCode ?? '');
    // The order of the spreads matters: a complianceStatus in the profile replaces APPROVED, while
    // the region's territoryCode is replaced by its cityCode. A supplier without a profile or
    // known region gets neither object.
    return reply(c, {
      ...agreementSummary(world, supplier, 'SUPPLIER'),
      publicBetaMode: false,
      // Who has paid is served even after the agreement has ended.
      operatingAccessOpen: hasAgreementInForce(world, supplier, 'SUPPLIER') || openOrdersOf(world, supplier).length > 0,
      profile: profile && { complianceStatus: 'APPROVED', ...profile },
      territoryProfile: region && { ...region, territoryCode: region.cityCode },
    });
  });

  for (const { path, role, family } of SIGNERS) {
    api.post(`${path}/sign`, (c) => {
      const agreement = signOperatingAgreement(world, requireRole(c, world, role), family);
      return reply(c, { agreement }, '协议已提交，等待平台审核');
    });

    api.post(`${path}/terminate-request`, async (c) => {
      const holder = requireRole(c, world, role);
      // The reason is read before the call, so a request without one leaves the agreement as it
      // was.
      requestAgreementEnd(world, holder, family, requireText(await readBody(c), 'reason', '请填写解除原因'));
      return reply(c, agreementSummary(world, holder, family));
    });
  }

  for (const step of BINDING_STEPS) {
    api.post(`/host/binding-invitations/:id/${step}`, async (c) => {
      const host = requireRole(c, world, 'ARTIST_HOST');
      // Only open invitations to this host are searched, so one that is closed is answered as not
      // found.
      const invitation = openInvitationsFor(world, host.id).find(({ id }) => id === c.req.param('id'));
      if (!invitation) throw notFound('合作邀请不存在或已失效');
      // The reason is handed on for every step without being demanded here.
      takeBindingStep(invitation, step, textOf(await readBody(c), 'reason'));
      return reply(c, { id: invitation.id, status: invitation.status });
    });
  }
}

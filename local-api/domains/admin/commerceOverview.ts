/*
 * Adds up the figures of the commerce overview from the listings, supplier agreements, after-sales
 * cases and tickets. Nothing is stored: each request counts the records anew, so the figures
 * follow a change at once.
 */
import type { Hono } from 'hono';
import { operatingAgreementsOf } from '../../records/agreements/operatingAgreements.ts';
import { listingsOf } from '../../records/listings/listings.ts';
import { disputesOf } from '../../records/orders/disputes.ts';
import { currentOrders } from '../../records/orders/orders.ts';
import { isOpenTicket, ticketsOf } from '../../records/orders/tickets.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * Typing `wanted` as `T['status']` ties it to the records being counted: where their status is a
 * union, a misspelt one fails to compile instead of counting zero.
 */
const countOf = <T extends { status: string }>(records: T[], wanted: T['status']) =>
  records.filter(({ status }) => status === wanted).length;

export function addCommerceOverviewRoutes(api: Hono, world: World) {
  api.get('/admin/commerce/overview', (c) => {
    const listings = [...listingsOf(world).values()];
    // Agreements of other families are dropped first, or their active ones would be counted as
    // suppliers'.
    const agreements = operatingAgreementsOf(world).filter(({ family }) => family === 'SUPPLIER');
    // Cases are reached through the current orders, so one whose order is not among these is not
    // counted.
    const cases = disputesOf(currentOrders(world)).map(({ afterSales }) => afterSales);
    const tickets = [...ticketsOf(world).values()];
    return reply(c, {
      pendingProducts: countOf(listings, 'PENDING_REVIEW'),
      activeProducts: countOf(listings, 'ACTIVE'),
      // Distribution and its sellers' agreements are of an earlier release; this platform has none.
      activeDistributionGrants: 0,
      activeSellerAgreements: 0,
      activeSupplierAgreements: countOf(agreements, 'ACTIVE'),
      pendingAfterSales: countOf(cases, 'PENDING_PLATFORM'),
      openCommerceTickets: tickets.filter(isOpenTicket).length,
      escalatedCommerceTickets: countOf(tickets, 'ESCALATED'),
    });
  });
}

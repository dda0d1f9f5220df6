/*
 * Turns a list of pending requirements into two actions, reading one document and signing them
 * all, with the state a sheet shows for both. A reading takes the preview that came with the
 * requirement or fetches it, and keeps it with its notice until the document is closed. Signing
 * submits the requirements through one shared write, takes the signed ids off the pending list and
 * then has that list read anew. Errors from reading, signing and the list come out as one message.
 */
import { useState } from 'react';
import { type AgreementPreview, fetchAgreementPreview, readAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { type AgreementRequirement, requirementSignPath } from '#core/agreements/agreementRequirements.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { failureMessage, refusal } from '#core/api/types.ts';
import { readPageAnew } from '#core/data/lateWrites.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import { type RelationNotice, relationNotice, signatureOf } from './signingRules.ts';
import { loadPendingRequirements, type PendingRequirements } from './usePendingRequirements.ts';

interface OpenDocument {
  agreement: AgreementPreview;
  contextNotice: RelationNotice | null;
}

const UNREADABLE = '协议正文读取失败';

async function loadDocument({ agreement, agreementCode }: AgreementRequirement): Promise<AgreementPreview> {
  const sentAlong = readAgreementPreview(agreement);
  if (sentAlong) return sentAlong;
  const reply = await fetchAgreementPreview(agreementCode);
  if (!reply.success || !reply.data.agreement) throw refusal(reply, UNREADABLE);
  return reply.data.agreement;
}

const sign = (requirement: AgreementRequirement) =>
  dataOf(apiClient.post(requirementSignPath(requirement.id), signatureOf(requirement)), () => true);

/** Reading and signing the documents that wait for a user. */
export function useAgreementSheet(userId: string, pending: PendingRequirements) {
  const [openingId, setOpeningId] = useState('');
  const [openDocument, setOpenDocument] = useState<OpenDocument | null>(null);
  const [documentError, setDocumentError] = useState('');
  const signature = useWrite(sign, {
    failure: '协议签署失败，请重试。',
    // True when a fresh list no longer holds this id, an empty list included; undefined while it
    // is still open.
    findOut: async ({ id }) => (await loadPendingRequirements(userId)).every((open) => open.id !== id) || undefined,
    subject: ({ label }) => label,
  });

  /** One after the other. Whatever comes of it, the next press signs only what is still open then. */
  async function signPendingRequirements() {
    // A reading error goes first in the returned `error`, so a leftover one would hide why a
    // signing fails.
    setDocumentError('');
    const signed: string[] = [];
    for (const requirement of pending.requirements) {
      // The first signature that isn't `done` ends the round: with three requirements and a
      // failure at the second, `signed` holds just the first id.
      if ((await signature.submit(requirement)).status !== 'done') break;
      signed.push(requirement.id);
    }
    pending.markSigned(signed);
    if (signed.length > 0) void refreshUser();
    // The page below may show what was signed, or wait for it.
    readPageAnew();
    await pending.verify();
  }

  async function readDocument(requirement: AgreementRequirement) {
    if (openingId) return;
    setOpeningId(requirement.id);
    setDocumentError('');
    try {
      const agreement = await loadDocument(requirement);
      setOpenDocument({ agreement, contextNotice: relationNotice(requirement, userId) });
    } catch (failure) {
      setDocumentError(failureMessage(failure, UNREADABLE));
    }
    // Reached after a failure too, since the catch doesn't rethrow; an id left here would make the
    // guard above drop later readings.
    setOpeningId('');
  }

  return {
    error: documentError || signature.failure?.message || pending.error,
    isSigning: signature.isPending,
    signPendingRequirements,
    openingId,
    openDocument,
    readDocument,
    closeDocument: () => setOpenDocument(null),
  };
}

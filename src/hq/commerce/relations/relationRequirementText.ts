/*
 * Turns a relation requirement into the words shown for it, with one fixed set for an ending and
 * one for a new collaboration.
 */
import type { RelationRequirement } from './relationRequirement.ts';

const ENDING = {
  title: '解除Quenlo—主理人协作关系',
  agreementName: 'A12《Quenlo—主理人协作关系解除确认书》',
  approveLabel: '审核并正式解除',
  approveQuestion: '确认正式解除这项协作关系？可填写审核备注。',
};

const ESTABLISHMENT = {
  title: '建立Quenlo—主理人协作关系',
  agreementName: 'A06《Quenlo—主理人协作关系确认书》',
  approveLabel: '审核并正式建立',
  approveQuestion: '确认正式建立这项协作关系？可填写审核备注。',
};

/**
 * Empty names get a placeholder. The reason is null for a new collaboration, even if the record
 * carries one.
 */
export const relationRequirementText = ({ isEnding, quenloName, principalName, reason }: RelationRequirement) => ({
  ...(isEnding ? ENDING : ESTABLISHMENT),
  quenloName: quenloName || '未显示姓名的Quenlo',
  principalName: principalName || '未显示姓名的主理人',
  reason: isEnding ? reason || '未填写解除原因' : null,
});

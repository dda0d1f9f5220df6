/** What a principal tells of their work: in the application, and in the profile that headquarters keeps. */
export const PRINCIPAL_TEXTS = [
  'contentExperience',
  'artistCollaborationDescription',
  'contentPlanningCapability',
  'localCoordinationCapability',
  'cooperationBoundary',
] as const;

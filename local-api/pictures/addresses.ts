/** Where the platform keeps its pictures and films. */
export const avatarOf = (creatorId: string) => `/api/uploads/avatars/${creatorId}.svg`;
export const backgroundOf = (creatorId: string) => `/api/uploads/backgrounds/${creatorId}.svg`;
export const coverOf = (filmId: string) => `/api/uploads/covers/${filmId}.svg`;
export const pageOf = (storyId: string, page: number) => `/api/uploads/pages/${storyId}/${page}.svg`;
export const filmOf = (filmId: string) => `/api/uploads/films/${filmId}.webm`;

/** By its address alone. */
export const isFilm = (url: string) =>
  /^data:/i.test(url) ? /^data:video\//i.test(url) : /\/api\/uploads\/videos\/|\.(mp4|mov|webm)($|[?#])/i.test(url);

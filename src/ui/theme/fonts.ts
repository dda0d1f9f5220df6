/**
 * "Brisel Sans" and "Brisel Serif" arrive after the page has loaded: their rules are long, and text shows in the
 * system's fonts meanwhile. Brand names and prices have "Brisel Brand" before, from the page
 * itself.
 */
export function loadFonts(): void {
  const load = () => void import('virtual:brisel-fonts.css').catch(() => undefined);
  if (document.readyState === 'complete') load();
  else window.addEventListener('load', load, { once: true });
}

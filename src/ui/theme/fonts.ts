/** Nothing has arrived for so long: the screen has its words and its first pictures. */
const CALM_MS = 500;
const LONGEST_WAIT_MS = 5000;

/**
 * "Brisel Sans" and "Brisel Serif" leave the network to the page and to what its screen reads: their rules are long, and
 * text shows in the system's fonts meanwhile. The characters of the opening are there before, through the page itself.
 */
export function loadFonts(): void {
  if (document.readyState === 'complete') loadWhenCalm();
  else window.addEventListener('load', loadWhenCalm, { once: true });
}

function loadWhenCalm(): void {
  const longestWait = setTimeout(load, LONGEST_WAIT_MS);
  let calm = setTimeout(load, CALM_MS);
  const arrivals = new PerformanceObserver(() => {
    clearTimeout(calm);
    calm = setTimeout(load, CALM_MS);
  });
  arrivals.observe({ type: 'resource' });

  function load() {
    arrivals.disconnect();
    clearTimeout(calm);
    clearTimeout(longestWait);
    import('virtual:brisel-fonts.css').catch(() => undefined);
  }
}

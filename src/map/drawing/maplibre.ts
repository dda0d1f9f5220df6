/** The renderer, for `import()` alone. Every other module takes only types from the package. */
import { prewarm, setWorkerUrl } from 'maplibre-gl';
import 'maplibre-gl/dist/maplibre-gl.css';
import workerUrl from 'maplibre-gl/dist/maplibre-gl-worker.mjs?url';

export { AttributionControl, MapLibreMap, Marker } from 'maplibre-gl';

// The renderer looks for its worker beside its own file, where a bundle has none; no shape would ever show.
setWorkerUrl(workerUrl);
// Starts the worker before the map opens, and keeps it between two visits.
prewarm();

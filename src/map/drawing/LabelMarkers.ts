import type { MapLibreMap, Marker } from 'maplibre-gl';
import { placeLabels } from './placeLabels.ts';
import type { MapLabel } from './regionLabels.ts';

const keyOf = ({ kind, text, cityCode }: MapLabel) => `${kind} ${cityCode ?? text}`;

function createMapLabel({ kind, text, cityCode }: MapLabel): HTMLElement {
  const element = document.createElement(cityCode ? 'button' : 'span');
  element.className = `m31-map-label is-${kind}`;
  element.textContent = text;
  if (cityCode) element.dataset.cityCode = cityCode;
  return element;
}

/** Larger text on the page makes the labels larger too, up to where too few of them would find room. */
const textScale = () => Math.min(1.5, Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16 || 1);

/** The labels on the map. One that stays from one camera stop to the next keeps its element, and so the focus. */
export class LabelMarkers {
  readonly #map: MapLibreMap;
  readonly #Marker: typeof Marker;
  readonly #onTap: (label: MapLabel) => void;
  #markers = new Map<string, Marker>();

  constructor(map: MapLibreMap, markerClass: typeof Marker, onTap: (label: MapLabel) => void) {
    this.#map = map;
    this.#Marker = markerClass;
    this.#onTap = onTap;
  }

  show(labels: readonly MapLabel[]): void {
    const shown = new Map<string, Marker>();
    const scale = textScale();
    const sized = labels.map((label) => ({ ...label, size: label.size * scale }));
    const placed = placeLabels(sized, (anchor) => this.#map.project(anchor));
    for (const { label, offset, leader, isCrowdedOut, reach } of placed) {
      const marker = this.#markers.get(keyOf(label)) ?? this.#add(label);
      const element = marker.setOffset(offset).getElement();
      element.classList.toggle('is-crowded-out', isCrowdedOut);
      element.style.fontSize = `${label.size}px`;
      element.style.setProperty('--reach', `${reach}px`);
      element.classList.toggle('has-leader', leader !== null);
      if (leader) {
        element.style.setProperty('--leader', `rotate(${leader.angle}rad) translateX(${leader.start}px)`);
        element.style.setProperty('--leader-length', `${leader.end - leader.start}px`);
      }
      shown.set(keyOf(label), marker);
    }
    for (const [key, marker] of this.#markers) {
      if (shown.has(key)) continue;
      // Whoever zooms by keyboard from a label must be able to go on when it is gone.
      if (marker.getElement() === document.activeElement) this.#map.getCanvas().focus();
      marker.remove();
    }
    this.#markers = shown;
  }

  #add(label: MapLabel): Marker {
    const element = createMapLabel(label);
    element.addEventListener('click', (event) => {
      event.stopPropagation();
      this.#onTap(label);
    });
    element.addEventListener('focus', () => {
      if (!this.#map.getBounds().contains(label.anchor)) this.#map.panTo(label.anchor);
    });
    return new this.#Marker({ element, subpixelPositioning: true }).setLngLat(label.anchor).addTo(this.#map);
  }
}

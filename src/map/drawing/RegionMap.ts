import type { MapLibreMap, PointLike } from 'maplibre-gl';
import type { MapTileConfig } from '#core/runtimeConfig.ts';
import { textOf } from '#core/serverValues.ts';
import type { ProvinceCityAtlas } from '#data/regions/types.ts';
import { CITY_LEVEL_ZOOM, MAP_OPTIONS } from '#map/mapConstants.ts';
import { type Region, regionOf } from '#map/page/regionFeed.ts';
import type { MapRuntime } from '#map/preloadMap.ts';
import { type LitCity, type LitCityAnswer, NOTHING_LIT } from '#map/regions/litCities.ts';
import { terrainTileUrls } from '#map/tileConfig.ts';
import { LabelMarkers } from './LabelMarkers.ts';
import { addShapeLayers, setShapes } from './mapLayers.ts';
import { type MapLabel, regionLabels } from './regionLabels.ts';
import { ShapeFeedback } from './ShapeFeedback.ts';
import { addTerrain } from './terrain.ts';

interface RegionMapOptions extends MapRuntime {
  container: HTMLElement;
  tileConfig: MapTileConfig;
  /** The shapes are drawn and answer taps. */
  onReady: () => void;
  /** A lit place was tapped. */
  onOpen: (region: Region) => void;
}

/** The map of one visit: it draws the regions, follows the camera from level to level and tells what is tapped. */
export class RegionMap {
  readonly #options: RegionMapOptions;
  readonly #map: MapLibreMap;
  readonly #labels: LabelMarkers;
  readonly #feedback: ShapeFeedback;
  #isLoaded = false;
  #hasLand = false;
  #litCities = new Map<string, LitCity>();
  #overview = NOTHING_LIT.overviewCollection;
  /** The province under the centre at the city level, else empty. Its atlas may still be on its way. */
  #provinceKey = '';
  #atlas: ProvinceCityAtlas | null = null;

  /** Throws on a device without WebGL. */
  constructor(options: RegionMapOptions) {
    const { container, renderer, tileConfig } = options;
    const map = new renderer.MapLibreMap({ ...MAP_OPTIONS, container });
    map.touchZoomRotate.disableRotation();
    map.keyboard.disableRotation();
    const customAttribution = tileConfig.attribution || undefined;
    map.addControl(new renderer.AttributionControl({ compact: true, customAttribution }), 'bottom-right');
    map.once('style.load', () => this.#draw());

    this.#options = options;
    this.#map = map;
    this.#labels = new LabelMarkers(map, renderer.Marker, (label) => this.#tapLabel(label));
    this.#feedback = new ShapeFeedback(map);
  }

  applyLitCities({ cities, overviewCollection }: LitCityAnswer): void {
    this.#litCities = new Map(cities.map((city) => [city.cityCode, city]));
    this.#overview = overviewCollection;
    if (!this.#isLoaded) return;
    this.#refreshLitSources();
    this.#renderRegionLabels();
  }

  remove(): void {
    this.#provinceKey = '';
    this.#feedback.stop();
    this.#labels.show([]);
    this.#map.remove();
  }

  #draw(): void {
    const map = this.#map;
    const { atlasModule, tileConfig, onReady } = this.#options;
    addTerrain(map, terrainTileUrls(tileConfig));
    addShapeLayers(map, atlasModule.ASIA_MAP_GEO_ATLAS, atlasModule.CHINA_PROVINCE_GEO_ATLAS, this.#overview);
    this.#isLoaded = true;

    map.on('click', ({ point }) => this.#tapShape(point));
    map.on('mousemove', ({ point }) => {
      map.getCanvas().style.cursor = !map.isMoving() && this.#litCities.has(this.#cityCodeAt(point)) ? 'pointer' : '';
    });
    map.on('moveend', () => {
      void this.#syncProvinceAtlas();
      this.#renderRegionLabels();
    });
    // After a fast move the province under the centre is drawn only some frames after the camera has stopped.
    map.on('idle', () => void this.#syncProvinceAtlas());
    // "idle" would also wait for the imagery, which may never come.
    const shapes = map.on('render', () => {
      if (!map.isSourceLoaded('china-provinces') || !map.isSourceLoaded('asia-countries')) return;
      shapes.unsubscribe();
      this.#hasLand = true;
      this.#renderRegionLabels();
      onReady();
    });
  }

  // What is drawn

  get #isAtCityLevel(): boolean {
    return this.#map.getZoom() >= CITY_LEVEL_ZOOM;
  }

  get #cityShapes() {
    return this.#atlas?.citiesGeo.features ?? [];
  }

  #refreshLitSources(): void {
    const litShapes = this.#cityShapes.filter(({ properties }) => this.#litCities.has(properties.cityCode));
    setShapes(this.#map, 'lit-cities', litShapes);
    setShapes(this.#map, 'lit-city-overview', this.#overview.features);
  }

  #renderRegionLabels(): void {
    // Names without their land would float over an empty field.
    if (!this.#hasLand) return;
    const { ASIA_MAP_GEO_ATLAS, CHINA_PROVINCE_GEO_ATLAS } = this.#options.atlasModule;
    const labels = regionLabels({
      zoom: this.#map.getZoom(),
      countries: ASIA_MAP_GEO_ATLAS.labels,
      provinces: CHINA_PROVINCE_GEO_ATLAS.labels,
      cities: this.#atlas?.labels ?? [],
      litCities: this.#litCities,
      overviewCollection: this.#overview,
    });
    this.#labels.show(labels);
  }

  async #syncProvinceAtlas(): Promise<void> {
    const key = this.#isAtCityLevel ? this.#provinceKeyAt(this.#map.project(this.#map.getCenter())) : '';
    if (key === this.#provinceKey) return;
    this.#provinceKey = key;
    if (!key) return this.#showAtlas(null);

    const atlas = await this.#options.atlasModule.loadProvinceCityAtlas(key).catch(() => null);
    // Without its atlas the screen stays as it is, until the centre has left the province and comes back.
    if (atlas && key === this.#provinceKey) this.#showAtlas(atlas);
  }

  #showAtlas(atlas: ProvinceCityAtlas | null): void {
    this.#atlas = atlas;
    setShapes(this.#map, 'city-boundaries', this.#cityShapes);
    this.#refreshLitSources();
    this.#renderRegionLabels();
  }

  // What is tapped. The renderer's own features are cut at the edges of its tiles, so only their codes are used.

  #codeAt(point: PointLike, layer: string, property: string): string {
    // A phone may take the graphics context away; the layers are gone until the renderer has restored it.
    if (!this.#map.getLayer(layer)) return '';
    return textOf(this.#map.queryRenderedFeatures(point, { layers: [layer] })[0]?.properties[property]);
  }

  #provinceKeyAt(point: PointLike): string {
    return this.#codeAt(point, 'province-hit', 'provinceCode');
  }

  /** By the zoom, since a layer that is hidden from 4.7 on still answers up to 5. */
  #cityCodeAt(point: PointLike): string {
    return this.#codeAt(point, this.#isAtCityLevel ? 'city-hit-fill' : 'lit-city-overview-fill', 'cityCode');
  }

  #cityShape(cityCode: string | undefined) {
    return [...this.#overview.features, ...this.#cityShapes].find(({ properties }) => properties.cityCode === cityCode);
  }

  #tapShape(point: PointLike): void {
    const provinceKey = this.#provinceKeyAt(point);
    const provinces = this.#options.atlasModule.CHINA_PROVINCE_GEO_ATLAS.provinces.features;
    const province = provinces.find(({ properties }) => properties.provinceCode === provinceKey);
    const cityCode = this.#cityCodeAt(point);
    const city = this.#litCities.get(cityCode);
    if (!city) {
      this.#feedback.flashUnlitShape(this.#cityShape(cityCode) ?? province);
      return;
    }
    if (this.#isAtCityLevel) this.#feedback.flashUnlitShape(province);
    this.#openRegion(regionOf(city));
  }

  #tapLabel({ region, cityCode }: MapLabel): void {
    if (region) this.#openRegion(region);
    else this.#feedback.flashUnlitShape(this.#cityShape(cityCode));
  }

  #openRegion(region: Region): void {
    this.#feedback.selectCity(this.#cityShape(region.cityCode));
    this.#options.onOpen(region);
  }
}

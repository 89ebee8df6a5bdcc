// Spine figures are put together from parts. This file finds the parts in the picture that holds them all.

export interface AtlasRegion {
  name: string;
  rotate: boolean;
  x: number;
  y: number;
  width: number;
  height: number;
  /** The size before the transparent edges were trimmed. */
  origWidth: number;
  origHeight: number;
  offsetX: number;
  offsetY: number;
}

export interface SpineAtlas {
  imageName: string;
  width: number;
  height: number;
  regions: Record<string, AtlasRegion>;
}

const DEFAULT_PAGE_SIZE = 1024;

/** Parses two integers. A missing or invalid one becomes 0. */
function pairOf(text = ''): [number, number] {
  const [first, second] = text.split(',').map((piece) => Number.parseInt(piece.trim(), 10) || 0);
  return [first ?? 0, second ?? 0];
}

function regionOf(name: string, properties: Map<string, string>): AtlasRegion {
  const [x, y] = pairOf(properties.get('xy'));
  const [width, height] = pairOf(properties.get('size'));
  const [origWidth, origHeight] = pairOf(properties.get('orig'));
  const [offsetX, offsetY] = pairOf(properties.get('offset'));
  return {
    name,
    rotate: properties.get('rotate') === 'true',
    x,
    y,
    width,
    height,
    origWidth: origWidth || width,
    origHeight: origHeight || height,
    offsetX,
    offsetY,
  };
}

/** Parses an atlas with one page. A region is a line without a colon, followed by its properties. */
export function parseSpineAtlas(text: string): SpineAtlas {
  const lines = text.split(/\r?\n/).map((line) => line.trim());
  const imageAt = lines.findIndex((line) => /\.(png|webp|jpg)$/.test(line));
  const atlas: SpineAtlas = {
    imageName: lines[imageAt] ?? '',
    width: DEFAULT_PAGE_SIZE,
    height: DEFAULT_PAGE_SIZE,
    regions: Object.create(null),
  };
  if (imageAt < 0) return atlas;

  let properties: Map<string, string> | undefined;
  const entries: [string, Map<string, string>][] = [];
  for (const line of lines.slice(imageAt + 1)) {
    if (!line.includes(':')) {
      properties = line ? new Map() : undefined;
      if (properties) entries.push([line, properties]);
    } else if (properties) {
      const [key = '', value = ''] = line.split(':').map((piece) => piece.trim());
      properties.set(key, value);
    } else if (line.startsWith('size:')) {
      // Before the first region, the size is that of the whole picture.
      const [width, height] = pairOf(line.slice('size:'.length));
      atlas.width = width || DEFAULT_PAGE_SIZE;
      atlas.height = height || DEFAULT_PAGE_SIZE;
    }
  }
  for (const [name, itsProperties] of entries) atlas.regions[name] = regionOf(name, itsProperties);
  return atlas;
}

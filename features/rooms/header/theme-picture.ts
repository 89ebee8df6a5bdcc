// Decides which picture of a room's theme to show. Responses may arrive out of order, so an older version of
// the theme never replaces a newer one.

export interface PictureSource {
  backgroundUrl?: string | null;
  /** The still picture of a video. Preferred over `backgroundUrl`. */
  posterUrl?: string | null;
  themeVersion?: number;
}

export interface ThemePicture {
  address: string | null;
  /** The highest theme version that was accepted. */
  version: number;
  /** True if it replaces another picture. */
  fadesIn: boolean;
  /** The same picture under its previous address. It stays until this one has loaded, to avoid a flicker. */
  before?: ThemePicture;
}

const isLocal = (address: string) => /^(data|file):/.test(address);

function addressOf({ backgroundUrl, posterUrl, themeVersion }: PictureSource): string | null {
  const address = posterUrl || backgroundUrl || null;
  if (!address || !themeVersion || isLocal(address)) return address;
  return `${address}${address.includes('?') ? '&' : '?'}v=${themeVersion}`;
}

export const firstPicture = (source: PictureSource): ThemePicture => ({
  address: addressOf(source),
  version: source.themeVersion ?? 0,
  fadesIn: false,
});

const withoutVersion = (address: string | null) => address?.replace(/[?&]v=\d+$/, '');

/** The picture to show from now on; the same object when nothing changes. */
export function nextPicture(held: ThemePicture, source: PictureSource): ThemePicture {
  const { backgroundUrl, posterUrl, themeVersion: version = held.version } = source;
  if ((backgroundUrl === undefined && posterUrl === undefined) || version < held.version) return held;
  const address = addressOf(source);
  if (address !== held.address) {
    const isSame = withoutVersion(address) === withoutVersion(held.address);
    return { address, version, fadesIn: true, before: isSame ? { ...held, before: undefined } : undefined };
  }
  return version === held.version ? held : { ...held, version };
}

// Which picture a room's theme shows. Answers of the server arrive out of order, so an older theme must not return.

export interface PictureSource {
  backgroundUrl?: string | null;
  /** The still picture of a video; preferred. */
  posterUrl?: string | null;
  themeVersion?: number;
}

export interface ThemePicture {
  address: string | null;
  /** The highest theme version that was accepted. */
  version: number;
  /** It took the place of another one, and so fades in. */
  isNext: boolean;
  /** The same picture under an older address: it stays until this one has come, lest the room flickers. */
  before?: ThemePicture;
}

const hasOwnBytes = (address: string) => /^(data|file):/.test(address);

function addressOf({ backgroundUrl, posterUrl, themeVersion }: PictureSource): string | null {
  const address = posterUrl || backgroundUrl || null;
  if (!address || !themeVersion || hasOwnBytes(address)) return address;
  return `${address}${address.includes('?') ? '&' : '?'}v=${themeVersion}`;
}

export const firstPicture = (source: PictureSource): ThemePicture => ({
  address: addressOf(source),
  version: source.themeVersion ?? 0,
  isNext: false,
});

const withoutVersion = (address: string | null) => address?.replace(/[?&]v=\d+$/, '');

/** The picture to show from now on; the same object when nothing changes. */
export function nextPicture(held: ThemePicture, source: PictureSource): ThemePicture {
  const { backgroundUrl, posterUrl, themeVersion: version = held.version } = source;
  if ((backgroundUrl === undefined && posterUrl === undefined) || version < held.version) return held;
  const address = addressOf(source);
  if (address !== held.address) {
    const isSame = withoutVersion(address) === withoutVersion(held.address);
    return { address, version, isNext: true, before: isSame ? { ...held, before: undefined } : undefined };
  }
  return version === held.version ? held : { ...held, version };
}

// Animates a Spine figure by exchanging its parts, the "attachments". Each slot shows one at a time.

interface AttachmentKey {
  /** In seconds. 0 if left out. */
  time?: number;
  /** The attachment shown from then on. Without a name, the slot is hidden. */
  name?: string | null;
}

interface SpineAnimation {
  slots?: Record<string, { attachment?: AttachmentKey[] }>;
}

export interface SpineSkeleton {
  skeleton?: { width?: number; height?: number };
  slots?: { attachment?: string | null }[];
  animations?: Record<string, SpineAnimation>;
}

const SHORTEST_SECONDS = 0.5;

const timelinesOf = (animation: SpineAnimation | undefined) =>
  Object.values(animation?.slots ?? {}).map(({ attachment }) => attachment ?? []);

/** The animation with that name, or the first one. */
export const animationOf = ({ animations = {} }: SpineSkeleton, name?: string): SpineAnimation | undefined =>
  (name && Object.hasOwn(animations, name) ? animations[name] : undefined) ?? Object.values(animations)[0];

/** The animation's length in seconds: it ends with the last change of an attachment. */
export const durationOf = (animation: SpineAnimation | undefined): number =>
  Math.max(SHORTEST_SECONDS, ...timelinesOf(animation).flatMap((keys) => keys.map(({ time }) => time ?? 0)));

/** The names of the attachments shown at that moment, from back to front. */
export function attachmentsAt(
  skeleton: SpineSkeleton,
  animation: SpineAnimation | undefined,
  seconds: number,
): string[] {
  const timelines = timelinesOf(animation);
  const names =
    timelines.length === 0
      ? (skeleton.slots ?? []).map(({ attachment }) => attachment)
      : timelines.map((keys) => {
          const next = keys.findIndex(({ time }) => (time ?? 0) > seconds);
          // Before its first key, a slot already shows that key's attachment.
          const current = next < 0 ? keys.length - 1 : Math.max(0, next - 1);
          return keys[current]?.name;
        });
  return names.filter((name) => typeof name === 'string' && name !== '') as string[];
}

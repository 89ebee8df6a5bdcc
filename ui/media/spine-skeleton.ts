// A Spine figure moves by exchanging what hangs in its slots.

interface AttachmentKey {
  /** Seconds; 0 when absent. */
  time?: number;
  /** Shown from then on; none hides the slot. */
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

/** The animation of that name, else the first. */
export const animationOf = ({ animations = {} }: SpineSkeleton, name?: string): SpineAnimation | undefined =>
  (name && Object.hasOwn(animations, name) ? animations[name] : undefined) ?? Object.values(animations)[0];

/** In seconds, up to the last exchange. */
export const durationOf = (animation: SpineAnimation | undefined): number =>
  Math.max(SHORTEST_SECONDS, ...timelinesOf(animation).flatMap((keys) => keys.map(({ time }) => time ?? 0)));

/** The names of what is drawn at a time, from back to front. */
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
          // What hangs there first also hangs there before its own time.
          const current = next < 0 ? keys.length - 1 : Math.max(0, next - 1);
          return keys[current]?.name;
        });
  return names.filter((name) => typeof name === 'string' && name !== '') as string[];
}

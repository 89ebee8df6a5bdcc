// Who belongs to the platform's staff, and the frame that shows it.
import { holds, spend } from './inventory';
import type { Person } from './records';
import { changeLooks, dressIn } from './wardrobe';
import type { World } from './world';

const FRAME = 'official_frame';

/** Officials have their frame as long as they are any. Who becomes one wears it. */
export function setOfficial(
  world: World,
  person: Person,
  changes: Partial<Pick<Person, 'officialTier' | 'isGlobalModerator'>>,
): void {
  const { officialTier, isGlobalModerator, avatarFrame } = { ...person, ...changes };
  const isOfficial = officialTier !== null || isGlobalModerator;
  const own = holds(world, person.id, FRAME);
  if (isOfficial && !own) dressIn(world, person, 'frame', FRAME, 'role');
  if (!isOfficial && own) spend(world, person.id, own.id);
  const isOver = !isOfficial && avatarFrame === FRAME;
  changeLooks(world, person, { ...changes, ...(isOver && { avatarFrame: null }) });
}

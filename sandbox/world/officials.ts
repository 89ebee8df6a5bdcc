// Appoints and dismisses the platform's officials, with the frame that shows their role.
import { holds, spend } from './inventory';
import type { Person } from './records';
import { changeLooks, dressIn } from './wardrobe';
import type { World } from './world';

const FRAME = 'official_frame';

/** Officials keep their frame as long as they have a role. New ones wear it at once. */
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
  const losesFrame = !isOfficial && avatarFrame === FRAME;
  changeLooks(world, person, { ...changes, ...(losesFrame && { avatarFrame: null }) });
}

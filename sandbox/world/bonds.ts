// Couples: two people with a ring and a level.
import type { CpLink } from '@/shared/wire/room-administration';
import { findPerson } from './people';
import { type World, worldState } from './world';

/** Without a ring of its own a couple is joined by hearts. */
const COUPLES: [one: string, other: string, level: number][] = [
  ['ananya_b', 'arjun.reddy', 4],
  ['gurleen', 'harpreet', 3],
  ['layla', 'omar', 5],
  ['parth', 'mitali', 2],
  ['zoya', 'yusuf', 3],
  ['swati', 'sameer', 2],
  ['simran', 'akash_g', 5],
  ['hina', 'bilal', 4],
  ['sarita', 'bishal', 1],
  ['dilini', 'nuwan', 3],
  ['radhika', 'karthik_r', 2],
  ['tanvi', 'naveen', 4],
  ['pooja_v', 'aditya', 5],
  ['lalita', 'manoj.y', 1],
  ['noura', 'faisal', 3],
];

export const bonds = worldState((world) =>
  COUPLES.flatMap(([one, other, level]): CpLink[] => {
    const [a, b] = [one, other].map((name) => findPerson(world, (person) => person.username === name));
    return a && b ? [{ userIdA: a.id, userIdB: b.id, level, ringAssetId: null, ringAnimationId: null }] : [];
  }),
);

export const partnerOf = (world: World, userId: string): string | null => {
  const bond = bonds(world).find(({ userIdA, userIdB }) => userIdA === userId || userIdB === userId);
  if (!bond) return null;
  return bond.userIdA === userId ? bond.userIdB : bond.userIdA;
};

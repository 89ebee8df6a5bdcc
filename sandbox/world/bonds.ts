// Couples: two people with a ring and a level.
import type { CpLink } from '@/shared/wire/room-administration';
import { findPerson } from './people';
import { type World, worldState } from './world';

const COUPLES: [one: string, other: string, level: number, ring: string][] = [
  ['ananya_b', 'arjun.reddy', 4, 'cp_couple/rings/ring_rose'],
  ['gurleen', 'harpreet', 3, 'cp_couple/rings/ring_gold'],
  ['layla', 'omar', 5, 'cp_couple/rings/ring_diamond'],
  ['parth', 'mitali', 2, 'cp_couple/rings/ring_rose'],
  ['zoya', 'yusuf', 3, 'cp_couple/rings/ring_gold'],
  ['swati', 'sameer', 2, 'cp_couple/rings/ring_rose'],
  ['simran', 'akash_g', 5, 'cp_couple/rings/ring_diamond'],
  ['hina', 'bilal', 4, 'cp_couple/rings/ring_gold'],
  ['sarita', 'bishal', 1, 'cp_couple/rings/ring_rose'],
  ['dilini', 'nuwan', 3, 'cp_couple/rings/ring_gold'],
  ['radhika', 'karthik_r', 2, 'cp_couple/rings/ring_rose'],
  ['tanvi', 'naveen', 4, 'cp_couple/rings/ring_rose'],
  ['pooja_v', 'aditya', 5, 'cp_couple/rings/ring_diamond'],
  ['lalita', 'manoj.y', 1, 'cp_couple/rings/ring_gold'],
  ['noura', 'faisal', 3, 'cp_couple/rings/ring_diamond'],
];

export const bonds = worldState((world) =>
  COUPLES.flatMap(([one, other, level, ringAssetId]): CpLink[] => {
    const [a, b] = [one, other].map((name) => findPerson(world, (person) => person.username === name));
    return a && b ? [{ userIdA: a.id, userIdB: b.id, level, ringAssetId, ringAnimationId: null }] : [];
  }),
);

export const partnerOf = (world: World, userId: string): string | null => {
  const bond = bonds(world).find(({ userIdA, userIdB }) => userIdA === userId || userIdB === userId);
  if (!bond) return null;
  return bond.userIdA === userId ? bond.userIdB : bond.userIdA;
};

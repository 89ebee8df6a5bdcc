/*
 * Supplies made-up people for the gallery, computed from an index.
 */
import { env } from '@/config/env';

const NAMES = [
  'Asha Verma',
  'रवि शर्मा',
  'Meera',
  'Kabir Khan',
  'فاطمة الزهراء',
  'A very long name that nobody can read to its end',
  'অনন্যা সেন',
  '🌸 Blossom 🌸',
];

export interface Person {
  id: string;
  name: string;
  photo: string;
}

/**
 * Expects a whole number from 0 up; a negative one would miss the names. Names repeat after 8 and
 * photos after 64, so 64 gives id u_64, the first name and a01.webp again.
 */
export const personAt = (i: number): Person => ({
  id: `u_${i}`,
  name: NAMES[i % NAMES.length]!,
  photo: `${env.cdnBaseUrl}/avatars/a${String((i % 64) + 1).padStart(2, '0')}.webp`,
});

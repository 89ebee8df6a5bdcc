import { t } from '@/lib/i18n/i18n';
import { daysLeft } from './api';
import { getEventAccent, getEventArt, getEventThemeArt } from './art';
import { textsOfBoard } from './event/board-texts';

const bannerUrl = 'https://cdn.example/banner.webp';

it.each([
  ['2026-01-02T09:00:00Z', 1],
  ['2026-01-03T10:00:00Z', 2],
  ['2026-01-01T09:00:00Z', 0],
  [undefined, undefined],
  ['soon', undefined],
])("counts the days until %s by the server's clock", (endsAt, days) =>
  expect(daysLeft({ endsAt, serverNow: '2026-01-01T10:00:00Z' })).toBe(days),
);

it("prefers our own images to the server's, except for Halloween", () => {
  const ofServer = { uri: bannerUrl };
  const banner = (slug: string) => getEventArt({ slug, bannerUrl });
  expect(banner('top-gifter-week-12')).toBe(getEventArt({ slug: 'top-gifter' }));
  expect(banner('diwali')).toBe(getEventArt({ slug: 'diwali' }));
  expect([banner('halloween'), banner('top-gifters')]).toEqual([ofServer, ofServer]);
  // We have no card for Diwali.
  expect(getEventArt({ slug: 'diwali', bannerUrl }, 'card')).toEqual(ofServer);
  expect(getEventArt({ slug: 'unknown' })).toBeUndefined();
  expect(getEventArt({ slug: null })).toBeUndefined();
});

it('finds the preview of a theme by a part of its key', () => {
  expect(getEventThemeArt('room_CP_Sakura_v2')).toBe(getEventThemeArt('cp_sakura'));
});

it('uses the key of an unknown ranking as its title', () => {
  expect(t(textsOfBoard('night_owls').title)).toBe('night_owls');
});

it('gives the same text the same colours on every phone', () => {
  const fourth = ['#1A1A2E', '#16213E', 'rgba(22,33,62,0.2)'];
  expect(getEventAccent({ title: 'abc' })).toEqual(fourth);
  // A sum that wraps to 32 bits would give other colours.
  expect(getEventAccent({ title: 'Top Gifter Week 12', accent: { from: '#fff' } })).toEqual(fourth);
});

it("uses the server's colours if it sends both", () => {
  expect(getEventAccent({ accent: { from: '#111', to: '#222' } })).toEqual([
    '#111',
    '#222',
    'rgba(255,255,255,0.15)',
  ]);
});

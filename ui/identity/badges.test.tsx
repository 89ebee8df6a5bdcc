/*
 * Renders badges, chips and titles with unusual input and checks what appears. One table pairs
 * levels past the artwork, fractions and unknown roles with the text they must show; a second
 * lists input that must draw nothing. The other tests cover a screen reader label, one fixed size
 * and the arithmetic of the plate.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { getBadgePlateDimensions, measureBadgeText } from './badge-plate';
import { CustomTitle } from './custom-title';
import { FamilyTierBadge } from './family-tier-badge';
import { CountryChip, GenderBadge } from './identity-chips';
import { OfficialBadge } from './official-badge';
import { PrestigeBadgeView } from './prestige-badge-view';
import { TierBadge } from './tier-badge';

// The mocked picture draws nothing, so a text or label that a test finds comes from the badge
// around it.
jest.mock('../media/asset-image', () => ({ AssetImage: () => null }));

test.each<[string, () => ReactElement, string]>([
  ['a VIP level beyond the artwork', () => <TierBadge kind="vip" tier={7} />, 'VIP 7'],
  ['an SVIP level beyond the artwork', () => <TierBadge kind="svip" tier={12} />, 'SVIP 12'],
  ['half a level', () => <TierBadge kind="vip" tier={2.5} />, 'VIP 2.5'],
  ['a long family tag', () => <FamilyTierBadge tag="  lions of delhi " tier="GOLD" />, 'LION'],
  ['an unknown role', () => <OfficialBadge tier="intern" />, 'Official Manager'],
  ['a role under its other name', () => <OfficialBadge tier="supervisor" />, 'Official Super Admin'],
  ['a newborn', () => <GenderBadge age={0} />, '0'],
  ['a hidden country', () => <CountryChip country="IN" hidden />, 'UNKNOWN'],
  [
    'a harmless title with a reserved word',
    () => <CustomTitle customTitle={{ text: 'Unofficial King' }} />,
    'Unofficial King',
  ],
])('shows the right text for %s', async (_case, draw, text) => {
  // A string must match the whole text, so "LION" is not found if the tag keeps its fifth letter.
  await render(draw());
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each<[string, () => ReactElement]>([
  ['level 0', () => <TierBadge kind="vip" tier={0} />],
  ['a level that is text', () => <TierBadge kind="vip" tier={'3' as never} />],
  ['a family without a tag', () => <FamilyTierBadge tag="  " tier="gold" />],
  ['no role', () => <OfficialBadge tier={null} />],
  ['a title without text', () => <CustomTitle customTitle={{ color1: '#10B981' }} />],
  [
    'a title that reads like a badge of the staff',
    () => <CustomTitle customTitle={{ text: 'Оf\ufe0fficiaI CS' }} />,
  ],
  ['a badge of another kind', () => <PrestigeBadgeView badgeKey="badges/lucky_star" />],
  ['an unknown country', () => <CountryChip country="" />],
])('renders nothing for %s', async (_case, draw) => {
  await render(draw());
  // An empty wrapper view would fail here too, because only a tree without elements gives null.
  expect(screen.toJSON()).toBeNull();
});

test('labels the picture of a level for screen readers', async () => {
  await render(<TierBadge kind="svip" tier={11} />);
  expect(screen.getByLabelText('SVIP 11')).toBeOnTheScreen();
});

test('recognises the founder badge by its path', async () => {
  await render(<PrestigeBadgeView badgeKey="badges/special/founder_badge" />);
  // "FOUNDER" measures 165 by 40, and a height of 24 scales that by 0.6: 165 × 0.6 = 99.
  expect(screen.getByTestId('prestige-badge-founder')).toHaveStyle({ width: 99, height: 24 });
});

test('widens the plate for a longer title, but first shrinks the font of a very long one', () => {
  // The letters of "LOYAL" add up to 3.28, so 3.28 × 25 + 4 × 0.5 = 84; icon, gap and padding add
  // 40.
  expect(getBadgePlateDimensions('LOYAL')).toMatchObject({ textWidth: 84, plateW: 124, fontSize: 25 });
  expect(measureBadgeText('old guard')).toEqual({ textWidth: 152, fontSize: 25 });
  // Nine Ms measure 193 at size 25, and 25 × 160 / 193 rounds to 21. Forty would come to 5, which
  // the minimum raises to 14.
  expect(measureBadgeText('M'.repeat(9)).fontSize).toBe(21);
  expect(measureBadgeText('M'.repeat(40)).fontSize).toBe(14);
});

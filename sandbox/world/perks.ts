// The privileges of a person's two ranks, VIP and SVIP.
import { hasPerk, type Ladder, perkValuesOf, RANK_PERKS, tiersOf } from '@/shared/rank-perks';
import { titleEffectsUpTo } from '@/shared/title-effects';
import type { ResolvedPerks } from '@/shared/wire/vip';
import { refuse } from '../http/refusal';
import type { Person } from './records';

type Effect = NonNullable<ResolvedPerks['perks']>['customTitleEffect'];
/** The weakest first. */
const EFFECTS: Effect[] = ['none', 'shimmer', 'glow', 'glow/pulse'];

/** The person's privileges now: the better of what both ranks give. */
export function perksOf(person: Person): ResolvedPerks {
  const has = (perk: Ladder<unknown>) => hasPerk(perk, person);
  const titles = perkValuesOf(RANK_PERKS.customTitle, person);
  const freeIds = perkValuesOf(RANK_PERKS.freeId, person);
  return {
    vipTier: person.vipTier,
    svipTier: person.svipTier,
    customIdDiscountPercent: Math.max(0, ...perkValuesOf(RANK_PERKS.idDiscount, person)),
    customIdFreeChars: freeIds.length > 0 ? Math.min(...freeIds) : 0,
    perks: {
      customTitleLetters: Math.max(0, ...titles.map(({ letters }) => letters)),
      customTitleEffect: EFFECTS.findLast((effect) => titles.some(({ look }) => look === effect)) ?? 'none',
      hasColorNickname: has(RANK_PERKS.colorNickname),
      hasAnimatedAvatar: has(RANK_PERKS.animatedAvatar),
      canCustomRoomTheme: has(RANK_PERKS.customRoomTheme),
      canAnimatedRoomTheme: has(RANK_PERKS.animatedRoomTheme),
    },
  };
}

/** VIP and SVIP have different frames with an engraved name. */
export const isSvipFrame = (frameId: string): boolean => frameId === 'pink_crystal_royal';

/** True if the person's rank allows this frame with an engraved name. */
export const mayEngrave = ({ vipTier, svipTier }: Person, frameId: string): boolean =>
  isSvipFrame(frameId)
    ? hasPerk(RANK_PERKS.customFrame, { vipTier: 0, svipTier })
    : hasPerk(RANK_PERKS.customFrame, { vipTier, svipTier: 0 });

/** Throws if neither rank of the person includes the privilege. */
export function requirePerk(person: Person, perk: Ladder<unknown>): void {
  if (!hasPerk(perk, person))
    throw refuse(
      403,
      'TIER_REQUIRED',
      `This needs VIP ${tiersOf(perk.vip)[0]} or SVIP ${tiersOf(perk.svip)[0]}.`,
    );
}

/** The changes that take titles, frames and hidden details from a person whose rank is no longer enough for them. */
export function withoutLostPerks(person: Person): Partial<Person> {
  const { perks = {} } = perksOf(person);
  const { customTitle: title, customFrame } = person;
  const text = title && title.text.length <= (perks.customTitleLetters ?? 0) ? title.text : '';
  const nicknameColor = perks.hasColorNickname ? title?.nicknameColor : null;
  const mayKeepEffect = titleEffectsUpTo(perks.customTitleEffect).includes(title?.effect || 'none');
  return {
    customTitle:
      text || nicknameColor ? { ...title, text, nicknameColor, ...(!mayKeepEffect && { effect: '' }) } : null,
    ...(customFrame && !mayEngrave(person, customFrame.frameId) && { customFrame: null }),
    ...(!perks.hasAnimatedAvatar && { avatarAnimatedUrl: null }),
    hideLastSeen: person.hideLastSeen && hasPerk(RANK_PERKS.hideLastSeen, person),
    hideCountry: person.hideCountry && hasPerk(RANK_PERKS.hideCountry, person),
  };
}

// What a rank unlocks when editing names, titles and frames. The server checks it again.

import { titleEffectsUpTo } from '@/shared/title-effects';
import type { UserIdentity } from '@/shared/wire/identity';
import type { ResolvedPerks } from '@/shared/wire/vip';
import { FRAMES } from './presets';

export interface Gates {
  vipTier: number;
  svipTier: number;
  unlockedFrames: string[];
  hasNameColor: boolean;
  maxTitleLetters: number;
  effects: string[];
}

export function gatesOf(perks: ResolvedPerks | undefined, user: Partial<UserIdentity>): Gates {
  const vipTier = Number(perks?.vipTier ?? user.vipTier ?? 0) || 0;
  const svipTier = Number(perks?.svipTier ?? user.svipTier ?? 0) || 0;
  const { customTitleLetters, customTitleEffect, hasColorNickname } = perks?.perks ?? {};
  const [vipFrame, svipFrame] = FRAMES;
  return {
    vipTier,
    svipTier,
    unlockedFrames: [...(vipTier >= 3 ? [vipFrame.id] : []), ...(svipTier >= 5 ? [svipFrame.id] : [])],
    hasNameColor: hasColorNickname ?? (vipTier >= 3 || svipTier >= 3),
    maxTitleLetters: customTitleLetters || 8,
    effects: titleEffectsUpTo(customTitleEffect),
  };
}

/** The initial values of the editors' fields: what is saved, as far as the rank still allows it. */
export function savedIdentity(user: Partial<UserIdentity>, { unlockedFrames }: Gates) {
  const { customTitle: title, displayName, username } = user;
  const frame = user.customFrame as { frameId?: string; ring?: string; text?: string } | null | undefined;
  const savedFrame = (frame?.frameId ?? frame?.ring ?? '').replace(/^custom:/, '');
  return {
    title: {
      text: title?.text || '',
      // The colours of the first preset, also in capital letters: the editor compares them as strings.
      color1: title?.color1 || '#F59E0B',
      color2: title?.color2 || '#EF4444',
      effect: title?.effect || 'none',
    },
    nameColor: title?.nicknameColor || '',
    frame: {
      frameId: unlockedFrames.includes(savedFrame) ? savedFrame : (unlockedFrames[0] ?? FRAMES[0].id),
      text: frame?.text || displayName || username || '',
    },
  };
}

/** Cuts a text to `most` characters. Emoji count as two, and are never cut in half. */
export const cutTo = (text: string, most: number): string =>
  text.slice(0, most).replace(/[\ud800-\udbff]$/, '');

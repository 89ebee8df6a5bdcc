import type { FamilyRecord } from '@/shared/wire/family';

export interface SettingsForm {
  name: string;
  tag: string;
  motto: string;
  /** A new picture, as a data address. */
  image?: string;
  /** Takes part in the daily war. */
  fights: boolean;
}

const ORNAMENT = /^[^\p{L}\p{N}_\s]+/u;

export const formOf = ({ name, tag, description, clanWarEnabled }: FamilyRecord): SettingsForm => ({
  name: name.replace(ORNAMENT, '').trim(),
  tag: tag ?? '',
  motto: description ?? '',
  fights: !!clanWarEnabled,
});

export const isChanged = (form: SettingsForm, given: SettingsForm): boolean =>
  (Object.keys(form) as (keyof SettingsForm)[]).some((field) => form[field] !== given[field]);

/** What is sent. The field shows a name without its crown: untouched, it must not take the crown away. */
export function changesOf({ name, tag, motto, image, fights }: SettingsForm, given: SettingsForm) {
  const wanted = { name: name.trim(), tag: tag.trim().toUpperCase() };
  return {
    ...(wanted.name && name !== given.name && { name: wanted.name }),
    ...(wanted.tag && { tag: wanted.tag }),
    description: motto.trim(),
    ...(image && { image }),
    clanWarEnabled: fights,
  };
}

import type { FamilyRecord } from '@/shared/wire/family';

export interface SettingsForm {
  name: string;
  tag: string;
  motto: string;
  /** A new picture, as a data URL. */
  image?: string;
  /** Whether the family takes part in the daily war. */
  fights: boolean;
}

/** The ornaments at the beginning of a name. The form leaves them out, even if the name has nothing else. */
const ORNAMENT = /^[^\p{L}\p{N}_\s]+/u;

export const formOf = ({ name, tag, description, clanWarEnabled }: FamilyRecord): SettingsForm => ({
  name: name.replace(ORNAMENT, '').trim(),
  tag: tag ?? '',
  motto: description ?? '',
  fights: !!clanWarEnabled,
});

export const isChanged = (form: SettingsForm, original: SettingsForm): boolean =>
  (Object.keys(form) as (keyof SettingsForm)[]).some((field) => form[field] !== original[field]);

/** The fields to send. The form shows the name without its crown, so an unchanged name must not be sent. */
export function changesOf({ name, tag, motto, image, fights }: SettingsForm, original: SettingsForm) {
  const wanted = { name: name.trim(), tag: tag.trim().toUpperCase() };
  return {
    ...(wanted.name && name !== original.name && { name: wanted.name }),
    ...(wanted.tag && { tag: wanted.tag }),
    description: motto.trim(),
    ...(image && { image }),
    clanWarEnabled: fights,
  };
}

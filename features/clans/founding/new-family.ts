/*
 * Keeps the draft of a new family as typed and turns it into the trimmed family to submit.
 */
import type { NewFamily } from '../api';
import { defaultTag } from '../parts/family-name';

export interface FamilyForm {
  name: string;
  tag: string;
  motto: string;
  image?: string;
}

export const EMPTY_FORM: FamilyForm = { name: '', tag: '', motto: '' };

/** The family from the form, or the field that is missing. */
export function readForm({ name, tag, motto, image }: FamilyForm): NewFamily | 'name' | 'tag' {
  // With a blank tag, the name goes to `defaultTag` instead, so 'Royal Phoenix' is its input.
  const wanted = { name: name.trim(), tag: defaultTag(tag.trim() || name.trim()) };
  if (!wanted.name) return 'name';
  if (wanted.tag.length < 2) return 'tag';
  return { ...wanted, description: motto.trim(), ...(image && { image }) };
}

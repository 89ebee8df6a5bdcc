// The parts and colours of the cartoon avatar. Users' records contain the ids, so they must not change.
import type { AvatarConfig } from '@/shared/cartoon-avatar';
import type { IconName } from '@/ui/icon';

export { DEFAULT_AVATAR_CONFIG } from '@/shared/cartoon-avatar';

/**
 * `value` is what gets saved, and also serves as the swatch's background and React key, so it must
 * be unique within a table. The editor uses `label` only for accessibility.
 */
export interface ColorOption {
  label: string;
  value: string;
}

/**
 * `id` is saved in the avatar, while `label` is only shown and can be reworded freely.
 */
export interface StyleOption {
  id: string;
  label: string;
  icon?: IconName;
}

/**
 * Here the key is the label: `{ Fair: '#F9C9B6' }` becomes `[{ label: 'Fair', value: '#F9C9B6'
 * }]`. The options keep the order in which the table is written, as JavaScript does for keys that
 * don't look like whole numbers.
 */
const colors = (table: Record<string, string>): ColorOption[] =>
  Object.entries(table).map(([label, value]) => ({ label, value }));
/**
 * The other way round from `colors`: the key is the id that gets saved, and the value is the
 * label. Options made here have no icon.
 */
const styles = (table: Record<string, string>): StyleOption[] =>
  Object.entries(table).map(([id, label]) => ({ id, label }));

/**
 * The editor recognises this very array to give its swatches a black check mark, so sections must
 * refer to it and not to a copy.
 */
export const SKIN_TONES = colors({
  Fair: '#F9C9B6',
  Peach: '#FFDBAC',
  Golden: '#F1C27D',
  Honey: '#E0AC69',
  Caramel: '#C68642',
  Bronze: '#8D5524',
  'Rich Dark': '#5C3818',
  Espresso: '#3D2314',
});
/**
 * Avatars store the hex value, not the label. After a value is changed, avatars with the old one
 * keep it, but no swatch is marked for them.
 */
export const HAIR_COLORS = colors({
  'Jet Black': '#1A1A1A',
  Espresso: '#4A3728',
  Chestnut: '#6F4E37',
  'Golden Blonde': '#D6B370',
  'Copper Red': '#B55239',
  'Neon Purple': '#8B5CF6',
  'Ocean Blue': '#3B82F6',
  'Emerald Green': '#10B981',
  'Bubblegum Pink': '#EC4899',
  'Fiery Orange': '#F97316',
  'Pure White': '#F3F4F6',
});
export const SHIRT_COLORS = colors({
  Obsidian: '#0F172A',
  Crimson: '#DC2626',
  'Royal Blue': '#2563EB',
  Emerald: '#059669',
  Amethyst: '#7C3AED',
  'Amber Gold': '#F59E0B',
  'Hot Coral': '#F43F5E',
  Cyan: '#06B6D4',
  'Crisp White': '#FFFFFF',
});
/**
 * Midnight and Ruby have the same values as Obsidian and Crimson among the shirts. Values need to
 * differ only within one table, since each change also names its field.
 */
export const HAT_COLORS = colors({
  Midnight: '#0F172A',
  Ruby: '#DC2626',
  Indigo: '#4F46E5',
  Forest: '#15803D',
  'Neon Gold': '#FACC15',
  Rose: '#FB7185',
  'Cloud White': '#F8FAFC',
});

/** Backgrounds for the cartoon. No screen offers them yet. */
export const BG_COLORS = colors({
  Transparent: 'transparent',
  Cosmic: '#1e1b4b',
  Sunset: '#fc909f',
  Sky: '#93c5fd',
  Mint: '#6ee7b7',
  Lavender: '#c4b5fd',
  Amber: '#fde68a',
  Slate: '#334155',
});

/**
 * Written out in full because `styles` can't set an icon.
 */
export const GENDER_OPTIONS: StyleOption[] = [
  { id: 'man', label: 'Man', icon: 'male' },
  { id: 'woman', label: 'Woman', icon: 'female' },
];
export const EAR_SIZES = styles({ small: 'Small', big: 'Large' });
/**
 * The prefix 'woman' carries meaning: the tests expect that a randomly drawn man has no such
 * style. The editor offers all of them regardless of the chosen sex.
 */
export const HAIR_STYLES = styles({
  normal: 'Classic',
  thick: 'Thick Volume',
  mohawk: 'Mohawk Punk',
  womanLong: 'Long Locks',
  womanShort: 'Chic Bob',
});
export const EYE_STYLES = styles({ circle: 'Wide Round', oval: 'Anime Oval', smile: 'Happy Squint' });
export const EYEBROW_STYLES = styles({ up: 'Classic Natural', upWoman: 'Soft Arched' });
export const NOSE_STYLES = styles({ short: 'Cute Button', long: 'Defined', round: 'Soft Round' });
export const MOUTH_STYLES = styles({ laugh: 'Joyful Laugh', smile: 'Gentle Smile', peace: 'Calm Chill' });
export const GLASSES_STYLES = styles({ none: 'None', round: 'Round Frames', square: 'Square Wayfarer' });
/**
 * 'none' is an ordinary id that is saved like the others, but the Hats tab also checks for it to
 * hide the hat colours.
 */
export const HAT_STYLES = styles({ none: 'None', beanie: 'Street Beanie', turban: 'Keffiyeh / Turban' });
export const SHIRT_STYLES = styles({ hoody: 'Cozy Hoodie', short: 'Casual Tee', polo: 'Smart Polo' });

/**
 * Maps each field to its own name if it holds text and to `never` otherwise, then joins the
 * results into a union. `hairColor` stays in, while the boolean `hairColorRandom` drops out.
 */
type TextField = {
  [Field in keyof AvatarConfig]: AvatarConfig[Field] extends string ? Field : never;
}[keyof AvatarConfig];

/**
 * The kinds have no common tag: code tells them apart by the field name or by whether `colors` is
 * present. Only colour sections can have `isShownFor`.
 */
export type Section = { title: string } & (
  | { field: TextField; styles: StyleOption[]; isOneLine?: boolean }
  | { field: TextField; colors: ColorOption[]; isShownFor?: (config: AvatarConfig) => boolean }
  | { field: 'hairColorRandom' }
);

interface Tab {
  id: string;
  label: string;
  icon: IconName;
  sections: Section[];
}

/**
 * The order of tabs and sections here is their order on screen. Tab ids must be unique, and 'face'
 * must exist because the editor opens with it.
 */
export const CUSTOMIZER_TABS: Tab[] = [
  {
    id: 'face',
    label: 'Face & Ears',
    icon: 'person',
    sections: [
      { title: 'Identity', field: 'sex', styles: GENDER_OPTIONS },
      { title: 'Ear Size', field: 'earSize', styles: EAR_SIZES },
      { title: 'Skin Tone', field: 'faceColor', colors: SKIN_TONES },
    ],
  },
  {
    id: 'hair',
    label: 'Hair & Dye',
    icon: 'cut',
    sections: [
      { title: 'Hairstyle', field: 'hairStyle', styles: HAIR_STYLES, isOneLine: true },
      { title: 'Highlight Mode', field: 'hairColorRandom' },
      {
        title: 'Hair Dye Color',
        field: 'hairColor',
        colors: HAIR_COLORS,
        // Dye colours are offered only for solid hair. Hiding them leaves the stored `hairColor`
        // as it is, so it is marked again after switching back.
        isShownFor: ({ hairColorRandom }) => !hairColorRandom,
      },
    ],
  },
  {
    id: 'eyes',
    label: 'Eyes & Brows',
    icon: 'eye',
    sections: [
      { title: 'Eye Shape', field: 'eyeStyle', styles: EYE_STYLES },
      { title: 'Eyebrows', field: 'eyeBrowStyle', styles: EYEBROW_STYLES },
    ],
  },
  {
    id: 'glasses',
    label: 'Glasses',
    icon: 'glasses',
    sections: [{ title: 'Eyewear', field: 'glassesStyle', styles: GLASSES_STYLES }],
  },
  {
    id: 'hats',
    label: 'Hats',
    icon: 'umbrella',
    sections: [
      { title: 'Headgear', field: 'hatStyle', styles: HAT_STYLES },
      {
        title: 'Hat Color',
        field: 'hatColor',
        colors: HAT_COLORS,
        // Without a hat there is nothing to colour; `hatColor` keeps its value for the next hat.
        isShownFor: ({ hatStyle }) => hatStyle !== 'none',
      },
    ],
  },
  {
    id: 'mouth',
    label: 'Expression',
    icon: 'happy',
    sections: [
      { title: 'Mouth Expression', field: 'mouthStyle', styles: MOUTH_STYLES },
      { title: 'Nose', field: 'noseStyle', styles: NOSE_STYLES },
    ],
  },
  {
    id: 'shirt',
    label: 'Clothing',
    icon: 'shirt',
    sections: [
      { title: 'Top Style', field: 'shirtStyle', styles: SHIRT_STYLES },
      { title: 'Fabric Color', field: 'shirtColor', colors: SHIRT_COLORS },
    ],
  },
];

// Colours of the level badges. Each step covers one tier of ten levels, and looks richer than the one before.

export interface LadderStep {
  /** Only for readers of this table. Never shown. */
  name: string;
  /** Colours of the body, from the top left to the bottom right. */
  c: readonly string[];
  /**
   * Colour of the border on the first eleven steps, and of the diamonds and the gem on the steps
   * that have them. From the twelfth step on, the rim is a gradient of this colour, the middle one
   * of `c`, this colour again and the last one of `c`: for "Aurora" that gives #FFFFFF, #6D5CF6,
   * #FFFFFF and #A855F7. It is used as written, whereas the body's colours may be darkened first.
   * Those in `c` must therefore be `#` and six hex digits, because the darkening reads them by
   * position.
   */
  rim: string;
}

/** For the level of giving. */
export const GIFTER_LADDER: readonly LadderStep[] = [
  { name: 'Frost', c: ['#7F93AD', '#6C84A3', '#5B7391'], rim: '#B8C7DA' },
  { name: 'Sky', c: ['#4FC3FF', '#1E9BFF', '#0A74E6'], rim: '#FFFFFF' },
  { name: 'Azure', c: ['#22D3EE', '#0EA5E9', '#1D4ED8'], rim: '#E2E8F0' },
  { name: 'Cobalt', c: ['#5B8CFF', '#1E40D6', '#0B1B66'], rim: '#FCD34D' },
  { name: 'Sapphire', c: ['#7FA0FF', '#1E40D6', '#0B1D6B'], rim: '#C7D2FE' },
  { name: 'Royal', c: ['#9B8CFF', '#4B3BD6', '#1C1370'], rim: '#FDE68A' },
  { name: 'Indigo', c: ['#A78BFA', '#5B33D6', '#24106E'], rim: '#FCD34D' },
  { name: 'Violet', c: ['#C4A1FF', '#7A3CE0', '#3A1585'], rim: '#FDE68A' },
  { name: 'Amethyst', c: ['#D2B4FF', '#8B4DEB', '#3F1A8F'], rim: '#FDE68A' },
  { name: 'Twilight', c: ['#B8C4FF', '#4F46E5', '#1A1066'], rim: '#FCD34D' },
  { name: 'Royal gold', c: ['#A9C4FF', '#2F55E8', '#0E1F7A'], rim: '#FDE047' },
  { name: 'Aurora', c: ['#7DF9FF', '#4C8DFF', '#6D5CF6', '#A855F7'], rim: '#FFFFFF' },
  { name: 'Ocean prism', c: ['#5EEAD4', '#38BDF8', '#3B82F6', '#6366F1'], rim: '#FDE68A' },
  { name: 'Twilight', c: ['#93C5FD', '#6366F1', '#8B5CF6', '#C084FC'], rim: '#FFFFFF' },
  { name: 'Galaxy', c: ['#0F172A', '#1E3A8A', '#4338CA', '#7C3AED'], rim: '#FDE68A' },
  { name: 'Sapphire prism', c: ['#38BDF8', '#2563EB', '#1E1B8A', '#7C3AED'], rim: '#FFE066' },
  { name: 'Royal spectrum', c: ['#22D3EE', '#3B82F6', '#6366F1', '#FBBF24'], rim: '#FFF7AD' },
  { name: 'Nebula', c: ['#67E8F9', '#4F46E5', '#7E22CE', '#312E81'], rim: '#FFFFFF' },
  { name: 'Cosmic', c: ['#67E8F9', '#3B82F6', '#8B5CF6', '#E879F9', '#FDE047'], rim: '#FFF7AD' },
];

/** For the level of performing. */
export const PERFORMER_LADDER: readonly LadderStep[] = [
  { name: 'Blush', c: ['#B08A9B', '#A07489', '#8E6279'], rim: '#D8C2CC' },
  { name: 'Rose', c: ['#FF7AB8', '#FF3D96', '#D81B7A'], rim: '#FFFFFF' },
  { name: 'Magenta', c: ['#FF8FA3', '#F0237F', '#A3126A'], rim: '#E2E8F0' },
  { name: 'Ruby', c: ['#FF5C8A', '#C2185B', '#5A0830'], rim: '#FCD34D' },
  { name: 'Crimson', c: ['#FF7C9E', '#D1103F', '#7A0627'], rim: '#FECDD3' },
  { name: 'Coral gold', c: ['#FFB199', '#FF5A5F', '#B3162D'], rim: '#FDE68A' },
  { name: 'Sunset', c: ['#FFB55E', '#FF7A3D', '#E8481F'], rim: '#FCD34D' },
  { name: 'Amber', c: ['#FFB02E', '#F57C00', '#BF4F00'], rim: '#FFF3C4' },
  { name: 'Champagne pink', c: ['#FFB8CC', '#FF80A5', '#E0457A'], rim: '#FFF3C4' },
  { name: 'Petal gold', c: ['#FFB5A0', '#FF7E8B', '#D83A6B'], rim: '#FFE7A0' },
  { name: 'Ruby gold', c: ['#FF9AB5', '#C2185B', '#4A0420'], rim: '#FDE047' },
  { name: 'Sunset prism', c: ['#FFB3D1', '#FF5FA8', '#E91E8C', '#C026D3'], rim: '#FFFFFF' },
  { name: 'Rose aurora', c: ['#FFD1E8', '#FF7AB8', '#F43F8E', '#FF8A80'], rim: '#FFF3C4' },
  { name: 'Pink blossom', c: ['#FBCFE8', '#F472B6', '#DB2777', '#9D174D'], rim: '#FFFFFF' },
  { name: 'Galaxy rose', c: ['#2A0A3D', '#7A1556', '#E11D8C', '#FF7AB8'], rim: '#FDE68A' },
  { name: 'Ruby prism', c: ['#FF8FB8', '#E11D74', '#9D174D', '#C026D3'], rim: '#FFE066' },
  { name: 'Royal blaze', c: ['#FFA3C4', '#F43F8E', '#D81B7A', '#FBBF24'], rim: '#FFF7AD' },
  { name: 'Rose nebula', c: ['#FFC1E3', '#F0509F', '#C026D3', '#7E22CE'], rim: '#FFFFFF' },
  { name: 'Cosmic', c: ['#FFD1F0', '#FF5FA8', '#F43F5E', '#E879F9', '#FDE047'], rim: '#FFF7AD' },
];

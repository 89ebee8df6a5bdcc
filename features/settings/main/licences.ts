/*
 * Supplies the wording of the licences dialog: a title, a subtitle and a section of credits for
 * each group of services, libraries or assets.
 */
import type { HelpSection } from '@/ui/sheets/info-help-modal';
import { colors } from '@/ui/theme';

/**
 * `points` is optional and is left out where the description says enough.
 */
const sections: HelpSection[] = [
  {
    icon: 'play',
    iconColor: '#FF8A8A',
    title: 'YouTube',
    description: 'Watch Together uses the YouTube IFrame Player API and YouTube API Services.',
    points: [
      'YouTube Terms of Service: https://www.youtube.com/t/terms',
      'Google Privacy Policy: https://policies.google.com/privacy',
    ],
  },
  {
    icon: 'happy',
    iconColor: colors.accent.gold,
    title: 'Google Noto Animated Emoji',
    description: 'Licensed under CC BY 4.0 (https://creativecommons.org/licenses/by/4.0/).',
  },
  {
    icon: 'cube-outline',
    iconColor: '#7FB2FF',
    title: 'Open source libraries',
    description: 'Released under the MIT License.',
    points: ['React Native', 'Expo', 'React Native WebView'],
  },
  {
    icon: 'heart',
    iconColor: '#FF8CCB',
    title: 'CP Animated Emojis',
    description:
      'The CP emoji animations were drawn for Tavrio and are used under its own animation licence.',
    points: ['Animated by the Tavrio team.'],
  },
  {
    icon: 'musical-notes',
    iconColor: '#C4A5FF',
    title: 'Audio and game assets',
    description: "Used under their respective creators' licences.",
  },
];

/**
 * The about section spreads this object into `InfoHelpModal`, so the keys must match the names of
 * its props. The spread follows `visible` and `onClose`, which means that a key with one of those
 * names here would replace them.
 */
export const LICENCES = {
  title: 'Open Source Licences',
  subtitle: 'Tavrio incorporates open-source and third-party software components.',
  sections,
};

import { Image, type ImageContentFit, type ImageSource } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { groupAmounts } from '@/lib/amounts';
import { Icon, type IconName } from '../../icon';
import { Text } from '../../text';
import { colors, tint, ZefaTokens } from '../../theme';
import { resolveHelpIllustration } from './illustrations';
import { Pill } from './pill';

export interface HelpSection {
  /** Without an icon, the section shows its number. */
  icon?: IconName;
  iconColor?: string;
  title: string;
  badge?: string;
  description?: string;
  points?: readonly string[];
  /** A bundled picture, the name of a help illustration, or a URL. */
  image?: string | number | ImageSource;
  imageFit?: ImageContentFit;
}

export function SectionCard({ section, number }: { section: HelpSection; number: number }) {
  const {
    icon,
    iconColor = colors.text.bright,
    title,
    badge,
    description,
    points = [],
    imageFit = 'contain',
  } = section;
  const image = resolveHelpIllustration(section.image);
  return (
    <View style={styles.card}>
      {image && <Image source={image} contentFit={imageFit} style={styles.image} />}
      <View style={styles.header}>
        <View style={styles.marker}>
          {icon ? (
            <Icon name={icon} size={16} color={iconColor} />
          ) : (
            <Text style={styles.number}>{number}</Text>
          )}
        </View>
        <Text style={styles.title}>{title}</Text>
        {badge ? <Pill text={badge} /> : null}
      </View>
      {description ? <Text style={styles.text}>{groupAmounts(description)}</Text> : null}
      {points.map((point) => (
        <View key={point} style={styles.point}>
          <Icon name="arrow-forward-circle" size={15} color={colors.accent.gold} style={styles.pointMark} />
          <Text style={[styles.text, styles.pointText]}>{groupAmounts(point)}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 8,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderSubtle,
    backgroundColor: colors.surface.faint,
    overflow: 'hidden',
  },
  image: { width: '100%', height: 110, borderRadius: 10 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  marker: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: tint(colors.accent.purple, 0.3),
  },
  number: { fontSize: 13, fontWeight: '800', color: colors.text.bright },
  title: { flex: 1, fontSize: 15, fontWeight: '700', color: colors.text.bright },
  text: { fontSize: 13, lineHeight: 19, color: ZefaTokens.colors.textSecondary },
  point: { flexDirection: 'row', gap: 7 },
  pointMark: { marginTop: 2 },
  pointText: { flex: 1 },
});

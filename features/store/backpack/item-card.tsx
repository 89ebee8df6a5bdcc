import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { isPerformerFrame, PINK_PERFORMER_STYLE } from '@/features/cosmetics/performer-frames';
import type { InventoryItem } from '@/shared/wire/store';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Stage } from '../parts/stage';
import { hasTerm, termOf } from './own-items';
import { OwnPicture } from './own-picture';
import type { WardrobeTab } from './tabs';

const STAGE = 76;
const pink = PINK_PERFORMER_STYLE;

interface ItemCardProps {
  item: InventoryItem;
  tab: WardrobeTab;
  width: number;
  now: number;
  busy: boolean;
  onPreview: () => void;
  onToggle: () => void;
}

export function ItemCard({ item, tab, width, now, busy, onPreview, onToggle }: ItemCardProps) {
  const { name, isEquipped, locked, lockedReason } = item;
  const isForPerformers = tab === 'frames' && isPerformerFrame(item);
  return (
    <View
      testID={`own-${item.assetKey}`}
      style={[
        styles.card,
        { width },
        isForPerformers && { borderColor: pink.cardBorder, backgroundColor: pink.cardBg },
        isEquipped && styles.worn,
        isEquipped &&
          isForPerformers && { borderColor: pink.cardBorderEquipped, backgroundColor: pink.cardBgEquipped },
      ]}
    >
      <View
        style={[
          styles.pill,
          hasTerm(item) && styles.term,
          isForPerformers && {
            borderWidth: 0.5,
            borderColor: pink.badgeBorder,
            backgroundColor: pink.badgeBg,
          },
        ]}
      >
        <Text style={[styles.pillText, isForPerformers && { color: pink.accentColor }]}>
          {termOf(item, now)}
        </Text>
      </View>
      <Pressable
        accessibilityLabel={`Preview ${name}`}
        onPress={onPreview}
        style={[styles.picture, locked && styles.dimmed]}
      >
        <Stage light={isForPerformers ? 'rose' : isEquipped ? 'luxury' : 'better'} height={STAGE}>
          <OwnPicture item={item} tab={tab} />
        </Stage>
      </Pressable>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {locked && !!lockedReason && (
        <Text numberOfLines={2} style={styles.reason}>
          {lockedReason}
        </Text>
      )}
      <Pressable
        isToggle
        accessibilityLabel={`${isEquipped ? 'Unequip' : 'Equip'} ${name}`}
        accessibilityState={{ disabled: busy, busy }}
        disabled={busy}
        onPress={onToggle}
        style={[
          styles.button,
          isEquipped ? styles.takeOff : styles.putOn,
          locked && !isEquipped && styles.dimmed,
        ]}
      >
        {busy ? (
          <ActivityIndicator size="small" color={isEquipped ? hues.white : colors.onGold} />
        ) : (
          <Text style={[styles.buttonText, !isEquipped && styles.dark]}>
            {isEquipped ? 'Unequip' : 'Equip'}
          </Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    alignItems: 'center',
    gap: 4,
    paddingTop: 9,
    paddingBottom: 10,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(190, 140, 255, 0.25)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  worn: {
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.11)',
    boxShadow: '0px 0px 14px rgba(255, 200, 77, 0.3)',
  },
  pill: {
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(61, 220, 132, 0.5)',
    backgroundColor: 'rgba(61, 220, 132, 0.2)',
  },
  term: { borderColor: 'rgba(255, 160, 60, 0.6)', backgroundColor: 'rgba(255, 150, 50, 0.22)' },
  pillText: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: hues.white },
  picture: { width: '100%' },
  dimmed: { opacity: 0.6 },
  name: { paddingHorizontal: 8, fontSize: 13, lineHeight: 19, fontWeight: '700', color: hues.white },
  reason: {
    paddingHorizontal: 10,
    fontSize: 11,
    lineHeight: 15,
    color: '#c9b8dc',
    textAlign: 'center',
  },
  button: {
    minWidth: 96,
    minHeight: 34,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 'auto',
    paddingHorizontal: 16,
    borderRadius: 17,
    borderWidth: 1,
  },
  putOn: { borderColor: hues.gold[300], backgroundColor: colors.accent.gold },
  takeOff: { borderColor: 'rgba(255, 255, 255, 0.45)', backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  buttonText: { fontSize: 13, fontWeight: '800', color: hues.white },
  dark: { color: colors.onGold },
});

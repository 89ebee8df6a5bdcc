/*
 * Renders a bottom sheet for editing an avatar whose config belongs to the caller; the sheet's own
 * state is just the open tab. Tabs and sections come from the table in `avatar-options`, and
 * `Choices` turns each section into chips or swatches according to its shape. A press sends a
 * one-field change up through `onUpdate`, and the new look appears once the caller passes a
 * changed `avatarConfig` back down.
 */
import { memo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { AvatarConfig } from '@/shared/cartoon-avatar';
import { Icon } from '@/ui/icon';
import { diagonal, down, golden, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, gradients, hues } from '@/ui/theme';
import { Cartoon } from './avatar/cartoon';
import {
  type ColorOption,
  CUSTOMIZER_TABS,
  type Section,
  SKIN_TONES,
  type StyleOption,
} from './avatar-options';

interface AvatarEditModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Must be complete: the swatches call `toLowerCase` on its colours, which throws if one is
   * missing.
   */
  avatarConfig: AvatarConfig;
  /** Gets the one field that was changed. */
  onUpdate: (change: Partial<AvatarConfig>) => void;
  /**
   * Hands over no config, so a new look has to come back through `avatarConfig`.
   */
  onRandomize: () => void;
}

/** Edits the profile's cartoon avatar. Each choice is saved at once. */
export const AvatarEditModal = memo(function AvatarEditModal({ visible, ...props }: AvatarEditModalProps) {
  // While hidden, the wardrobe is unmounted and loses its state, so each opening starts at the
  // first tab again. `memo` skips a render only while all props, callbacks included, keep their
  // identity.
  return visible ? <Wardrobe {...props} /> : null;
});

/**
 * Shows those sections of the open tab that fit the current avatar. A section without `isShownFor`
 * passes the filter, and one with it is dropped only when it returns false: choosing multicoloured
 * hair removes the dye colours in the next render. Section titles are the React keys, so they must
 * differ within a tab.
 */
function Wardrobe({ onClose, avatarConfig, onUpdate, onRandomize }: Omit<AvatarEditModalProps, 'visible'>) {
  const bottom = useBottomInset();
  const [tabId, setTabId] = useState('face');
  // The `!` holds because 'face' is in the table and the tab bar gets its keys from the same ids.
  // If that id were renamed only there, `tab` would be undefined and reading its sections would
  // throw.
  const tab = CUSTOMIZER_TABS.find(({ id }) => id === tabId)!;
  // The sheet adds the bottom inset to its own padding, 14 + 34 = 48 for an inset of 34, so that
  // its background also fills that strip.
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      safeBottom={false}
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={[styles.sheet, violet, { paddingBottom: 14 + bottom }]}>
          <View style={styles.head}>
            <Icon name="sparkles" size={18} color={colors.accent.gold} />
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              Style Your Avatar
            </Text>
            <Pressable hitSlop={8} onPress={onClose} style={[styles.done, golden]}>
              <Text style={styles.doneText}>Done</Text>
            </Pressable>
          </View>
          <View style={styles.preview}>
            <View style={[styles.stage, stageLight]}>
              <Cartoon config={avatarConfig} size={110} />
            </View>
            <View style={styles.previewTexts}>
              <Text style={styles.note}>Instant 0ms live preview</Text>
              <Pressable onPress={onRandomize} style={styles.surprise}>
                <Icon name="shuffle" size={17} color={colors.text.bright} />
                <Text numberOfLines={1} style={styles.surpriseText}>
                  Surprise Me
                </Text>
              </Pressable>
            </View>
          </View>
          <ScrollableTabs
            tabs={CUSTOMIZER_TABS.map(({ id, ...tab }) => ({ ...tab, key: id }))}
            activeKey={tabId}
            onSelect={setTabId}
            look="gold"
            style={styles.tabs}
          />
          <ScrollView showsVerticalScrollIndicator={false} style={styles.panel}>
            {tab.sections
              .filter((section) => !('isShownFor' in section) || section.isShownFor?.(avatarConfig) !== false)
              .map((section) => (
                <View key={section.title} style={styles.section}>
                  <Text style={styles.sectionTitle}>{section.title.toUpperCase()}</Text>
                  <Choices section={section} config={avatarConfig} onUpdate={onUpdate} />
                </View>
              ))}
          </ScrollView>
        </View>
      </View>
    </SafeModal>
  );
}

interface ChoicesProps {
  section: Section;
  config: AvatarConfig;
  onUpdate: (change: Partial<AvatarConfig>) => void;
}

/**
 * Narrows the section in steps: the first test takes out the highlight switch, the `in` check
 * picks the colour sections, and what remains has `styles`. A new kind of section needs its own
 * branch before the last step.
 */
function Choices({ section, config, onUpdate }: ChoicesProps) {
  // Multicoloured hair, not a random colour. The server's field has this name.
  if (section.field === 'hairColorRandom') {
    // Two chips stand for one boolean. Their ids 'solid' and 'mixed' are never sent; `onUpdate`
    // gets false or true.
    const isMixed = config.hairColorRandom;
    return (
      <View style={styles.chips}>
        <Chip
          option={{ id: 'solid', label: 'Solid Color' }}
          isChosen={!isMixed}
          onPress={() => onUpdate({ hairColorRandom: false })}
        />
        <Chip
          option={{ id: 'mixed', label: 'Multi-Color Highlight', icon: 'sparkles' }}
          isChosen={isMixed}
          onPress={() => onUpdate({ hairColorRandom: true })}
        />
      </View>
    );
  }
  // Read only after the branch above has returned: from here on `field` names a text field, so
  // `config[field]` is a string.
  const { field } = section;
  // Colours are compared in lower case, so a stored '#e0ac69' still marks the swatch '#E0AC69'. A
  // stored colour that isn't in the table marks none. The check mark is black only if the section
  // holds the `SKIN_TONES` array itself; a copy of it would get white ones.
  if ('colors' in section)
    return (
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <View style={styles.swatches}>
          {section.colors.map((option) => (
            <Swatch
              key={option.value}
              option={option}
              checkColor={section.colors === SKIN_TONES ? hues.black : hues.white}
              isChosen={option.value.toLowerCase() === config[field].toLowerCase()}
              onPress={() => onUpdate({ [field]: option.value })}
            />
          ))}
        </View>
      </ScrollView>
    );
  // Ids are compared exactly, unlike colours, and an unknown id leaves all chips unselected.
  // TypeScript widens the computed key to any string, so it doesn't check that the id suits the
  // field.
  const chips = section.styles.map((option) => (
    <Chip
      key={option.id}
      option={option}
      isChosen={config[field] === option.id}
      onPress={() => onUpdate({ [field]: option.id })}
    />
  ));
  // Chips wrap onto further rows by default. With `isOneLine` they stay in one row that scrolls
  // sideways, so a long list takes no more height than a short one.
  if (!section.isOneLine) return <View style={styles.chips}>{chips}</View>;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <View style={styles.chipRow}>{chips}</View>
    </ScrollView>
  );
}

interface ChoiceProps<Option> {
  option: Option;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * The choice is also given as an accessibility state, because a screen reader can't tell it from
 * the gold colours.
 */
const Chip = ({ option, isChosen, onPress }: ChoiceProps<StyleOption>) => (
  <Pressable
    accessibilityState={{ selected: isChosen }}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen]}
  >
    {option.icon && (
      <Icon name={option.icon} size={15} color={isChosen ? colors.accent.gold : colors.text.soft} />
    )}
    <Text style={[styles.chipText, isChosen && styles.chosenText]}>{option.label}</Text>
  </Pressable>
);

/**
 * A swatch has no text, so its label is given to screen readers. The slop of 4 widens the touch
 * area from 38 to 46, and the gap of 14 still leaves 6 between neighbours. The chosen one is drawn
 * at 38 × 1.15 = 43.7, but a transform doesn't affect layout, so the others don't move.
 */
const Swatch = ({
  option,
  isChosen,
  checkColor,
  onPress,
}: ChoiceProps<ColorOption> & { checkColor: string }) => (
  <Pressable
    accessibilityLabel={option.label}
    accessibilityState={{ selected: isChosen }}
    hitSlop={4}
    onPress={onPress}
    style={[styles.swatch, { backgroundColor: option.value }, isChosen && styles.chosenSwatch]}
  >
    {isChosen && <Icon name="checkmark" size={18} color={checkColor} />}
  </Pressable>
);

/**
 * Built once when the module loads, because they depend on theme constants alone.
 */
const violet = gradient(down(gradients.sheet));
const stageLight = gradient(diagonal([hues.violet[500], hues.violet[800], hues.violet[950]]));

/**
 * The panel has a fixed height of 280, so the sheet doesn't jump when tabs have different numbers
 * of sections. It may shrink, which keeps the header and preview visible when the sheet reaches
 * 82% of a low screen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.72)' },
  sheet: {
    maxHeight: '82%',
    gap: 14,
    paddingTop: 16,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: colors.border.gold,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 18 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 29, color: colors.text.bright },
  done: { minHeight: 36, justifyContent: 'center', paddingHorizontal: 20, borderRadius: 18 },
  doneText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.onGold },
  preview: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 18 },
  stage: { borderRadius: 26, borderWidth: 1, borderColor: colors.border.bright, overflow: 'hidden' },
  previewTexts: { flex: 1, alignItems: 'flex-start', gap: 10 },
  note: { fontSize: 13, lineHeight: 19, color: colors.text.soft },
  surprise: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 42,
    paddingHorizontal: 18,
    borderRadius: 21,
    backgroundColor: '#c026d3',
    boxShadow: '0px 2px 14px rgba(192, 38, 211, 0.5)',
  },
  surpriseText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
  tabs: { marginHorizontal: 18 },
  chipRow: { flexDirection: 'row', gap: 8, paddingHorizontal: 18 },
  panel: { height: 280, flexGrow: 0, flexShrink: 1 },
  section: { gap: 10, paddingBottom: 18 },
  sectionTitle: {
    paddingHorizontal: 18,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    letterSpacing: 0.8,
    color: colors.text.quiet,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 9, paddingHorizontal: 18 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: 42,
    paddingHorizontal: 16,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.faint,
  },
  chipText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.soft },
  chosen: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  chosenText: { fontWeight: '800', color: colors.accent.gold },
  swatches: { flexDirection: 'row', gap: 14, paddingHorizontal: 20, paddingVertical: 6 },
  swatch: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: 1,
    borderColor: colors.border.bright,
  },
  chosenSwatch: { borderWidth: 2.5, borderColor: colors.accent.gold, transform: [{ scale: 1.15 }] },
});

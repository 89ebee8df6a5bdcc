/*
 * Draws the sheet where the user switches the voice changer on for a room, picks a preset and
 * tunes the custom voice. Everything shown comes from `useVoiceChanger`, and taps go back through
 * its actions, so the sheet keeps no state of its own. A changed setting updates the store, which
 * renders the sheet again with the new value. The preset cards and the two steppers share one
 * formatter for semitones.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { SwitchCard } from '../menu/switch-card';
import { PhoneLimit } from '../phone-limit';
import { VOICE_PRESETS } from './presets';
import { useVoiceChanger } from './use-voice-changer';

interface VoiceChangerSheetProps {
  visible: boolean;
  /**
   * With an empty id the switch shows off and toggling does nothing, but presets and custom values
   * can still be changed.
   */
  roomId: string;
  onClose: () => void;
}

/**
 * Adds the plus sign by hand, as `toFixed` only writes a minus: 5.5 gives "+5.5 st", -2 gives
 * "-2.0 st" and 0 gives "+0.0 st".
 */
const semitones = (value: number) => `${value >= 0 ? '+' : ''}${value.toFixed(1)} st`;

export function VoiceChangerSheet({ visible, roomId, onClose }: VoiceChangerSheetProps) {
  const { t } = useTranslation('rooms');
  const changer = useVoiceChanger(roomId);
  // Must stay below the hooks. React needs the same hooks in the same order on each render,
  // whether the sheet is visible or not.
  if (!visible) return null;
  const { isActive, selectedPreset, customPitchSemitones, customFormantSemitones } = changer;

  // Sets both custom values to 0, the unchanged voice, and not to the initial 5.5 and 2.4. The
  // chosen preset stays as it is.
  const reset = () => {
    tapFirmly();
    changer.resetCustomValues();
  };

  // The custom card shows the user's own pitch, because its entry in the table is 0. The steppers
  // work under any preset, but what they store is only heard once 'custom' is chosen.
  return (
    <RoomSheet
      visible
      title={t('voiceChangerTitle')}
      subtitle={t('voiceChangerSubtitle')}
      maxHeight="86%"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={styles.body}>
        <PhoneLimit of="voiceChanger" />
        <SwitchCard
          title={t(isActive ? 'voiceChangerActiveInRoom' : 'voiceChangerInactiveInRoom')}
          hint={t('voiceChangerRoomScopeNotice')}
          label={t('voiceChangerTitle')}
          dotTint={hues.green[500]}
          value={isActive}
          onChange={changer.toggleActive}
        />
        <View style={styles.heading}>
          <Text numberOfLines={1} style={styles.headingText}>
            {t('voicePresets')}
          </Text>
          <Text numberOfLines={1} style={[styles.note, isActive && styles.live]}>
            {t(isActive ? 'voicePresetLiveApplied' : 'voicePresetSaved')}
          </Text>
        </View>
        <View style={styles.grid}>
          {Object.values(VOICE_PRESETS).map(({ id, icon, color, labelKey, defaultLabel, pitchSemitones }) => {
            const isChosen = id === selectedPreset;
            // Choosing a preset saves it even while the changer is off. It does not switch the
            // changer on.
            const choose = () => {
              tapLightly();
              changer.selectPreset(id);
            };
            return (
              <Pressable
                key={id}
                accessibilityState={{ selected: isChosen }}
                onPress={choose}
                style={[styles.preset, isChosen && [styles.chosen, gradient(diagonal(color))]]}
              >
                <Text style={styles.glyph}>{icon}</Text>
                <Text numberOfLines={1} adjustsFontSizeToFit style={styles.presetName}>
                  {t(labelKey, defaultLabel)}
                </Text>
                <Text style={[styles.pitch, isChosen && styles.bright]}>
                  {semitones(id === 'custom' ? customPitchSemitones : pitchSemitones)}
                </Text>
              </Pressable>
            );
          })}
        </View>
        <View style={styles.custom}>
          <View style={styles.customHeader}>
            <View style={styles.texts}>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.customTitle}>
                {t('voiceCustomTuning')}
              </Text>
              <Text numberOfLines={1} style={styles.note}>
                {t(selectedPreset === 'custom' ? 'customPresetActiveNotice' : 'customPresetEditNotice')}
              </Text>
            </View>
            <Pressable
              accessibilityLabel={t('resetNeutral')}
              hitSlop={8}
              onPress={reset}
              style={styles.reset}
            >
              <Icon name="refresh" size={14} color="#d8b4fe" />
              <Text style={styles.resetText}>{t('resetNeutral')}</Text>
            </Pressable>
          </View>
          <Stepper
            title={t('voicePitch')}
            labels={['Lower pitch', 'Raise pitch']}
            value={customPitchSemitones}
            onChange={changer.setCustomPitch}
          />
          <Stepper
            title={t('voiceFormant')}
            labels={['Lower formant', 'Raise formant']}
            value={customFormantSemitones}
            onChange={changer.setCustomFormant}
          />
        </View>
      </ScrollView>
    </RoomSheet>
  );
}

interface StepperProps {
  title: string;
  /**
   * The label for lowering comes first, then the one for raising. Screen readers need them because
   * the buttons hold only icons.
   */
  labels: readonly [string, string];
  value: number;
  onChange: (value: number) => void;
}

/**
 * Shows the value it is given and reports the wanted one. The store rounds and clamps, so at 12
 * the plus button asks for 13 and the value stays 12.
 */
function Stepper({ title, labels, value, onChange }: StepperProps) {
  // Called as a plain function and not used as a component. A component defined in here would be a
  // new type on each render, and React would mount the buttons again.
  const button = (step: 1 | -1) => (
    <Pressable
      accessibilityLabel={labels[step === 1 ? 1 : 0]}
      hitSlop={6}
      onPress={() => {
        tapLightly();
        // Steps by a whole semitone, and the store then rounds to a half: from 2.4, plus asks for
        // 3.4 and gets 3.5, while minus asks for 1.4 and gets 1.5.
        onChange(value + step);
      }}
      style={styles.step}
    >
      <Icon name={step === 1 ? 'add' : 'remove'} size={18} color={hues.white} />
    </Pressable>
  );
  return (
    <View style={styles.stepper}>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.stepTitle}>
          {title}
        </Text>
        <Text style={styles.value}>{semitones(value)}</Text>
      </View>
      {button(-1)}
      {button(1)}
    </View>
  );
}

/**
 * A `flexBasis` of 30% puts three presets in a row, as a fourth would need 120%. `flexGrow` then
 * shares out the width that is left. In `texts`, `flex: 1` pushes the buttons beside it to the
 * right edge.
 */
const styles = StyleSheet.create({
  body: { padding: 16, gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  headingText: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  note: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: '#9d92bd' },
  live: { fontWeight: '700', color: hues.green[400] },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  preset: {
    flexBasis: '30%',
    flexGrow: 1,
    alignItems: 'center',
    paddingVertical: 12,
    paddingHorizontal: 6,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: { borderColor: '#ddd6fe', boxShadow: '0px 4px 18px rgba(139, 92, 246, 0.4)' },
  glyph: { fontSize: 26, lineHeight: 34 },
  presetName: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: hues.white },
  pitch: { fontSize: 11, lineHeight: 15, color: '#9d92bd' },
  bright: { color: hues.white },
  custom: {
    padding: 14,
    gap: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(139, 92, 246, 0.3)',
    backgroundColor: 'rgba(139, 92, 246, 0.1)',
  },
  customHeader: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  customTitle: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  texts: { flex: 1 },
  reset: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 999,
    backgroundColor: 'rgba(168, 85, 247, 0.22)',
  },
  resetText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#d8b4fe' },
  stepper: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  stepTitle: { fontSize: 13, lineHeight: 18, color: '#d6cdea' },
  value: { fontSize: 16, lineHeight: 22, fontWeight: '800', color: hues.white },
  step: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.4)',
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
});

/*
 * Draws the card for a new version, with both version numbers, the release notes and a button for
 * each download source. Whether `onLater` is given sets the mode of the whole card: with it, a
 * countdown may appear and the update can be postponed; without it, the card shows instructions
 * and a button for another check. The card keeps no policy of its own. A check reports only
 * whether the server responded, and a changed policy arrives through the props.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { APP_VERSION_LABEL } from '@/lib/app-version';
import { serverNow } from '@/lib/time/server-clock';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues, ZefaTokens as zefa } from '@/ui/theme';
import { openPlayStoreLink, openWebsiteDownloadLink } from '../update-links';
import type { VersionPolicy } from '../version-policy';
import { styles } from './update-card.styles';
import { countdownText, targetVersionText } from './update-texts';

interface UpdateCardProps {
  policy: VersionPolicy;
  /** Missing if the update can't be postponed. */
  onLater?: () => void;
  /**
   * A rejected promise is treated like `false`.
   */
  onRecheck?: () => Promise<boolean>;
}

export function UpdateCard({ policy, onLater, onRecheck }: UpdateCardProps) {
  // Derived from the callback instead of a separate prop, so the texts and the Later button can't
  // contradict each other.
  const isOptional = Boolean(onLater);
  // Passes the function itself, so React calls it for the first render only.
  const [now, setNow] = useState(serverNow);
  // Each check returns a new policy object, so this also updates the countdown.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => setNow(serverNow()), [policy]);
  // `now` stands still between two policies, so the text doesn't tick by itself. A required update
  // has no countdown, whatever its `deadlineAt` says.
  const countdown = isOptional ? countdownText(policy.deadlineAt, now) : null;
  // The server's data is checked, because a crash of this card would leave no way to update.
  const notes = Array.isArray(policy.releaseNotes) ? policy.releaseNotes : [];
  // Notes that aren't an array became an empty list above, which hides their panel. Each note is
  // also its own React key, so the notes of one policy have to differ from each other.
  return (
    <View style={styles.card}>
      <View style={styles.logoRing}>
        <Image source={require('@/assets/icon.png')} style={styles.logo} />
        <View style={styles.badge}>
          <Icon name={isOptional ? 'arrow-up' : 'lock-closed'} size={13} color="#180b33" />
        </View>
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {isOptional ? 'New Update Available' : 'Update Required'}
      </Text>
      <Text style={styles.subtitle}>
        {isOptional
          ? 'A newer version of Tavrio is ready with performance improvements and bug fixes.'
          : 'Your installed version of Tavrio is outdated and the 24-hour grace period has ended. Please update to continue using Tavrio.'}
      </Text>
      {countdown && (
        <View style={styles.countdown}>
          <Icon name="time" size={14} color={zefa.colors.gold} />
          <Text style={styles.countdownText}>{countdown}</Text>
        </View>
      )}
      <View style={styles.panel}>
        <VersionRow label="Installed Version" value={APP_VERSION_LABEL} />
        <VersionRow label="Target Version" value={targetVersionText(policy)} />
      </View>
      {notes.length > 0 && (
        <View style={styles.panel}>
          <Text style={styles.panelTitle}>What's New:</Text>
          <ScrollView style={styles.notes} nestedScrollEnabled>
            {notes.map((note) => (
              <View key={note} style={styles.note}>
                <Icon name="sparkles" size={12} color={zefa.colors.gold} />
                <Text style={styles.noteText}>{note}</Text>
              </View>
            ))}
          </ScrollView>
        </View>
      )}
      {!isOptional && <Steps />}
      <Actions policy={policy} onLater={onLater} onRecheck={onRecheck} />
    </View>
  );
}

function VersionRow({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.row}>
      <Text style={styles.rowLabel}>{label}</Text>
      <Text style={styles.rowValue}>{value}</Text>
    </View>
  );
}

function Steps() {
  // The bullets and dashes are string expressions because JSX trims spaces at line breaks, which
  // would join them to the bold names.
  return (
    <View style={styles.panel}>
      <Text style={styles.panelTitle}>Choose how to update:</Text>
      <Text style={styles.step}>
        {'• '}
        <Text style={styles.bold}>Google Play (Closed Testing)</Text>
        {' — open the Play Store and tap Update.'}
      </Text>
      <Text style={styles.step}>
        {'• '}
        <Text style={styles.bold}>Website</Text>
        {' — download the APK in Chrome, then tap the notification to install.'}
      </Text>
      <Text style={styles.step}>Return to Tavrio when the update is installed.</Text>
    </View>
  );
}

/**
 * Both download buttons are there in either mode; only the last button changes. With `onLater` it
 * postpones the update, and otherwise it runs `checkAgain`, with the outcome shown above the
 * buttons.
 */
function Actions({ policy, onLater, onRecheck }: UpdateCardProps) {
  const [isBusy, setBusy] = useState(false);
  const [status, setStatus] = useState('');

  const checkAgain = async () => {
    // Ignores a press while a check is running, as does the button, which is disabled by the same
    // flag.
    if (!onRecheck || isBusy) return;
    setBusy(true);
    // Removes the previous outcome, so an old message isn't taken for the result of the running
    // check.
    setStatus('');
    // Turns a rejection into `false`. Otherwise, the lines below would be skipped, and the button
    // would stay disabled with its spinner.
    const isAnswered = await onRecheck().catch(() => false);
    // `true` means only that the server responded. If the installed version is still too old, the
    // first message appears and the card stays as it is.
    setStatus(
      isAnswered
        ? 'Checked! If update was installed, Tavrio will unlock automatically.'
        : 'Unable to reach update server. Please check your internet connection.',
    );
    setBusy(false);
  };

  // `Boolean` keeps an empty status from being rendered as a string directly inside a `View`,
  // since React Native expects text inside `Text`.
  return (
    <View style={styles.actions}>
      {Boolean(status) && <Text style={styles.status}>{status}</Text>}
      <Pressable
        accessibilityLabel="Download from Google Play closed testing"
        onPress={() => openPlayStoreLink(policy)}
      >
        <LinearGradient colors={[hues.yellow[300], hues.amber[500]]} style={styles.button}>
          <Icon name="storefront" size={17} color="#180b33" />
          <Text style={styles.goldText}>
            {'Download from Google Play\n'}
            <Text style={styles.goldNote}>(Closed Testing)</Text>
          </Text>
        </LinearGradient>
      </Pressable>
      <OutlineButton
        icon="globe"
        text="Download from Website"
        label="Download from website"
        onPress={() => openWebsiteDownloadLink(policy)}
      />
      {onLater ? (
        <Pressable onPress={onLater} style={styles.later}>
          <Text style={styles.laterText}>Later</Text>
        </Pressable>
      ) : (
        <OutlineButton
          icon="refresh"
          text="Check Again / Download Again"
          onPress={checkAgain}
          disabled={isBusy}
        >
          {isBusy && <ActivityIndicator size="small" color={zefa.colors.gold} />}
        </OutlineButton>
      )}
    </View>
  );
}

interface OutlineButtonProps {
  icon: IconName;
  text: string;
  /**
   * Read by screen readers in place of `text`, which is used if this is missing.
   */
  label?: string;
  onPress: () => void;
  disabled?: boolean;
  /** Replaces icon and text. */
  children?: ReactNode;
}

/**
 * The caller passes `isBusy && <ActivityIndicator />`, which is `false` when idle. `||` then falls
 * back to the icon and text, whereas `??` would keep the `false` and leave the button blank. The
 * accessibility label doesn't depend on the children, so the button keeps its name while the
 * spinner is shown.
 */
function OutlineButton({ icon: name, text, label, onPress, disabled, children }: OutlineButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label ?? text}
      onPress={onPress}
      disabled={disabled}
      style={[styles.button, styles.outline]}
    >
      {children || (
        <>
          <Icon name={name} size={17} color={zefa.colors.gold} />
          <Text style={styles.outlineText}>{text}</Text>
        </>
      )}
    </Pressable>
  );
}

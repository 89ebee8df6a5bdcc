/*
 * Provides the frame of a console form and the small parts put into it. Dialog holds no state: the
 * parent passes the title, colour and busy flag, and gets the confirm and close presses back
 * through callbacks. Target and Choice are meant as its children, and they too only show what they
 * are given. form-parts.tsx exports its own Target and Choice, so check a form's imports before
 * changing either.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, ScrollView, View } from 'react-native';
import type { Citizen } from '@/shared/wire/power-console';
import { Icon, type IconName } from '@/ui/icon';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { atLine } from '../region';
import { styles } from './styles';

export interface TargetModalProps {
  /**
   * Apart from targetUser, because a form may be told to show before it has a user.
   */
  visible: boolean;
  targetUser?: Citizen | null;
  onClose: () => void;
}

interface DialogProps {
  title: string;
  icon: IconName;
  /**
   * Must be a six-digit hex colour such as '#9333ea'. The header appends '1f' as alpha, 31 / 255
   * or about 12 %, which gives no valid colour after a name or an rgba() value.
   */
  color: string;
  action: string;
  /**
   * Disables both footer buttons and puts a spinner in place of the action's text. The close
   * button and the modal's own onClose ignore it, so onClose can still come while the action runs.
   */
  isBusy: boolean;
  onAction: () => void;
  onClose: () => void;
  /**
   * Shown in a ScrollView between header and footer, so long content leaves the buttons in place.
   * The dialog is visible as long as it is mounted, and the parent must unmount it to close it.
   */
  children: ReactNode;
}

/** The layout of the console's forms, with a button to confirm and one to cancel. */
export const Dialog = ({ title, icon, color, action, isBusy, onAction, onClose, children }: DialogProps) => (
  <CenterModal visible onClose={onClose} maxWidth={440} deafBackdrop>
    <View style={styles.card}>
      <View style={[styles.header, { backgroundColor: `${color}1f` }]}>
        <Icon name={icon} size={21} color={color} />
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <CloseButton onPress={onClose} />
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerStyle={styles.body}
      >
        {children}
      </ScrollView>
      <View style={styles.footer}>
        <Pressable
          accessibilityRole="button"
          disabled={isBusy}
          onPress={onClose}
          style={({ pressed }) => [styles.button, isBusy && styles.dimmed, pressed && styles.pressed]}
        >
          <Text style={styles.buttonText}>Cancel</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          disabled={isBusy}
          onPress={onAction}
          style={({ pressed }) => [
            styles.button,
            styles.main,
            { backgroundColor: color },
            isBusy && styles.dimmed,
            pressed && styles.pressed,
          ]}
        >
          {isBusy ? (
            <ActivityIndicator size="small" color={hues.white} />
          ) : (
            <Text style={styles.buttonText}>{action}</Text>
          )}
        </Pressable>
      </View>
    </View>
  </CenterModal>
);

export const Target = ({ user, children }: { user: Citizen; children?: ReactNode }) => (
  <View style={styles.target}>
    <Text numberOfLines={1} style={styles.name}>
      {user.displayName}
    </Text>
    <Text style={styles.fact}>{`${atLine(user)} • ${user.country ?? ''}`}</Text>
    {children}
  </View>
);

interface ChoiceProps {
  text: string;
  isChosen: boolean;
  /**
   * Six-digit hex again: '44' is appended for the chosen background, 68 / 255 or about 27 %.
   */
  color: string;
  onPress: () => void;
}

/**
 * Knows nothing of the other choices. The parent must set isChosen on just one of a group to make
 * it behave as radio buttons.
 */
export const Choice = ({ text, isChosen, color, onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    style={[styles.choice, isChosen && { borderColor: color, backgroundColor: `${color}44` }]}
  >
    <Text style={[styles.choiceText, isChosen && styles.chosenText]}>{text}</Text>
  </Pressable>
);

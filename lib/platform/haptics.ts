import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import { feelPress, feelTick } from './haptics-touch';

/** A light vibration for a press. Like the others, it does nothing on phones that can't vibrate. */
export function tapLightly(): void {
  feelPress().catch(() => {});
}

/** Feedback for a small selection, weaker than a tap. */
export function tick(): void {
  feelTick().catch(() => {});
}

/** Two short beats: something has succeeded. */
export function tapSuccess(): void {
  notificationAsync(NotificationFeedbackType.Success).catch(() => {});
}

/** Medium feedback: something has been started. */
export function tapFirmly(): void {
  impactAsync(ImpactFeedbackStyle.Medium).catch(() => {});
}

/** Feedback that something has failed. */
export function tapFailure(): void {
  notificationAsync(NotificationFeedbackType.Error).catch(() => {});
}

/** Feedback before something that can't be undone. */
export function tapWarning(): void {
  notificationAsync(NotificationFeedbackType.Warning).catch(() => {});
}

/** The strongest feedback, for rare events. */
export function tapHeavily(): void {
  impactAsync(ImpactFeedbackStyle.Heavy).catch(() => {});
}

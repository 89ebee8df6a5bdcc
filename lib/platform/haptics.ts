import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';

/** The light tap that answers a press. Nobody waits for it, and a phone without it stays still. */
export function tapLightly(): void {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => {});
}

/** The tick of a small choice, fainter than a tap. */
export function tick(): void {
  selectionAsync().catch(() => {});
}

/** The double beat that says that something went well. */
export function tapSuccess(): void {
  notificationAsync(NotificationFeedbackType.Success).catch(() => {});
}

/** A tap with some weight: something has been set going. */
export function tapFirmly(): void {
  impactAsync(ImpactFeedbackStyle.Medium).catch(() => {});
}

/** The beat that says that something did not work. */
export function tapFailure(): void {
  notificationAsync(NotificationFeedbackType.Error).catch(() => {});
}

/** The beat before something that cannot be taken back. */
export function tapWarning(): void {
  notificationAsync(NotificationFeedbackType.Warning).catch(() => {});
}

/** The heaviest tap: something rare has come. */
export function tapHeavily(): void {
  impactAsync(ImpactFeedbackStyle.Heavy).catch(() => {});
}

import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import { currentAppState } from './app-state';
import { feelPress, feelTick } from './haptics-touch';

/** In the background, a game that goes on there must not be felt. */
function feel(vibrate: () => Promise<void>): void {
  if (currentAppState() !== 'background') vibrate().catch(() => {});
}

/** A light vibration for a press. Like the others, it does nothing on phones that can't vibrate. */
export function tapLightly(): void {
  feel(feelPress);
}

/** Feedback for a small selection, weaker than a tap. */
export function tick(): void {
  feel(feelTick);
}

/** Two short beats: something has succeeded. */
export function tapSuccess(): void {
  feel(() => notificationAsync(NotificationFeedbackType.Success));
}

/** Medium feedback: something has been started. */
export function tapFirmly(): void {
  feel(() => impactAsync(ImpactFeedbackStyle.Medium));
}

/** Feedback that something has failed. */
export function tapFailure(): void {
  feel(() => notificationAsync(NotificationFeedbackType.Error));
}

/** Feedback before something that can't be undone. */
export function tapWarning(): void {
  feel(() => notificationAsync(NotificationFeedbackType.Warning));
}

/** The strongest feedback, for rare events. */
export function tapHeavily(): void {
  feel(() => impactAsync(ImpactFeedbackStyle.Heavy));
}

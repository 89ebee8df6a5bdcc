import { ImpactFeedbackStyle, impactAsync, selectionAsync } from 'expo-haptics';

export const feelPress = (): Promise<void> => impactAsync(ImpactFeedbackStyle.Light);
export const feelTick = (): Promise<void> => selectionAsync();

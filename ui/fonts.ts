/** The fonts to load at the start, by the names that text styles use. */
export const fontAssets: Record<string, number> = {
  Baloo2_400Regular: require('@expo-google-fonts/baloo-2/400Regular/Baloo2_400Regular.ttf'),
  Baloo2_600SemiBold: require('@expo-google-fonts/baloo-2/600SemiBold/Baloo2_600SemiBold.ttf'),
  Baloo2_700Bold: require('@expo-google-fonts/baloo-2/700Bold/Baloo2_700Bold.ttf'),
  Baloo2_800ExtraBold: require('@expo-google-fonts/baloo-2/800ExtraBold/Baloo2_800ExtraBold.ttf'),
  BalooDa2_400Regular: require('@expo-google-fonts/baloo-da-2/BalooDa2_400Regular.ttf'),
  BalooDa2_600SemiBold: require('@expo-google-fonts/baloo-da-2/BalooDa2_600SemiBold.ttf'),
  BalooDa2_700Bold: require('@expo-google-fonts/baloo-da-2/BalooDa2_700Bold.ttf'),
  BalooDa2_800ExtraBold: require('@expo-google-fonts/baloo-da-2/BalooDa2_800ExtraBold.ttf'),
};

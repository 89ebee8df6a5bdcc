// The lit stage behind an item. More valuable items get richer light.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';

export type Light = 'basic' | 'better' | 'luxury' | 'rose';

const LIGHTS: Record<Light, [glow: string, edge: string]> = {
  basic: ['110, 130, 255', 'rgba(140, 150, 255, 0.3)'],
  better: ['205, 95, 255', 'rgba(214, 130, 255, 0.4)'],
  luxury: ['255, 180, 60', 'rgba(255, 200, 77, 0.5)'],
  rose: ['255, 90, 160', 'rgba(255, 130, 185, 0.45)'],
};

const lights = Object.fromEntries(
  Object.entries(LIGHTS).map(([name, [glow]]) => [
    name,
    gradient(
      `radial-gradient(ellipse 62% 68% at 50% 52%, rgba(${glow}, 0.5), rgba(${glow}, 0.12) 60%, rgba(${glow}, 0))`,
    ),
  ]),
) as Record<Light, object>;

export const edgeOf = (light: Light): string => LIGHTS[light][1];

export const lightOf = (collection?: string): Light =>
  collection === 'luxury' || collection === 'anime' ? 'luxury' : collection === 'better' ? 'better' : 'basic';

export const Stage = ({ light, height, children }: { light: Light; height: number; children: ReactNode }) => (
  <View style={[styles.stage, lights[light], { height }]}>{children}</View>
);

const styles = StyleSheet.create({
  stage: { width: '100%', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

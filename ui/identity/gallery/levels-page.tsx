/*
 * Shows level badges for both tracks in three ways: as LevelBadge, as AnimatedLevelBadge, and as
 * the bare BadgeFace with its label. The first two run over the same levels, so that they can be
 * compared one to one.
 */
import { BadgeFace } from '../level-badge-face';
import { AnimatedLevelBadge } from '../level-badge-motion';
import { LevelBadge, LevelBadges } from '../level-badges';
import { type LevelBadgeSize, MAX_LEVEL_TIER, SIZE_CONFIG } from '../level-rules';
import { Sample, Section } from './section';

/**
 * One level for each tier, ten apart. Step 0 would give level 0 and is raised to 1, so the list
 * runs 1, 10, 20 and ends at (MAX_LEVEL_TIER - 1) * 10.
 */
const LEVELS = Array.from({ length: MAX_LEVEL_TIER }, (_, step) => Math.max(1, step * 10));
/**
 * LevelBadge and AnimatedLevelBadge take these names, whereas BadgeFace below is given "blue" and
 * "pink".
 */
const VARIANTS = ['gifter', 'performer'] as const;

export function LevelsPage() {
  return (
    <>
      {VARIANTS.map((variant) => (
        <Section key={variant} title={`Plaques, ${variant}`}>
          {LEVELS.map((level) => (
            <LevelBadge key={level} variant={variant} level={level} size="xl" scale={1} />
          ))}
        </Section>
      ))}
      <Section title="Sizes">
        {(Object.keys(SIZE_CONFIG) as LevelBadgeSize[]).map((size) => (
          <Sample key={size} name={size}>
            <LevelBadges blueLevel={128} pinkLevel={64} size={size} />
          </Sample>
        ))}
      </Section>
      {VARIANTS.map((variant) => (
        <Section key={variant} title={`Drawn, ${variant}`}>
          {LEVELS.map((level) => (
            <AnimatedLevelBadge key={level} variant={variant} level={level} size="xl" scale={1} />
          ))}
        </Section>
      ))}
      <Section title="Drawn, with the name of the track">
        <BadgeFace variant="blue" level={45} size="lg" scale={1} showLabel />
        <BadgeFace variant="pink" level={180} size="lg" scale={1} showLabel />
      </Section>
    </>
  );
}

import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExploreRegion } from '@/shared/wire/room';
import { homeChildren, type RankingCategory } from '../children';
import { EXPLORE_REGION_TABS } from '../explore-config';
import { EXPLORE_SUB_FILTERS } from '../rules/explore-list';
import { ChipRow, SectionTitle } from './chip-row';

const KNOWN_REGIONS = EXPLORE_REGION_TABS.map(({ code, label, flag }) => ({ id: code, label, sign: flag }));
const SUB_FILTERS = EXPLORE_SUB_FILTERS.map(({ id, label, icon }) => ({ id, label, sign: icon }));

interface ExploreHeaderProps {
  margin: number;
  regions: readonly ExploreRegion[];
  region: string;
  onPickRegion: (region: string) => void;
  subFilter: string;
  onPickSubFilter: (subFilter: string) => void;
  onOpenRanking: (category: RankingCategory) => void;
}

export function ExploreHeader(props: ExploreHeaderProps) {
  const { margin, regions, onOpenRanking } = props;
  const { t } = useTranslation('common');
  const { EventsCarousel, ExploreRankingCards } = homeChildren;
  const chips = regions.map(({ id, label, flag }) => ({ id, label, sign: flag }));
  return (
    <View style={styles.header}>
      <EventsCarousel bleed={margin} />
      <ExploreRankingCards
        onOpenLove={() => onOpenRanking('love')}
        onOpenGlory={() => onOpenRanking('glory')}
        onOpenPower={() => onOpenRanking('power')}
      />
      <SectionTitle sign="🌍" text={t('regions')} />
      <ChipRow
        chips={chips.length > 0 ? chips : KNOWN_REGIONS}
        selected={props.region}
        onPress={props.onPickRegion}
        bleed={margin}
      />
      <ChipRow
        chips={SUB_FILTERS}
        selected={props.subFilter}
        onPress={props.onPickSubFilter}
        bleed={margin}
      />
    </View>
  );
}

const styles = StyleSheet.create({ header: { gap: 10, paddingBottom: 12 } });

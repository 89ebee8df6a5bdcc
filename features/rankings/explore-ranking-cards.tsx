interface ExploreRankingCardsProps {
  onOpenLove: () => void;
  onOpenGlory: () => void;
  onOpenPower: () => void;
}

export const ExploreRankingCards = (_: ExploreRankingCardsProps) => null;

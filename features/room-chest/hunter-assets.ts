/** Images of the chest and of its gold. */
export const HUNTER_ASSETS = {
  normal: require('@/assets/hunter/hunter-chest-normal.png'),
  ready: require('@/assets/hunter/hunter-chest-ready.png'),
  waiting: require('@/assets/hunter/hunter-chest-waiting.png'),
  open: require('@/assets/hunter/hunter-chest-open.png'),
  coin: require('@/assets/hunter/hunter-coin.png'),
};

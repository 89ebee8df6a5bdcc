/**
 * Holds a fixed catalogue in which every entry takes its price from this one constant, so a change
 * here reprices them all. Sounds are named apart from keys because entries can share one: the
 * slipper and the pan both use `slipper`. `as const` keeps keys and sounds as literal types.
 */
const PRICE = 1000;

/** Pranks that users can play on others, for gold. */
export const COMPACT_PRANKS = [
  { key: 'slipper', emoji: '🩴', name: 'Slipper', price: PRICE, sound: 'slipper' },
  { key: 'bomb', emoji: '💣', name: 'Bomb', price: PRICE, sound: 'bomb' },
  { key: 'egg_splat', emoji: '🥚', name: 'Egg', price: PRICE, sound: 'tomato' },
  { key: 'frying_pan', emoji: '🍳', name: 'Pan', price: PRICE, sound: 'slipper' },
  { key: 'screaming_chicken', emoji: '🐔', name: 'Chicken', price: PRICE, sound: 'screaming_chicken' },
  { key: 'angry_fire_face', emoji: '🔥', name: 'Fire', price: PRICE, sound: 'get_angry' },
  { key: 'cactus_guitar', emoji: '🌵', name: 'Cactus', price: PRICE, sound: 'cactus' },
  { key: 'donkey', emoji: '🫏', name: 'Donkey', price: PRICE, sound: 'cool' },
  { key: 'rose_ring', emoji: '💍', name: 'Ring', price: PRICE, sound: 'rose' },
  { key: 'thumbs_up', emoji: '👍', name: 'Like', price: PRICE, sound: 'like' },
] as const;

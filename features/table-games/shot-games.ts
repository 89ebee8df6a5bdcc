// The rules of a shot that differ between Carrom and Pool.
export {
  carromCallouts,
  carromRulingSound,
  carromStroke,
  returnedPieces,
  simulateCarrom,
} from './shots/carrom-shots';
export {
  CALL_FIRST,
  canPlaceCueBall,
  type PoolCalledStroke,
  poolCallouts,
  poolRefusal,
  poolStroke,
  simulatePool,
} from './shots/pool-shots';

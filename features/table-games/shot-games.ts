// What is Carrom's and what is Pool's in the life of a shot.
export {
  carromCallouts,
  carromRulingSound,
  carromStroke,
  returnedPieces,
  simulateCarrom,
} from './shots/carrom-shots';
export {
  canPlaceCueBall,
  type PoolCalledStroke,
  poolCallouts,
  poolRefusal,
  poolStroke,
  simulatePool,
} from './shots/pool-shots';

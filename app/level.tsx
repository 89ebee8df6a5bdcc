// /level and /progression open the same screen.
export {
  LevelScreenErrorBoundary,
  ProgressionScreen,
  ProgressionScreenWithErrorBoundary as default,
} from '@/features/levels/progression-screen';

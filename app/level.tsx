export {
  LevelScreenErrorBoundary,
  ProgressionScreen,
  ProgressionScreenWithErrorBoundary as default,
} from '@/features/levels/progression-screen';

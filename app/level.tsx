export { default, LevelScreenErrorBoundary, ProgressionScreen } from './progression';

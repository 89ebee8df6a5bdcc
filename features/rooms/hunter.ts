export { useHunterStore } from './hunter/hunter.store';

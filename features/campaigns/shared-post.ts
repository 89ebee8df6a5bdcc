// Exports for the screen on which shared posts are reviewed.
export { isWebLink } from './share-win/links';
export { PlatformLogo } from './share-win/platform-logo';

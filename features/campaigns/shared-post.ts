// What whoever reviews shared posts needs of them.
export { isWebLink } from './share-win/links';
export { PlatformLogo } from './share-win/platform-logo';

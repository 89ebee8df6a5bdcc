/** Finding rooms. Has an entry point of its own, because the start of the application needs nothing else. */
export { getExploreRegions, searchRooms } from './requests/discovery';

/** Finding rooms. Has an entry point of its own, so that the application can start without loading the other requests. */
export { getExploreRegions, searchRooms } from './requests/discovery';

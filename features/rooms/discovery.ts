/** Finding rooms: a door of its own, since the start needs it before anything else of rooms. */
export { getExploreRegions, searchRooms } from './requests/discovery';

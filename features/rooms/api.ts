// Every REST call about voice rooms.
export * from './requests/administration';
export * from './requests/discovery';
export * from './requests/games';
export * from './requests/presence';
export * from './requests/quests';
export * from './requests/room-records';
export * from './requests/seats';
export * from './requests/sound-and-looks';
export * from './requests/tables';

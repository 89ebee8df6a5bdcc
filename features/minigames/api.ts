// All REST calls of the games.
export * from './requests/ludo';
export * from './requests/party-games';
export * from './requests/round-games';
export * from './requests/solo-games';
export * from './requests/table-matches';

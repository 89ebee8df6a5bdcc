export * from './identity/identity-cache';
export { mergeUserIdentity } from './identity/merge-user-identity';
export { useNormalizedUserIdentities } from './identity/use-normalized-user-identities';

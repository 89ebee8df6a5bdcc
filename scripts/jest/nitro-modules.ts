// The key-value store requests its native factory when it is loaded. Tests use the store's in-memory version
// instead.
export const NitroModules = {
  createHybridObject: () => {
    throw new Error('No native modules in tests');
  },
};

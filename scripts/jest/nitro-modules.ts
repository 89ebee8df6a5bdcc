// The key-value store asks for its native factory at load; tests use the store's own in-memory form.
export const NitroModules = {
  createHybridObject: () => {
    throw new Error('No native modules in tests');
  },
};

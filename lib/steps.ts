/** Named things to do at one moment. The features that know how register them; an absent one has nothing to do. */
export function createSteps<Name extends string>() {
  const steps = new Map<Name, () => unknown>();
  return {
    register: (name: Name, step: () => unknown): void => {
      steps.set(name, step);
    },
    /** Waits for the step. Never fails: what cannot be done must not hold up the rest. */
    run: async (name: Name): Promise<void> => {
      try {
        await steps.get(name)?.();
      } catch {
        // Ignored, as above.
      }
    },
  };
}

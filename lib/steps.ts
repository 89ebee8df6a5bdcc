/** Named steps, registered by the features that implement them. Running an unregistered one does nothing. */
export function createSteps<Name extends string>() {
  const steps = new Map<Name, () => unknown>();
  return {
    register: (name: Name, step: () => unknown): void => {
      steps.set(name, step);
    },
    /** Waits for the step. Never rejects, so that a failed step doesn't stop the next ones. */
    run: async (name: Name): Promise<void> => {
      try {
        await steps.get(name)?.();
      } catch {
        // The next steps must still run.
      }
    },
  };
}

/** Waits until the condition holds. The error names the condition if it never does. */
export async function until(holds: () => unknown): Promise<void> {
  const deadline = Date.now() + 4_000;
  while (!holds()) {
    if (Date.now() > deadline) throw new Error(`Never: ${holds}`);
    await settle();
  }
}

/** Lets pending promises and callbacks run. */
export const settle = () => new Promise<void>((resolve) => setImmediate(resolve));

/** Waits until something holds; says what it was when it never does. */
export async function until(holds: () => unknown): Promise<void> {
  const deadline = Date.now() + 4_000;
  while (!holds()) {
    if (Date.now() > deadline) throw new Error(`Never: ${holds}`);
    await settle();
  }
}

/** Lets everything run that can go on by itself. */
export const settle = () => new Promise<void>((resolve) => setImmediate(resolve));

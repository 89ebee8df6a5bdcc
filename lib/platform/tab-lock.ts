/** A phone has no tabs, so the task runs at once. */
export const inOneTabAtATime = <T>(_name: string, task: () => Promise<T>): Promise<T> => task();

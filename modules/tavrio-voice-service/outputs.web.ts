/** Browsers choose the output themselves. */
export const voiceOutputs = {
  list: async (): Promise<string[]> => ['speaker'],
  select: async (_name: string): Promise<void> => {},
  has: (_name: string): boolean => false,
  route: (_name: string): boolean => false,
};

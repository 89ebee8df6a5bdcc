/** The browser keeps its own Google session; there is nothing of ours to forget. */
export async function signOutOfGoogle(_webClientId: string): Promise<void> {}

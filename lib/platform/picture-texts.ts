/** A phone passes over pictures that say nothing of themselves. */
export {};

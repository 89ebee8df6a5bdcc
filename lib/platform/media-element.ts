// The phone's players tell nobody when they are stopped before they have begun.
export {};

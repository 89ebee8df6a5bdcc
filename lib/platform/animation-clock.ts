// On the phone, frames and animations share one clock.
export {};

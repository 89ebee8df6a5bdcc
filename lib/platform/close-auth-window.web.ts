// The library goes on listening for a window that the user closed, for up to a second. A new one opened meanwhile would
// answer the old listener, and whoever waits for the new one would wait for ever.
export { dismissAuthSession as closeAuthWindow } from 'expo-web-browser';

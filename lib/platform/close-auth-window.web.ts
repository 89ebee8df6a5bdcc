// After the user closes a window, the library listens for its result for up to another second. A new window
// would answer that old listener, and its own caller would wait for ever.
export { dismissAuthSession as closeAuthWindow } from 'expo-web-browser';

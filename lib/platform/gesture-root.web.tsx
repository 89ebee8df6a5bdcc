// In a browser, gestures need no special view around them.
export { View as GestureRoot } from 'react-native';

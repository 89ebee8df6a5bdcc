// In a browser, gestures are found without a view of their own around them.
export { View as GestureRoot } from 'react-native';

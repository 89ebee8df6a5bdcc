/*
 * Mounts the list page alone in a browser document, without router or tabs, as soon as the module
 * is loaded.
 */
import { AppRegistry, View } from 'react-native';
import { ListPage } from './list-page';

const App = () => (
  <View style={{ position: 'absolute', inset: 0, backgroundColor: '#120626' }}>
    <ListPage />
  </View>
);
// Must come before runApplication, which finds the component by this name.
AppRegistry.registerComponent('m', () => App);
const root = document.createElement('div');
// Fills the window, which gives the list a bounded height.
root.style.cssText = 'position:absolute;inset:0;display:flex';
document.body.appendChild(root);
AppRegistry.runApplication('m', { rootTag: root });

// Each part of a drawing reports its place when it first appears, which nothing here needs. Reanimated answers every report by
// setting all running animations anew, in the middle of drawing the screen. With many icons at once, cheap phones hang:
// software-mansion/react-native-reanimated, issue 10280. It is fixed in the versions for React Native 0.87: remove this
// file then.
const changeLibrary = require('./change-library.cjs');

const REPORT =
  'if (eventDispatcher != null) {\n      eventDispatcher.dispatchEvent(\n        new SvgOnLayoutEvent(';

module.exports = (config) =>
  changeLibrary(config, {
    library: 'react-native-svg',
    path: 'android/src/main/java/com/horcrux/svg/VirtualView.java',
    before: REPORT,
    after: REPORT.replace('eventDispatcher != null', 'false'),
  });

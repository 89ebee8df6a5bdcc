import { fireEvent, render, screen } from '@testing-library/react-native';
import { PhotoViewer } from './photo-viewer';

const finger = (pageX: number) => ({ pageX, pageY: 400 });

test.each([
  ['a tap closes the photo', [finger(103)], 1],
  ['a swipe leaves it open', [finger(160)], 0],
  ['a pinch leaves it open', [finger(103), finger(250)], 0],
])('%s', async (_, touches, closings) => {
  const onClose = jest.fn();
  await render(<PhotoViewer uri="https://photos.test/a.jpg" filePrefix="photo" onClose={onClose} />);
  const photo = screen.getByLabelText('Close photo');
  const event = (nativeEvent: object) => ({
    nativeEvent,
    persist: () => {},
    currentTarget: { measure: () => {} },
  });
  await fireEvent(photo, 'responderGrant', event({ ...finger(100), touches: [finger(100)] }));
  await fireEvent(photo, 'responderMove', event({ ...touches[0], touches }));
  await fireEvent(photo, 'responderRelease', event({ ...touches[0], touches: [] }));
  expect(onClose).toHaveBeenCalledTimes(closings);
});

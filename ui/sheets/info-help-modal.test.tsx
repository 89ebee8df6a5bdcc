import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { backLayerRegistry } from '../back-layers';
import { HELP_ILLUSTRATIONS, InfoHelpModal, resolveHelpIllustration } from './info-help-modal';

test.each([
  ['illustration_agency_targets', HELP_ILLUSTRATIONS.illustration_agency_targets],
  [7, 7],
  ['HTTPS://cdn/a.png', { uri: 'HTTPS://cdn/a.png' }],
  ['data:image/png;base64,AA', { uri: 'data:image/png;base64,AA' }],
  ['http://cdn/a.png', undefined],
  ['constructor', undefined],
  ['', undefined],
])('resolves the picture %p of a help sheet to %p', (image, source) =>
  expect(resolveHelpIllustration(image)).toEqual(source),
);

test('calls `onClose` for every way of closing a help sheet', async () => {
  const onClose = jest.fn();
  await render(<InfoHelpModal visible title="Rules" sections={[{ title: 'How' }]} onClose={onClose} />);
  // Just after it has appeared, the backdrop ignores presses.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1_000);
  for (const label of ['Close help dialog', 'Close', 'Got It!'])
    await fireEvent.press(screen.getByLabelText(label));
  backLayerRegistry.handleBack();
  expect(onClose).toHaveBeenCalledTimes(4);
  jest.restoreAllMocks();
});

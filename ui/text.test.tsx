import { render, screen } from '@testing-library/react-native';
import { Text } from './text';
import { typography } from './theme';

// A phone that is asked for a bolder cut of a font with one weight draws its system font instead.
test('leaves the weight of a display face to the font itself', async () => {
  await render(
    <>
      <Text style={typography.display}>Lounge</Text>
      <Text style={typography.caption}>12 inside</Text>
    </>,
  );
  expect(screen.getByText('Lounge')).toHaveStyle({
    fontFamily: typography.display.fontFamily,
    fontWeight: 'normal',
  });
  expect(screen.getByText('12 inside')).toHaveStyle({ fontWeight: '500' });
});

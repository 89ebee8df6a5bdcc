import { render, screen } from '@testing-library/react-native';
import { StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { Text } from './text';
import { fonts } from './theme';

const PLAIN = { fontFamily: 'phone', fontWeight: 'normal' };

async function styleOf(words: string, style: TextStyle): Promise<TextStyle> {
  await render(<Text style={style}>{words}</Text>);
  return StyleSheet.flatten(screen.getByText(words).props.style);
}

test.each([
  ['Welcome', fonts.displayBold],
  ['स्वागत है', fonts.displayBold],
  ['স্বাগত', fonts.bengaliDisplayBold],
  ['أهلاً بك', 'sans-serif'],
])('shows %s in the font %s, and as bold as intended', async (words, fontFamily) => {
  const style = await styleOf(words, { fontFamily: fonts.displayBold });
  // Each weight of our own fonts is a font of its own.
  expect(style).toMatchObject({ fontFamily, fontWeight: fontFamily === 'sans-serif' ? '700' : 'normal' });
});

test('adds padding for marks without taking up more space', async () => {
  const { paddingTop, marginTop, paddingBottom, marginBottom } = await styleOf('से आगे', {
    fontSize: 20,
    marginVertical: 6,
    paddingTop: 2,
  });
  expect(paddingTop).toBeGreaterThan(4);
  expect(Number(paddingTop) + Number(marginTop)).toBe(8);
  expect(Number(paddingBottom) + Number(marginBottom)).toBe(6);
});

test('does not pad a text that has a background', async () => {
  const label = { backgroundColor: '#fff', paddingVertical: 3 };
  expect(await styleOf('नया', label)).toEqual({ ...PLAIN, ...label });
});

test('gives each text a font and a weight, but not to the texts inside it', async () => {
  await render(
    <Text style={{ fontWeight: '700' }}>
      Won <Text>50</Text>
    </Text>,
  );
  const lookOf = (words: string | RegExp) => StyleSheet.flatten(screen.getByText(words).props.style);
  expect([lookOf(/Won/), lookOf('50')]).toEqual([{ ...PLAIN, fontWeight: '700' }, {}]);
  expect(await styleOf('Chai', {})).toEqual(PLAIN);
});

test.each<[TextProps, number | undefined]>([
  [{ numberOfLines: 1 }, 1.3],
  [{ numberOfLines: 1, maxFontSizeMultiplier: undefined }, 1.3],
  [{ numberOfLines: 1, maxFontSizeMultiplier: 1.1 }, 1.1],
  [{}, undefined],
])(
  'limits how much a large font setting enlarges a text, but only with `numberOfLines`: %j',
  async (props, most) => {
    await render(<Text {...props}>Chai</Text>);
    expect(screen.getByText('Chai').props.maxFontSizeMultiplier).toBe(most);
  },
);

import { render } from '@testing-library/react-native';
import { memo, useEffect } from 'react';
import { useEvent } from './use-event';

const seen: string[] = [];
const Draft = memo(function Draft({ text, mention }: { text: string; mention: string }) {
  const add = useEvent((name: string) => seen.push(text + name));
  useEffect(() => {
    if (mention) add(mention);
  }, [mention]);
  return null;
});

test('gives an effect the values of the last render, even inside memo', async () => {
  const view = await render(<Draft text="" mention="" />);
  await view.rerender(<Draft text="Hello " mention="" />);
  await view.rerender(<Draft text="Hello " mention="@Asha" />);
  expect(seen).toEqual(['Hello @Asha']);
});

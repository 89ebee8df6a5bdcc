import { act, render, screen } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { setSheetOpen } from '@/lib/open-sheet';
import { ModalWindow } from './modal-window';
import { InSight, useActive } from './use-active';

const mockApp = { state: 'active', listeners: new Set<() => void>() };
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => mockApp.state,
  onAppStateChange: (listener: () => void) => {
    mockApp.listeners.add(listener);
    return () => mockApp.listeners.delete(listener);
  },
}));

/** The navigation object of a screen, with only the parts about its focus. */
function fakeScreen() {
  const listeners = new Set<() => void>();
  let isFocused = true;
  return {
    navigation: {
      isFocused: () => isFocused,
      addListener: (_event: string, listener: () => void) => {
        listeners.add(listener);
        return () => listeners.delete(listener);
      },
    } as unknown as ComponentProps<typeof NavigationContext>['value'],
    setFocused(focused: boolean) {
      isFocused = focused;
      for (const listener of listeners) listener();
    },
  };
}

const setAppState = (state: string) => {
  mockApp.state = state;
  for (const listener of mockApp.listeners) listener();
};

function Decoration({ name, ...options }: { name: string } & Parameters<typeof useActive>[0]) {
  return <Text testID={name}>{useActive(options) ? 'moves' : 'rests'}</Text>;
}

const moving = (...names: string[]) =>
  names.filter(
    (name) => screen.getByTestId(name, { includeHiddenElements: true }).props.children === 'moves',
  );

test('animates a decoration only while it can be seen', async () => {
  const { navigation, setFocused } = fakeScreen();
  await render(
    <>
      <NavigationContext value={navigation}>
        <Decoration name="plain" />
        <Decoration name="under sheets" allowWithSheet />
        <Decoration name="anywhere" requireFocus={false} />
      </NavigationContext>
      <Decoration name="outside" />
    </>,
  );
  const all = ['plain', 'under sheets', 'anywhere', 'outside'];
  expect(moving(...all)).toEqual(all);

  await act(() => setSheetOpen(true));
  expect(moving(...all)).toEqual(['under sheets']);
  await act(() => setSheetOpen(false));

  await act(() => setFocused(false));
  expect(moving(...all)).toEqual(['anywhere', 'outside']);

  await act(() => setAppState('background'));
  expect(moving(...all)).toEqual([]);
  await act(() => {
    setFocused(true);
    setAppState('active');
  });
  expect(moving(...all)).toEqual(all);
});

test('pauses decorations that are scrolled away or behind an opaque modal, but not those in it', async () => {
  const page = (isOpen: boolean) => (
    <>
      <Decoration name="screen" />
      <InSight value={false}>
        <Decoration name="scrolled away" />
      </InSight>
      <ModalWindow visible>
        <Decoration name="sheet" />
      </ModalWindow>
      <ModalWindow visible={isOpen} isOpaque>
        <Decoration name="game" />
        <ModalWindow visible>
          <Decoration name="dialog" />
        </ModalWindow>
      </ModalWindow>
    </>
  );
  await render(page(false));
  expect(moving('screen', 'scrolled away', 'sheet')).toEqual(['screen', 'sheet']);
  await screen.rerender(page(true));
  expect(moving('screen', 'sheet', 'game', 'dialog')).toEqual(['game', 'dialog']);
});

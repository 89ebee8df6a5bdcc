import createDOMProps from './element-states.web';

test('the arrow keys move a slider, sideways only if it has actions for the sides', () => {
  const moved: string[] = [];
  const press = (names: string[], ...keys: string[]) => {
    const { onKeyDown, tabIndex } = createDOMProps(
      'div',
      {
        accessible: true,
        accessibilityRole: 'adjustable',
        accessibilityActions: names.map((name) => ({ name })),
        onAccessibilityAction: ({ nativeEvent }) => moved.push(nativeEvent.actionName),
      },
      {},
    ) as { onKeyDown: (event: unknown) => void; tabIndex: string };
    expect(tabIndex).toBe('0');
    for (const key of keys) onKeyDown({ key, preventDefault() {} });
  };
  press(['increment', 'decrement'], 'ArrowRight', 'ArrowDown', 'Enter', 'Tab');
  press(['increment', 'decrement', 'Left', 'Right'], 'ArrowUp', 'ArrowLeft');
  expect(moved).toEqual(['increment', 'decrement', 'increment', 'Left']);
});

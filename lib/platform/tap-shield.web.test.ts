test('only the button that got the first click of a double click gets the second one', () => {
  let click = (_event: object) => {};
  Object.assign(globalThis, {
    document: { addEventListener: (_: string, listen: typeof click) => (click = listen) },
  });
  require('./tap-shield.web');
  const isLost = (button: string, event: object) => {
    const stopPropagation = jest.fn();
    const target = { closest: () => button };
    click({
      target,
      clientX: 0,
      clientY: 0,
      timeStamp: 0,
      detail: 1,
      stopPropagation,
      preventDefault() {},
      ...event,
    });
    return stopPropagation.mock.calls.length > 0;
  };
  expect([
    isLost('Room', {}),
    isLost('Seat', { detail: 2 }),
    isLost('Seat', {}),
    isLost('Chip', { pointerType: 'touch', timeStamp: 1_000 }),
    isLost('Chip', { pointerType: 'touch', timeStamp: 1_200 }),
    isLost('Pay', { pointerType: 'touch', timeStamp: 1_400 }),
    isLost('Pay', { pointerType: 'touch', timeStamp: 2_000 }),
  ]).toEqual([false, true, false, false, false, true, false]);
});

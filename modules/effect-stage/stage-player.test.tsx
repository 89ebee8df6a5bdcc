import { act, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { AppState, Text } from 'react-native';
import type { StagePlay, StageSign } from './effect-stage';
import { StagePlayer, useStageHasFailed, WarmStage } from './stage-player';

interface Page {
  plays: StagePlay[];
  readFile: (src: string) => Promise<string>;
  onSign: (sign: StageSign) => Promise<void>;
  dom: { onRenderProcessGone: () => void };
}

/** The last props of each page that is open. */
const mockPages = new Set<{ props: Page }>();
function MockPage(props: Page) {
  const [page] = useState({ props });
  page.props = props;
  useEffect(() => {
    mockPages.add(page);
    return () => void mockPages.delete(page);
  }, [page]);
  return null;
}
jest.mock('./stage-page', () => ({ __esModule: true, default: MockPage }));
jest.mock('./measure', () => ({ measure: async () => ({ x: 0, y: 0, width: 300, height: 300 }) }));
jest.mock('expo-file-system', () => ({
  File: jest.fn((uri: string) => ({ base64: async () => `content of ${uri}` })),
}));

const page = () => [...mockPages].at(-1)?.props;
const sign = (one: StageSign) => act(async () => void (await page()?.onSign(one)));
/** Lays out all places as squares of these sizes, in order. */
const layOut = (...sides: number[]) =>
  act(async () => {
    const places = screen.container.queryAll((node) => Boolean(node.props.onLayout));
    places.forEach((place, index) => {
      const side = sides[index];
      place.props.onLayout({ nativeEvent: { layout: { x: 0, y: 0, width: side, height: side } } });
    });
  });

const player = (name: string, more: Partial<Parameters<typeof StagePlayer>[0]> = {}) => (
  <StagePlayer key={name} format="vap" src={`${name}.mp4`} still={<Text>{name}</Text>} {...more} />
);

test('shows the still picture in small places, and in large ones unless the animation is visible', async () => {
  const onStart = jest.fn();
  await render(
    <>
      {player('frame')}
      {player('ride', { onStart })}
    </>,
  );
  await layOut(60, 300);
  expect(mockPages.size).toBe(1);
  await sign({ type: 'awake' });
  const [play] = page()?.plays ?? [];
  expect(play).toMatchObject({ src: 'ride.mp4', place: { width: 300 } });
  expect(await page()?.readFile('ride.mp4')).toBe('data:application/octet-stream;base64,content of ride.mp4');
  await expect(page()?.readFile('frame.mp4')).rejects.toThrow();

  expect(screen.getByText('ride')).toBeTruthy();
  await sign({ type: 'started', id: play?.id ?? '' });
  expect(onStart).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('ride')).toBeNull();
  expect(screen.getByText('frame')).toBeTruthy();
  await sign({ type: 'failed', id: play?.id ?? '', message: 'The file ends here.' });
  expect(screen.getByText('ride')).toBeTruthy();
});

test('gives the only stage for sheets to the newest of the places that still exist', async () => {
  const sheet = (names: string[]) => (
    <>{names.map((name) => player(name, { loop: true, isInSheet: true }))}</>
  );
  await render(sheet(['first', 'second']));
  await layOut(300, 300);
  await sign({ type: 'awake' });
  expect([...mockPages].map(({ props }) => props.plays[0]?.src)).toEqual(['second.mp4']);
  await screen.rerender(sheet(['first']));
  await sign({ type: 'awake' });
  expect([...mockPages].map(({ props }) => props.plays[0]?.src)).toEqual(['first.mp4']);
});

test('plays without sound while the stage is muted', async () => {
  const room = (isMuted: boolean) => <WarmStage isMuted={isMuted}>{player('dragon')}</WarmStage>;
  await render(room(true));
  await layOut(300);
  await sign({ type: 'awake' });
  expect(page()?.plays).toMatchObject([{ muted: true }]);
  await screen.rerender(room(false));
  expect(page()?.plays).toMatchObject([{ muted: false }]);
});

/** An effect that is drawn by ordinary views if the stage has failed. */
function Gift() {
  return <Text>{useStageHasFailed() ? 'drawn' : 'playing'}</Text>;
}

test('draws an effect without the stage when the web view crashes, and plays the next in a new web view', async () => {
  const room = (gift: string) => (
    <WarmStage>
      <Gift key={`${gift}'s words`} />
      {player(gift)}
    </WarmStage>
  );
  await render(room('dragon'));
  await layOut(300);
  await sign({ type: 'awake' });
  expect(page()?.plays).toHaveLength(1);

  Object.assign(AppState, { currentState: 'active' });
  const [first] = mockPages;
  await act(async () => page()?.dom.onRenderProcessGone());
  expect(screen.getByText('drawn')).toBeTruthy();
  expect(mockPages.size).toBe(1);
  expect(mockPages.has(first!)).toBe(false);
  await sign({ type: 'awake' });
  // An effect that has been replaced stays so.
  expect(screen.getByText('drawn')).toBeTruthy();
  await screen.rerender(room('lion'));
  expect(screen.getByText('playing')).toBeTruthy();
});

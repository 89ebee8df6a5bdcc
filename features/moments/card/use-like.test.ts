/*
 * Checks how the like button behaves when taps and responses overlap. The requests stay open until
 * a test answers or refuses them, so each test decides the exact order of events.
 */
import { act, renderHook } from '@testing-library/react-native';
import { ApiError } from '@/lib/api/error';
import type { LikeResult } from '@/shared/wire/social';
import { useLike } from './use-like';

/** The like button of something that two other people like. The test responds to each request itself. */
async function likeable() {
  const requests: { give: (answer: LikeResult) => void; refuse: (error: unknown) => void }[] = [];
  const send = () =>
    new Promise<LikeResult>((give, refuse) => {
      requests.push({ give, refuse });
    });
  const { result } = await renderHook(() => useLike({ liked: false, likeCount: 2 }, send, []));
  return {
    requests,
    shown: () => `${result.current.liked} ${result.current.likeCount}`,
    tap: () => act(async () => result.current.toggle()),
    // Settles the newest request. Two others like the thing, so the count is 3 with the user's
    // like and 2 without.
    answer: (liked: boolean) => act(async () => requests.at(-1)?.give({ liked, likeCount: liked ? 3 : 2 })),
    refuse: () => act(async () => requests.at(-1)?.refuse(new ApiError('No', 403))),
  };
}

test('shows no like if the user takes it back before the first response', async () => {
  const heart = await likeable();
  await heart.tap();
  await heart.tap();
  expect(heart.shown()).toBe('false 2');
  // This response belongs to the first tap, which the second has already reversed, so the hook
  // must send another request.
  await heart.answer(true);
  expect(heart.requests).toHaveLength(2);
  await heart.answer(false);
  expect(heart.shown()).toBe('false 2');
  expect(heart.requests).toHaveLength(2);
});

test('a refused tap restores the state of the previous response', async () => {
  const heart = await likeable();
  await heart.tap();
  await heart.answer(true);
  await heart.tap();
  expect(heart.shown()).toBe('false 2');
  // The state to return to is the confirmed "true 3", not the initial "false 2".
  await heart.refuse();
  expect(heart.shown()).toBe('true 3');
});

import { act, renderHook } from '@testing-library/react-native';
import { ApiError } from '@/lib/api/error';
import type { LikeResult } from '@/shared/wire/social';
import { useLike } from './use-like';

/** A like button for something with two likes of others. The test gives each response itself. */
async function likeable() {
  const answers: { give: (answer: LikeResult) => void; refuse: (error: unknown) => void }[] = [];
  const send = () =>
    new Promise<LikeResult>((give, refuse) => {
      answers.push({ give, refuse });
    });
  const { result } = await renderHook(() => useLike({ liked: false, likeCount: 2 }, send, []));
  return {
    answers,
    shown: () => `${result.current.liked} ${result.current.likeCount}`,
    tap: () => act(async () => result.current.toggle()),
    answer: (liked: boolean) => act(async () => answers.at(-1)?.give({ liked, likeCount: liked ? 3 : 2 })),
    refuse: () => act(async () => answers.at(-1)?.refuse(new ApiError('No', 403))),
  };
}

test('shows no like if the user takes it back before the first response', async () => {
  const heart = await likeable();
  await heart.tap();
  await heart.tap();
  expect(heart.shown()).toBe('false 2');
  await heart.answer(true);
  expect(heart.answers).toHaveLength(2);
  await heart.answer(false);
  expect(heart.shown()).toBe('false 2');
  expect(heart.answers).toHaveLength(2);
});

test('a refused tap restores the state of the previous response', async () => {
  const heart = await likeable();
  await heart.tap();
  await heart.answer(true);
  await heart.tap();
  expect(heart.shown()).toBe('false 2');
  await heart.refuse();
  expect(heart.shown()).toBe('true 3');
});

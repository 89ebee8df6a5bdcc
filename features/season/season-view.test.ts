import { ApiError } from '@/lib/api/error';
import { chooseView } from './season-view';

const refusal = (status: number, code?: string) => new ApiError('Words of the server', status, code);
const loaded = (data: object = {}) => ({ data, error: null, isPending: false });
const failed = (error: unknown) => ({ error, isPending: false });
const season = { id: 's', number: 1, endsAt: '' };
const gap = { isGap: true, nextSeasonNumber: 2 };

test.each([
  ['waits for the season', { error: null, isPending: true }, loaded(), 'loading'],
  ['waits for the progress where there is none', loaded(), { error: null, isPending: true }, 'loading'],
  ['shows a season whose progress is late', loaded({ season }), { error: null, isPending: true }, 'season'],
  ['asks for an update', failed(refusal(400, 'UPDATE_REQUIRED')), loaded(), 'update'],
  ['asks for it when only the progress is refused', loaded({ season }), failed(refusal(426)), 'update'],
  ['tells of a failure', failed(refusal(500)), loaded(), 'failed'],
  ['tells of a lost connection', failed(new TypeError('Failed to fetch')), loaded(), 'failed'],
  ['keeps the season that it knows', { ...loaded({ season }), error: refusal(500) }, loaded(), 'season'],
  ['lets go of one that has ended', { ...loaded({ season }), error: refusal(404) }, loaded(), 'none'],
  ['knows that there is none', failed(refusal(404)), loaded(), 'none'],
  ['believes the progress about a pause', failed(refusal(404)), loaded({ gap }), 'gap'],
  ['pauses', loaded({ season: null, isGap: true, gap }), loaded(), 'gap'],
  ['shows a season whose progress failed', loaded({ season }), failed(refusal(500)), 'season'],
])('%s', (_, current, mine, kind) => {
  expect(chooseView(current as never, mine as never).kind).toBe(kind);
});

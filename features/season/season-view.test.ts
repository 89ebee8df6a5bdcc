/*
 * Checks, case by case, which kind of view chooseView picks for a pair of query results. In each
 * row the first result belongs to the season and the second to the user's progress. Only the kind
 * is compared, so messages and payloads are not covered.
 */
import { ApiError } from '@/lib/api/error';
import { chooseView } from './season-view';

const refusal = (status: number, code?: string) => new ApiError('Words of the server', status, code);
/**
 * Without an argument the answer is empty: it has neither a season nor a gap.
 */
const loaded = (data: object = {}) => ({ data, error: null, isPending: false });
/**
 * Has no data, like a first load that failed. A failed refresh is built by adding an error to a
 * loaded result instead.
 */
const failed = (error: unknown) => ({ error, isPending: false });
const season = { id: 's', number: 1, endsAt: '' };
const gap = { isGap: true, nextSeasonNumber: 2 };

test.each([
  ['shows a spinner while the season loads', { error: null, isPending: true }, loaded(), 'loading'],
  [
    'shows a spinner while the progress loads',
    loaded({ season }),
    { error: null, isPending: true },
    'loading',
  ],
  ['requires an update if the server does', failed(refusal(400, 'UPDATE_REQUIRED')), loaded(), 'update'],
  [
    'requires an update even if only the progress is refused',
    loaded({ season }),
    failed(refusal(426)),
    'update',
  ],
  ['reports a server error', failed(refusal(500)), loaded(), 'failed'],
  ['reports a lost connection', failed(new TypeError('Failed to fetch')), loaded(), 'failed'],
  [
    'keeps showing the season if a refresh fails',
    { ...loaded({ season }), error: refusal(500) },
    loaded(),
    'season',
  ],
  [
    'removes a season that no longer exists',
    { ...loaded({ season }), error: refusal(404) },
    loaded(),
    'none',
  ],
  ['shows that there is no season', failed(refusal(404)), loaded(), 'none'],
  ['shows a pause that only the progress reports', failed(refusal(404)), loaded({ gap }), 'gap'],
  ['shows the pause between two seasons', loaded({ season: null, isGap: true, gap }), loaded(), 'gap'],
  ['shows the season if only its progress fails', loaded({ season }), failed(refusal(500)), 'season'],
])('%s', (_, current, mine, kind) => {
  // The casts let the incomplete objects of the table pass the type check.
  expect(chooseView(current as never, mine as never).kind).toBe(kind);
});

// What tests ask the sandbox to do wrong, and what it remembers of the requests it got.

export interface PlannedAnswer {
  method: string;
  /** An exact path, or one with "*" for any text. */
  path: string;
  /** Absent: the real answer, only later. */
  status?: number;
  body?: unknown;
  delayMs: number;
  /** The call is carried out, but its answer never arrives. */
  isLost: boolean;
  /** How many calls it still holds for. */
  times: number;
}

export interface LoggedRequest {
  method: string;
  path: string;
  status: number | null;
  userId: string | null;
  at: number;
}

const matches = (pattern: string, path: string) =>
  pattern === path ||
  (pattern.includes('*') &&
    new RegExp(`^${pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')}$`).test(path));

/** The next planned answer for a request, used up by this call. */
export function takePlannedAnswer(
  planned: PlannedAnswer[],
  method: string,
  path: string,
): PlannedAnswer | null {
  const index = planned.findIndex(
    (answer) => (answer.method === '*' || answer.method === method) && matches(answer.path, path),
  );
  const answer = planned[index];
  if (!answer) return null;
  answer.times -= 1;
  if (answer.times <= 0) planned.splice(index, 1);
  return answer;
}

const MAX_REQUESTS = 20_000;

/** Notes a request; of a long run only the later part is kept. */
export function logRequest(requests: LoggedRequest[], request: LoggedRequest): void {
  if (requests.length >= MAX_REQUESTS) requests.splice(0, MAX_REQUESTS / 2);
  requests.push(request);
}

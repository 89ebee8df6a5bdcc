// Faults that tests plan, and the log of requests.

export interface PlannedAnswer {
  method: string;
  /** An exact path, or a pattern in which "*" stands for any text. */
  path: string;
  /** Without a status, the real answer is given after the delay. */
  status?: number;
  body?: unknown;
  delayMs: number;
  /** The call is carried out, but its response never arrives. */
  isLost: boolean;
  /** For how many more calls it applies. */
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

/** Takes the next planned answer that fits the request, and counts it as used. */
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

/** Logs a request. When the log is full, its older half is dropped. */
export function logRequest(requests: LoggedRequest[], request: LoggedRequest): void {
  if (requests.length >= MAX_REQUESTS) requests.splice(0, MAX_REQUESTS / 2);
  requests.push(request);
}

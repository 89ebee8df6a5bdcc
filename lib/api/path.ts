/**
 * Builds a request path and encodes each value, so that it stays one segment: apiPath`/rooms/${id}/info`.
 * Works for the values of a query string, too.
 */
export function apiPath(texts: TemplateStringsArray, ...values: (string | number | boolean)[]): string {
  return texts.reduce((path, text, i) => path + segment(values[i - 1]!) + text);
}

function segment(value: string | number | boolean): string {
  const text = String(value);
  // Encoding doesn't change these, and they would lead to another path.
  if (text === '' || text === '.' || text === '..') throw new Error(`Not a path segment: "${text}"`);
  return encodeURIComponent(text);
}

/**
 * Builds a request path whose every value is one segment, whatever it holds: apiPath`/rooms/${id}/info`.
 * Serves the values of a query string as well.
 */
export function apiPath(texts: TemplateStringsArray, ...values: (string | number | boolean)[]): string {
  return texts.reduce((path, text, i) => path + segment(values[i - 1]!) + text);
}

function segment(value: string | number | boolean): string {
  const text = String(value);
  // Encoding leaves these as they are, and they would name another path.
  if (text === '' || text === '.' || text === '..') throw new Error(`Not a path segment: "${text}"`);
  return encodeURIComponent(text);
}

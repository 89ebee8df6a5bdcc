// The sandbox stores addresses of its own files as paths and sends them as full URLs,
// because it has several origins.
const OWN_PATH = /^\/(?:cdn|m)\//;

export const isOwnPath = (address: string): boolean => OWN_PATH.test(address);

/** The value as JSON, in which paths of own files are URLs below `origin`. */
export const toWire = (value: unknown, origin: string): string =>
  JSON.stringify(value, (_key, item) =>
    typeof item === 'string' && OWN_PATH.test(item) ? origin + item : item,
  );

/** The parsed JSON, in which URLs of own files are paths again. */
export const fromWire = (json: string, origin: string): unknown =>
  JSON.parse(json, (key, item) => {
    if (key === '__proto__') return undefined;
    if (typeof item !== 'string' || !item.startsWith(origin)) return item;
    const path = item.slice(origin.length);
    return OWN_PATH.test(path) ? path : item;
  });

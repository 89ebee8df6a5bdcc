// Own files are named by path inside the sandbox and by full address outside: one server answers on several origins.
const OWN_PATH = /^\/(?:cdn|m)\//;

export const isOwnPath = (address: string): boolean => OWN_PATH.test(address);

/** JSON text in which the paths of own files are addresses below `origin`. */
export const toWire = (value: unknown, origin: string): string =>
  JSON.stringify(value, (_key, item) =>
    typeof item === 'string' && OWN_PATH.test(item) ? origin + item : item,
  );

/** The parsed JSON text, with addresses of own files turned back into paths. */
export const fromWire = (json: string, origin: string): unknown =>
  JSON.parse(json, (key, item) => {
    if (key === '__proto__') return undefined;
    if (typeof item !== 'string' || !item.startsWith(origin)) return item;
    const path = item.slice(origin.length);
    return OWN_PATH.test(path) ? path : item;
  });

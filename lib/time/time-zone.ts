// The phone's JavaScript engine remembers the time zone for all dates near those that it has seen. After a flight, "8 PM" would
// still be that of the old country, although the phone's own formats already follow the new one.
import { onAppStateChange } from '../platform/app-state';

const YEAR_MS = 31_557_600_000;

/** Only a date far from all others makes the engine read the time zone again. So each return names another one. */
onAppStateChange((state) => {
  if (state === 'active') new Date(Date.now() + (1 + 9 * Math.random()) * YEAR_MS).getTimezoneOffset();
});

/** Formats dates like the phone. The formatter is kept, as making one is slow, but not for another time zone. */
export function phoneFormat(form: Intl.DateTimeFormatOptions): (date: Date | number) => string {
  let offset: number | undefined;
  let formatter: Intl.DateTimeFormat;
  return (date) => {
    const offsetNow = new Date().getTimezoneOffset();
    if (offsetNow !== offset) formatter = new Intl.DateTimeFormat(undefined, form);
    offset = offsetNow;
    return formatter.format(date);
  };
}

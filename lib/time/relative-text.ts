// Relative times for phones whose JavaScript engine has no Intl.RelativeTimeFormat. Languages that don't ship
// with the application get English.

type Unit = 'second' | 'minute' | 'hour' | 'day' | 'week' | 'month' | 'year';

interface RelativeTexts {
  /** Counts that have a text of their own. */
  words: Record<string, string>;
  /** "#" stands for the count, "~" for the English plural's s. */
  ago: string;
  ahead: Record<Unit, string>;
}

const TEXTS: Record<'en' | 'hi' | 'bn', RelativeTexts> = {
  en: {
    words: {
      '0 second': 'now',
      '1 day': 'tomorrow',
      '1 week': 'next week',
      '1 month': 'next month',
      '1 year': 'next year',
    },
    ago: '# second~ ago',
    ahead: {
      second: 'in # second~',
      minute: 'in # minute~',
      hour: 'in # hour~',
      day: 'in # day~',
      week: 'in # week~',
      month: 'in # month~',
      year: 'in # year~',
    },
  },
  hi: {
    words: {
      '0 second': 'अब',
      '1 day': 'कल',
      '2 day': 'परसों',
      '1 week': 'अगला सप्ताह',
      '1 month': 'अगला माह',
      '1 year': 'अगला वर्ष',
    },
    ago: '# सेकंड पहले',
    ahead: {
      second: '# सेकंड में',
      minute: '# मिनट में',
      hour: '# घंटे में',
      day: '# दिन में',
      week: '# सप्ताह में',
      month: '# माह में',
      year: '# वर्ष में',
    },
  },
  bn: {
    words: {
      '-1 second': '১ সেকেন্ড আগে',
      '0 second': 'এখন',
      '1 day': 'আগামীকাল',
      '2 day': 'আগামী পরশু',
      '1 week': 'পরের সপ্তাহ',
      '1 month': 'পরের মাস',
      '1 year': 'পরের বছর',
    },
    ago: '# সেকেন্ড পূর্বে',
    ahead: {
      second: '# সেকেন্ডে',
      minute: '# মিনিটে',
      hour: '# ঘণ্টায়',
      day: '# দিনের মধ্যে',
      week: '# সপ্তাহে',
      month: '# মাসে',
      year: '# বছরে',
    },
  },
};

/** A negative count is in the past, which `formatRelative` always counts in seconds. */
export function relativeText(language: string, count: number, unit: Unit): string {
  const known = language === 'hi' || language === 'bn' ? language : 'en';
  const { words, ago, ahead } = TEXTS[known];
  const own = words[`${count} ${unit}`];
  if (own) return own;
  const size = Math.abs(count);
  return (count < 0 ? ago : ahead[unit])
    .replace('#', new Intl.NumberFormat(known).format(size))
    .replace('~', size === 1 ? '' : 's');
}

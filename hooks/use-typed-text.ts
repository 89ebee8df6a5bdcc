import { useRef, useState } from 'react';

/**
 * The text of a field, a function that changes it, and one that returns the newest text. Send what the latter returns: a busy
 * phone collects the last letters and the press of "Send", and React handles them all before it renders again.
 */
export function useTypedText(atFirst: string | (() => string) = '') {
  const [text, setText] = useState(atFirst);
  const newest = useRef(text);
  const write = (typed: string) => {
    newest.current = typed;
    setText(typed);
  };
  return [text, write, () => newest.current] as const;
}

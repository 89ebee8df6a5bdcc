import { type RefObject, useLayoutEffect, useRef, useState } from 'react';

/**
 * Handlers made once, which act on the parameters of the latest drawing: seats and chat lines that hold them are not
 * drawn again because the screen was. What a handler does in the very tap that changes a store still sees the
 * parameters from before that change.
 */
export function useHandlers<Params, Handlers>(
  create: (latest: Readonly<RefObject<Params>>) => Handlers,
  params: Params,
): Handlers {
  const latest = useRef(params);
  useLayoutEffect(() => {
    latest.current = params;
  });
  const [handlers] = useState(() => create(latest));
  return handlers;
}

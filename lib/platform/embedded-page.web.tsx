import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEvent } from '../use-event';
import type { EmbeddedPageProps } from './embedded-page';

export type { EmbeddedPageHandle } from './embedded-page';

/** An iframe. Passes on the page's messages. It can't see the address of a page from another site. */
export function EmbeddedPage({
  address,
  onNavigate,
  onLoad,
  onMessage,
  renderLoading,
  ref,
}: EmbeddedPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [reloads, setReloads] = useState(0);
  const [isLoaded, setLoaded] = useState(false);
  useImperativeHandle(ref, () => ({
    reload() {
      setLoaded(false);
      setReloads((count) => count + 1);
    },
    // Any origin: the page may have moved to another address, and the messages aren't secret.
    post: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
  }));

  const hear = useEvent((event: MessageEvent) => {
    if (event.source !== frame.current?.contentWindow) return;
    onMessage?.(typeof event.data === 'string' ? event.data : JSON.stringify(event.data));
  });
  useEffect(() => {
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, []);

  const arrive = () => {
    setLoaded(true);
    onLoad?.();
    try {
      const href = frame.current?.contentWindow?.location.href;
      if (href) onNavigate?.(href);
    } catch {
      // The address of a page from another site can't be read.
    }
  };
  return (
    <View style={styles.fill}>
      <iframe
        key={reloads}
        ref={frame}
        src={address}
        title="Page"
        allow="autoplay; encrypted-media; fullscreen; payment"
        allowFullScreen
        onLoad={arrive}
        style={{ flex: 1, width: '100%', border: 'none' }}
      />
      {!isLoaded && renderLoading && <View style={styles.cover}>{renderLoading()}</View>}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, cover: { position: 'absolute', inset: 0 } });

import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEvent } from '../use-event';
import type { EmbeddedPageProps } from './embedded-page';

export type { EmbeddedPageHandle } from './embedded-page';

/** A frame. It passes on what its page posts, and cannot see where a page of another site goes. */
export function EmbeddedPage({
  address,
  onNavigate,
  onLoad,
  onMessage,
  renderLoading,
  ref,
}: EmbeddedPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [round, setRound] = useState(0);
  const [isLoaded, setLoaded] = useState(false);
  useImperativeHandle(ref, () => ({
    reload() {
      setLoaded(false);
      setRound((count) => count + 1);
    },
    // A page may have moved to another address meanwhile, and nothing said here is secret.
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
      // A page of another site keeps its address to itself.
    }
  };
  return (
    <View style={styles.fill}>
      <iframe
        key={round}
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

import { type ReactElement, type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import { env } from '@/config/env';

export interface EmbeddedPageHandle {
  reload: () => void;
  /** Says something to a framed page, as the window around it. */
  post: (text: string) => void;
}

export interface EmbeddedPageProps {
  address: string;
  /** The page expects a window around it, and talks to that. */
  isFramed?: boolean;
  userAgent?: string;
  /** Asked before each load; false keeps the page where it is. */
  mayLoad?: (address: string) => boolean;
  onNavigate?: (address: string) => void;
  onLoad?: () => void;
  /** What the page posts to the application. */
  onMessage?: (text: string) => void;
  renderLoading?: () => ReactElement;
  renderError?: (description?: string) => ReactElement;
  ref?: Ref<EmbeddedPageHandle>;
}

const attribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** The window around a framed page. It passes on what both sides say. */
const windowAround = (address: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>html,body,iframe{width:100%;height:100%;margin:0;border:0;display:block;background:#000}</style>
<iframe id="framed" src="${attribute(address)}" allow="autoplay; encrypted-media; fullscreen" allowfullscreen></iframe>
<script>
const framed = document.getElementById('framed').contentWindow;
addEventListener('message', ({ source, data }) => {
  if (source === framed) ReactNativeWebView.postMessage(typeof data === 'string' ? data : JSON.stringify(data));
});
</script>`;

/** A page of somebody else's inside a screen. It keeps to one window. */
export function EmbeddedPage({
  address,
  isFramed = false,
  userAgent,
  mayLoad,
  onNavigate,
  onLoad,
  onMessage,
  renderLoading,
  renderError,
  ref,
}: EmbeddedPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    reload: () => view.current?.reload(),
    post: (text) => view.current?.injectJavaScript(`framed.postMessage(${JSON.stringify(text)}, '*');true;`),
  }));
  return (
    <WebView
      ref={view}
      // Players ask who frames them: the page around them has the application's own address.
      source={isFramed ? { html: windowAround(address), baseUrl: env.webBaseUrl } : { uri: address }}
      userAgent={userAgent}
      originWhitelist={['*']}
      javaScriptEnabled
      domStorageEnabled
      thirdPartyCookiesEnabled
      sharedCookiesEnabled
      setSupportMultipleWindows={false}
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      onShouldStartLoadWithRequest={({ url }) => mayLoad?.(url) ?? true}
      onNavigationStateChange={({ url }) => onNavigate?.(url)}
      onLoad={onLoad}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      startInLoadingState={!!renderLoading}
      renderLoading={renderLoading}
      renderError={renderError && ((_, __, description) => renderError(description))}
      style={{ flex: 1, backgroundColor: 'transparent' }}
    />
  );
}

import { type ReactElement, type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import { env } from '@/config/env';

export interface EmbeddedPageHandle {
  reload: () => void;
  /** Sends a message to a framed page. */
  post: (text: string) => void;
}

export interface EmbeddedPageProps {
  address: string;
  /** The page expects to be in an iframe, and to exchange messages with its parent. */
  isFramed?: boolean;
  userAgent?: string;
  /** Called before each navigation; false blocks it. */
  mayLoad?: (address: string) => boolean;
  onNavigate?: (address: string) => void;
  onLoad?: () => void;
  /** Gets the messages of the page. */
  onMessage?: (text: string) => void;
  renderLoading?: () => ReactElement;
  renderError?: (description?: string) => ReactElement;
  ref?: Ref<EmbeddedPageHandle>;
}

const attribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** A page that shows the framed one in an iframe, and passes its messages on to the application. */
const windowAround = (address: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>html,body,iframe{width:100%;height:100%;margin:0;border:0;display:block;background:#000}</style>
<iframe id="framed" src="${attribute(address)}" allow="autoplay; encrypted-media; fullscreen" allowfullscreen></iframe>
<script>
const framed = document.getElementById('framed').contentWindow;
addEventListener('message', ({ source, data }) => {
  if (source === framed) ReactNativeWebView.postMessage(typeof data === 'string' ? data : JSON.stringify(data));
});
</script>`;

/** Shows a web page of another site inside a screen. New windows open in the same view. */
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
      // Video players check who embeds them, so the surrounding page gets the application's own address.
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

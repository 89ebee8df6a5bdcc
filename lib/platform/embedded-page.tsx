import { type ReactElement, type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';

export interface EmbeddedPageHandle {
  reload: () => void;
  /** Runs a line of script in the page. */
  run: (script: string) => void;
}

export interface EmbeddedPageProps {
  address: string;
  userAgent?: string;
  /** Asked before each load; false keeps the page where it is. */
  mayLoad?: (address: string) => boolean;
  onNavigate?: (address: string) => void;
  /** What the page posts to the application. */
  onMessage?: (text: string) => void;
  renderLoading?: () => ReactElement;
  renderError?: (description?: string) => ReactElement;
  ref?: Ref<EmbeddedPageHandle>;
}

/** A page of somebody else's inside a screen. It keeps to one window. */
export function EmbeddedPage({
  address,
  userAgent,
  mayLoad,
  onNavigate,
  onMessage,
  renderLoading,
  renderError,
  ref,
}: EmbeddedPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    reload: () => view.current?.reload(),
    run: (script) => view.current?.injectJavaScript(`${script};true;`),
  }));
  return (
    <WebView
      ref={view}
      source={{ uri: address }}
      userAgent={userAgent}
      originWhitelist={['*']}
      javaScriptEnabled
      domStorageEnabled
      thirdPartyCookiesEnabled
      sharedCookiesEnabled
      setSupportMultipleWindows={false}
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      onShouldStartLoadWithRequest={({ url }) => mayLoad?.(url) ?? true}
      onNavigationStateChange={({ url }) => onNavigate?.(url)}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      startInLoadingState={!!renderLoading}
      renderLoading={renderLoading}
      renderError={renderError && ((_, __, description) => renderError(description))}
      style={{ flex: 1, backgroundColor: 'transparent' }}
    />
  );
}

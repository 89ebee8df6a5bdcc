import { videoFrameOf } from './video-frame';

// The web page is served by its own backend, unless it comes from the bundler with live reload.
const { protocol, hostname, host, port } = window.location;
const backend = port === '8081' ? `${hostname}:8787` : host;
const apiBaseUrl = `${protocol}//${backend}`;

export const hosts = {
  apiBaseUrl,
  wsBaseUrl: apiBaseUrl.replace(/^http/, 'ws'),
  cdnBaseUrl: `${apiBaseUrl}/cdn`,
  webBaseUrl: apiBaseUrl,
  videoFrameUrl: videoFrameOf(apiBaseUrl),
  // A web page has no store to pay through.
  appDistribution: 'direct',
};

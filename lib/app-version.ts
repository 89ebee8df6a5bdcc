import { appInfo } from './platform/app-info';

export const APP_VERSION = appInfo.manifestVersion || appInfo.packageVersion || '2.3.0';
export const APP_BUILD = String(appInfo.packageBuild || appInfo.manifestBuild || 'dev');
export const APP_VERSION_LABEL = `v${APP_VERSION} (build ${APP_BUILD})`;

export { ErrorBoundary } from '@/features/shell/crash-screen';
export { RootLayout as default } from '@/features/shell/root-layout';

export { TrustedDevicesScreen as default } from '@/features/settings/trusted-devices-screen';

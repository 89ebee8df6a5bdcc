import { PlaceScreen } from '@/features/shell/place-screen';

export default function WalletRoute() {
  return <PlaceScreen place="wallet" />;
}

import { PlaceScreen } from '@/features/shell/place-screen';

export default function PaymentStatusRoute() {
  return <PlaceScreen place="payment" />;
}

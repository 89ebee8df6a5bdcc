import { PlaceScreen } from '@/features/shell/place-screen';

export default function BlindDateRoute() {
  return <PlaceScreen place="blindDate" />;
}

import { PlaceScreen } from '@/features/shell/place-screen';

export default function BlindDateSpaceRoute() {
  return <PlaceScreen place="blindDate" />;
}

/*
 * Reads the order from the query, where it is spelled order_id, and passes it on as orderId,
 * undefined if absent.
 */
import { useLocalSearchParams } from 'expo-router';
import { PaymentStatusScreen } from '@/features/wallet/payment-status-screen';

export default function PaymentStatusRoute() {
  const { order_id: orderId } = useLocalSearchParams<{ order_id?: string }>();
  return <PaymentStatusScreen orderId={orderId} />;
}

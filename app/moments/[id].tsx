export { MomentDetailScreen as default } from '@/features/moments/moment-detail-screen';

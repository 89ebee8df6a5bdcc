export { nameOf, PersonRow } from '@/ui/identity/person-row';

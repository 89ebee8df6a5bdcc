import { createMMKV } from 'react-native-mmkv';

/** The synchronous key-value store, shared by all users of the phone: per-user keys carry the user id. */
export const storage = createMMKV();

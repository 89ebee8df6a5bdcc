// Features that core services must reach (sign-out, socket events, room teardown) register themselves when they load.
import '@/features/voice/register';

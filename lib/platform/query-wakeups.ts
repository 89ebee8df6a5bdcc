// A browser tells the query cache when network or user come back; on a phone this does.
import { focusManager, onlineManager } from '@tanstack/react-query';
import { onAppStateChange } from './app-state';
import { onNetworkChange } from './network';

onlineManager.setEventListener((setOnline) => onNetworkChange(({ isConnected }) => setOnline(isConnected)));
focusManager.setEventListener((setFocused) => onAppStateChange((state) => setFocused(state === 'active')));

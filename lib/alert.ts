// One dialog and one toast at a time: a new one replaces the one shown. The application shell draws both.

import { create } from 'zustand';
import { t } from '@/lib/i18n/i18n';
import { randomText } from './random-text';

export interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface Dialog {
  title: string;
  message?: string;
  buttons: DialogButton[];
}

interface DialogState {
  currentDialog: Dialog | null;
  /** Increases with each dialog. */
  count: number;
  showDialog: (dialog: Dialog) => void;
  dismissDialog: () => void;
}

export const useDialogStore = create<DialogState>((set) => ({
  currentDialog: null,
  count: 0,
  showDialog: (currentDialog) => set(({ count }) => ({ currentDialog, count: count + 1 })),
  dismissDialog: () => set({ currentDialog: null }),
}));

export function showAppAlert(title: string, message?: string, buttons?: DialogButton[]): void {
  useDialogStore
    .getState()
    .showDialog({ title, message, buttons: buttons?.length ? buttons : [{ text: t('common:ok') }] });
}

export const AppAlert = { alert: showAppAlert };

/** Closes an open question, because the user goes elsewhere. "Delete this?" would otherwise stand above another screen. */
export function dismissQuestion(): void {
  const { currentDialog, dismissDialog } = useDialogStore.getState();
  if (currentDialog && currentDialog.buttons.length > 1) dismissDialog();
}

export type ToastType =
  'general' | 'dm' | 'friend_request' | 'follow' | 'gift' | 'room_invite' | 'cp' | 'reward';

export interface Toast {
  /** A new id each time, so that the same notice can be shown again. */
  id: string;
  /** Picks icon and colour; an unknown kind looks like "general". */
  type: ToastType | (string & {});
  title: string;
  body: string;
  /** A `tavrio://` address opened by a tap. */
  url?: string;
  avatarUrl?: string;
}

interface InAppToastState {
  currentToast: Toast | null;
  showToast: (toast: Omit<Toast, 'id'>) => void;
  dismissToast: () => void;
}

export const useInAppToastStore = create<InAppToastState>((set) => ({
  currentToast: null,
  showToast: (toast) => set({ currentToast: { ...toast, id: newToastId() } }),
  dismissToast: () => set({ currentToast: null }),
}));

export const showAppToast = (title: string, body: string): void =>
  useInAppToastStore.getState().showToast({ type: 'general', title, body });

const newToastId = () => `${Date.now()}-${randomText(5)}`;

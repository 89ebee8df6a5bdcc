/*
 * Turns a sent gift into a line in the chat, an announcement for screen readers if the user
 * receives it, and one of two displays. The chat line comes first and does not depend on the
 * display. A small gift is then shown on the seat of each receiver through the room store. A large
 * one becomes a single effect, which is handed to `services.playEffect` together with its asset
 * and the texts to show.
 */
import { type GiftAnimation, newEffectId } from '@/features/effects/effects.store';
import { getAsset, resolveAssetRef } from '@/lib/assets/manifest';
import { t } from '@/lib/i18n/i18n';
import { announce } from '@/lib/platform/screen-reader';
import { createRateLimit } from '@/lib/rate-limit';
import { useRoomStore } from '@/store/room.store';
import { say } from './chat-effects';
import type { SideEffects } from './scene';

// Limits the announcements to screen readers, because gifts are often sent several times in a row.
const mayTell = createRateLimit(5000);

const FULL_SCREEN_FORMATS = ['vap', 'svga', 'video'];
const FULL_SCREEN_CATEGORIES = ['luxury', 'broadcast', 'customization'];

interface GiftSent {
  effectSeq?: number;
  senderId?: string;
  senderName?: string;
  receiverId?: string;
  receiverIds?: string[];
  receiverName?: string;
  giftName?: string;
  quantity?: number;
  category?: string;
  animationFormat?: string;
  animationAssetUrl?: string;
  assetKey?: string;
  iconUrl?: string;
  durationMs?: number;
  coinsSpent?: number;
}

/**
 * One match is enough, and missing fields match nothing. A gift with no format or category still
 * fills the screen if its URL is `a.mp4`.
 */
const isFullScreen = ({ animationFormat = '', category = '', animationAssetUrl = '' }: GiftSent) =>
  FULL_SCREEN_FORMATS.includes(animationFormat) ||
  FULL_SCREEN_CATEGORIES.includes(category) ||
  /\.(mp4|svga)$/.test(animationAssetUrl);

function animationOf({ category, animationAssetUrl, assetKey }: GiftSent) {
  // The animation of a custom-made gift is found by its URL, not by the gift's key.
  return category === 'customization'
    ? (resolveAssetRef(animationAssetUrl) ?? getAsset(assetKey))
    : (getAsset(assetKey) ?? resolveAssetRef(animationAssetUrl));
}

export const giftEffects: SideEffects = {
  GIFT_SENT(sent: GiftSent, { myUserId, services }) {
    const { effectSeq, senderId, quantity = 1, category, iconUrl, animationAssetUrl } = sent;
    const giftName = sent.giftName || 'Gift';
    const count = quantity > 1 ? `${quantity}x ` : '';
    say({
      id: `gift_sys_${effectSeq || `${services.now()}_${senderId || 'u'}`}`,
      userId: senderId || 'system',
      userName: sent.senderName || '',
      text: `${category === 'broadcast' ? '🚀' : '🎁'} sent ${count}${giftName} to ${sent.receiverName || 'Host'}`,
      isSystem: true,
      isGiftAnnouncement: true,
    });

    // The list wins over the single receiver unless it is empty. If both are missing, the filter
    // leaves an empty list, so no seat shows the gift.
    const receivers = (sent.receiverIds?.length ? sent.receiverIds : [sent.receiverId])
      .filter(Boolean)
      .map(String);
    // Sighted users see the gift arrive. Screen readers announce it.
    const isForMe = !!myUserId && senderId !== myUserId && receivers.includes(myUserId);
    // `isForMe` is tested first, so that gifts for others don't use up the limit. The key leaves
    // out the quantity: 2x Rose and then 3x Rose from the same sender within five seconds count as
    // a repetition.
    if (isForMe && mayTell(`${senderId} ${giftName}`))
      announce(t('giftForYou', { name: sent.senderName || 'A friend', gift: count + giftName }));

    if (!isFullScreen(sent)) {
      for (const userId of receivers) {
        useRoomStore.getState().triggerSeatGift(userId, {
          giftName,
          iconUrl: iconUrl || animationAssetUrl || '',
          quantity: quantity || 1,
        });
      }
      return;
    }
    const id = newEffectId('gift');
    const asset = animationOf(sent);
    const gift: GiftAnimation = {
      id,
      giftName,
      senderName: sent.senderName || 'A friend',
      receiverName: sent.receiverName || 'Room Host',
      quantity: quantity || 1,
      coinsSpent: sent.coinsSpent || 100,
      animationAssetUrl,
      animationFormat: sent.animationFormat,
      iconUrl,
      category,
    };
    // The effect and the gift inside it carry the same id. The duration comes from the event, else
    // from the asset, and is null if neither has one.
    services.playEffect({
      id,
      kind: 'gift',
      seq: typeof effectSeq === 'number' ? effectSeq : null,
      asset,
      durationMs: sent.durationMs ?? asset?.durationMs ?? null,
      gift,
    });
  },
};

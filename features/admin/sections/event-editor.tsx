// Edits one campaign: its dates, banner and rewards, and whether it runs.

import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { EventArtImage } from '@/features/campaigns/event-art-image';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert, type DialogButton } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { showOutcome } from '@/lib/api/server-error';
import { askToDiscard } from '@/lib/ask-to-discard';
import { serverNow } from '@/lib/time/server-clock';
import type { AdminEvent, AdminEventAssets } from '@/shared/wire/admin-content';
import type { CampaignReward } from '@/shared/wire/campaign';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Pressable } from '@/ui/pressable';
import { ScreenHeader } from '@/ui/primitives/screen-header';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { Pill, type Tone } from '../rows';
import { askFirst, useAction } from '../use-action';
import {
  createAdminEvent,
  deleteAdminEvent,
  endAdminEvent,
  listAdminEvents,
  startAdminEvent,
  updateAdminEvent,
  uploadAdminEventBanner,
} from './api';
import {
  advisoryOf,
  buildEventPayload,
  EVENT_BANNER_HEIGHT,
  EVENT_BANNER_WIDTH,
  type EventForm,
  formOf,
  shapeAdvisory,
} from './event-form';
import { TierEditor } from './event-tier';
import { pickImage } from './pick-image';

/**
 * Below 1, so the picker gives up some detail for a smaller upload.
 */
const BANNER_QUALITY = 0.85;
const LONGEST_TITLE = 80;
/**
 * The keys select both the tab and the entry in `form.rewards`. The link that copies rewards
 * relies on there being two boards, because it takes the first one that isn't selected as its
 * destination.
 */
const BOARDS = [
  { key: 'gifter', label: 'Top Gifters' },
  { key: 'host', label: 'Top Hosts' },
] as const;
type Board = (typeof BOARDS)[number]['key'];
const changes = [ADMIN_KEYS.events];

/** What administrators can do with a campaign besides editing it. */
interface Step {
  label: string;
  tone: Tone;
  /**
   * Gets only the id of the saved event, so nothing typed in the form reaches it. It reports a
   * failure by rejecting, as `unpublish` does.
   */
  act: (eventId: string) => Promise<void>;
  /**
   * The text may be followed by `warningIfDue` and the note about unsaved changes, which is why
   * those begin with a space.
   */
  question: [title: string, text: string];
  /** Added to the question if the event's start date has passed. */
  warningIfDue?: string;
  /**
   * Set to 'default' for the steps that publish. The steps that delete, unpublish or end an event
   * leave it out and get whatever `askFirst` uses by itself.
   */
  style?: DialogButton['style'];
}

/**
 * For a running campaign, this request would end it and pay its winners, which can't be undone. The phase is checked
 * first, because the campaign may have begun since the list was loaded.
 */
async function unpublish(eventId: string): Promise<void> {
  // Asks the server directly instead of using the list that the query has cached, which may be out
  // of date.
  const { events } = await listAdminEvents();
  const phase = listOf(events).find(({ id }) => id === eventId)?.phase;
  // An event that is no longer in the list has an undefined phase, so it is refused here too.
  // Throwing keeps the request below from being sent.
  if (phase !== 'scheduled') throw new Error('This event is no longer scheduled. It may have begun.');
  // The same request as "End now" makes. Its effect depends on the phase: a scheduled event goes
  // back to draft, and an active one ends.
  await endAdminEvent(eventId);
}

/** By the campaign's phase. */
const STEPS: Record<string, Step[]> = {
  draft: [
    {
      label: 'Start now',
      tone: 'good',
      // `true` starts the event at once, whatever its start date. "Publish at start date" passes
      // `false` to the same request.
      act: (id) => startAdminEvent(id, true),
      question: ['Start event now?', 'It goes live for all users immediately.'],
      style: 'default',
    },
    {
      label: 'Publish at start date',
      tone: 'plain',
      act: (id) => startAdminEvent(id, false),
      question: ['Schedule event?', 'It goes live at its start date.'],
      warningIfDue: ' That date has passed, so it goes live immediately.',
      style: 'default',
    },
    {
      label: 'Delete draft',
      tone: 'danger',
      act: deleteAdminEvent,
      question: ['Delete draft?', "This can't be undone."],
    },
  ],
  scheduled: [
    {
      label: 'Unpublish',
      tone: 'danger',
      act: unpublish,
      question: ['Unpublish event?', 'It goes back to draft.'],
    },
  ],
  active: [
    {
      label: 'End now',
      tone: 'danger',
      act: endAdminEvent,
      question: ['End event now?', 'It ends immediately and winners are paid.'],
    },
  ],
};

interface EventEditorProps {
  /** Null for a new event. */
  event: AdminEvent | null;
  assets: AdminEventAssets;
  onClose: () => void;
}

/**
 * Holds the whole draft in one form object, which is sent only by the save button. The step
 * buttons act on the event as it was last saved and then close the editor. They are looked up by
 * phase, so an event in a phase without an entry in `STEPS` has none, and neither does a new
 * event.
 */
export function EventEditor({ event, assets, ...props }: EventEditorProps) {
  const onClose = useCloseIfMounted(props.onClose);
  // Initialised once, so that loading the list again doesn't discard what was typed.
  const [initialForm] = useState(() => formOf(event, serverNow()));
  const [form, setForm] = useState(initialForm);
  const [board, setBoard] = useState<Board>('gifter');
  // A new event is never locked. For a locked one, the dates and rewards can't be edited, and the
  // save leaves them out as well.
  const isLocked = event?.locked === true;
  const change = (part: Partial<EventForm>) => setForm((old) => ({ ...old, ...part }));

  const save = useAction(
    async () => {
      // Built inside the action, so an error thrown here fails the save just as a failed request
      // does.
      const payload = buildEventPayload(form);
      // For a locked event only these two go into the update, although the form still holds its
      // dates and rewards.
      const { title, bannerUrl } = payload;
      if (!event) await createAdminEvent(payload);
      else await updateAdminEvent(event.id, isLocked ? { title, bannerUrl } : payload);
    },
    {
      changes,
      failure: ["Couldn't save", 'Save failed'],
      onDone() {
        AppAlert.alert(
          'Saved',
          event
            ? 'Changes are live for all users within about a minute.'
            : 'Draft created. Open it to start the event.',
        );
        onClose();
      },
    },
  );
  // Takes the request as an argument, so one action covers all the steps and all their buttons are
  // busy while one runs. It closes the editor when done, because `event` still has the phase from
  // before the step.
  const step = useAction((act: Step['act'], eventId: string) => act(eventId), {
    changes,
    failure: ['Action failed', 'Failed'],
    onDone: onClose,
  });

  // Held here and not in `Banner`, because the save button and `leave` also need to know that an
  // upload is running.
  const upload = useOneAtATime();

  // A board without an entry counts as having no rewards.
  const tiers = form.rewards[board] ?? [];
  const other = BOARDS.find(({ key }) => key !== board)!;
  // Takes the board's key, because the copy link writes to the board that isn't selected. It
  // replaces that board's whole list and leaves the other one as it was. After copying, both
  // boards hold the same array, which works because an edit here builds a new array with `map`
  // instead of changing the old one.
  const setTiers = (key: string, next: CampaignReward[]) =>
    setForm((old) => ({ ...old, rewards: { ...old.rewards, [key]: next } }));
  const advisory = advisoryOf(form, event);
  // Compares objects, not contents, so any edit counts, even one that was undone. A running upload
  // counts too, because its banner isn't in the form yet and would be lost.
  const hasChanges = upload.busy || form !== initialForm;
  const loss = hasChanges ? ' Your unsaved changes are lost.' : '';
  // Asks before dropping edits, except during a save, when they are already on their way to the
  // server.
  const leave = () => (hasChanges && !save.busy ? askToDiscard(onClose) : onClose());

  return (
    <SafeModal visible transparent animationType="slide" safeTop onRequestClose={leave}>
      <View style={styles.screen}>
        <ScreenHeader title={event ? 'Edit event' : 'New event'} onBack={leave} />
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          {isLocked && (
            <Text style={styles.warning}>
              Rewards have been paid, so only the title and banner can be changed.
            </Text>
          )}
          <Field
            label="Title"
            value={form.title}
            placeholder="e.g. Diwali Gifting Fest"
            maxLength={LONGEST_TITLE}
            onChangeText={(title) => change({ title })}
          />
          <View style={isLocked && styles.dimmed}>
            <Field
              label="Start (IST, YYYY-MM-DD HH:mm)"
              value={form.start}
              editable={!isLocked}
              onChangeText={(start) => change({ start })}
            />
          </View>
          <View style={isLocked && styles.dimmed}>
            <Field
              label="End (IST, YYYY-MM-DD HH:mm)"
              value={form.end}
              editable={!isLocked}
              onChangeText={(end) => change({ end })}
            />
          </View>
          {advisory && <Text style={styles.warning}>{advisory}</Text>}
          <Banner
            url={form.bannerUrl}
            upload={upload}
            isHalloween={event?.slug === 'halloween'}
            onChange={(bannerUrl) => change({ bannerUrl })}
          />
          <ScrollableTabs tabs={BOARDS} activeKey={board} onSelect={setBoard} style={styles.tabs} />
          {!isLocked && tiers.length > 0 && (
            <Pressable hitSlop={8} onPress={() => setTiers(other.key, tiers)}>
              <Text style={styles.link}>{`Copy these rewards to ${other.label}`}</Text>
            </Pressable>
          )}
          {tiers.length === 0 && <Text style={styles.note}>This event has no rewards on this board.</Text>}
          <View style={[styles.tiers, isLocked && styles.untouchable]}>
            {tiers.map((tier, index) => (
              <TierEditor
                key={tier.fromRank}
                tier={tier}
                assets={assets}
                locked={isLocked}
                onChange={(next) =>
                  setTiers(
                    board,
                    tiers.map((old, at) => (at === index ? next : old)),
                  )
                }
              />
            ))}
          </View>
          <ZefaGoldButton
            title={event ? 'Save changes' : 'Create draft'}
            loading={save.busy}
            // Otherwise the event would be saved without the new banner.
            disabled={upload.busy}
            onPress={() => void save.run()}
          />
          {event &&
            STEPS[event.phase]?.map(({ label, tone, act, question: [title, text], warningIfDue, style }) => (
              <Pill
                key={label}
                label={label}
                tone={tone}
                busy={step.busy}
                onPress={() => {
                  // Worked out on each press, because the start date may pass while the editor is
                  // open. It uses the saved date, not the one in the form, since that is what the
                  // step acts on. A date that can't be parsed gives NaN, and the comparison is
                  // then false.
                  const isDue = Date.parse(event.startsAt) <= serverNow();
                  // The fallback keeps "false" or "undefined" out of the question. For a draft
                  // that is due and has edits, publishing asks: "It goes live at its start date.
                  // That date has passed, so it goes live immediately. Your unsaved changes are
                  // lost."
                  const warning = (isDue && warningIfDue) || '';
                  askFirst(title, text + warning + loss, 'Confirm', () => step.run(act, event.id), style);
                }}
                style={styles.step}
              />
            ))}
        </ScrollView>
      </View>
    </SafeModal>
  );
}

interface BannerProps {
  url: string | null;
  /**
   * Comes from the editor, so that pressing Save is blocked for as long as the upload started here
   * is running.
   */
  upload: ReturnType<typeof useOneAtATime>;
  /** Halloween has a built-in banner, which is shown until another one is uploaded. */
  isHalloween: boolean;
  /**
   * Changes only the form. The event itself gets the new banner, or null after a removal, when the
   * form is saved.
   */
  onChange: (url: string | null) => void;
}

function Banner({ url, upload: { busy, run }, isHalloween, onChange }: BannerProps) {
  // Describes the image picked last. A banner that the event already had isn't measured, so this
  // starts as null.
  const [advisory, setAdvisory] = useState<string | null>(null);
  const pickBanner = () =>
    run(async () => {
      try {
        const image = await pickImage({ quality: BANNER_QUALITY });
        // Without a picked image, the current banner and its advisory stay as they are.
        if (!image) return;
        // Only informs: the upload goes ahead whatever the shape of the image.
        setAdvisory(shapeAdvisory(image));
        // Reached only if the upload succeeds, so after a failure the form keeps the banner it
        // had.
        onChange((await uploadAdminEventBanner(image.base64)).url);
      } catch (error) {
        // Handled here, so a failed upload shows its message and `run` sees a job that finished
        // normally.
        showOutcome(error, 'Upload failed', 'Could not upload the banner.');
      }
    });
  return (
    <View style={styles.banner}>
      <Text style={styles.label}>Banner</Text>
      <Text style={styles.note}>
        {`Recommended ${EVENT_BANNER_WIDTH} × ${EVENT_BANNER_HEIGHT} px (PNG, JPEG or WebP, up to 2 MB). Shown full width on Explore.`}
      </Text>
      <View style={styles.picture}>
        {url ? (
          <EventArtImage source={{ uri: url }} contentFit="contain" style={StyleSheet.absoluteFill} />
        ) : (
          <Text style={styles.note}>
            {isHalloween ? 'Using the built-in Halloween banner' : 'No banner yet'}
          </Text>
        )}
      </View>
      {advisory && <Text style={styles.warning}>{advisory}</Text>}
      <View style={styles.buttons}>
        <Pill
          icon="image"
          label={url ? 'Replace banner' : 'Upload banner'}
          tone="gold"
          busy={busy}
          hasSpinner
          onPress={pickBanner}
        />
        {url && <Pill label="Remove" tone="danger" onPress={() => onChange(null)} />}
      </View>
    </View>
  );
}

/**
 * The preview takes its proportions from the recommended banner size, so an image of that shape
 * fills it and others leave a margin. `untouchable` stops touches from reaching the tiers of a
 * locked event but leaves them readable.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#120b22' },
  content: { gap: 12, padding: 14, paddingBottom: 30 },
  warning: {
    paddingHorizontal: 11,
    paddingVertical: 8,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 176, 32, 0.14)',
    color: '#ffd08a',
    fontSize: 12.5,
    lineHeight: 18,
  },
  dimmed: { opacity: 0.5 },
  banner: { gap: 7 },
  label: { color: '#e4dafa', fontSize: 13, lineHeight: 18, fontWeight: '700' },
  note: { color: hues.lilac[800], fontSize: 12, lineHeight: 17 },
  picture: {
    aspectRatio: EVENT_BANNER_WIDTH / EVENT_BANNER_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  buttons: { flexDirection: 'row', gap: 8 },
  tabs: { alignSelf: 'flex-start' },
  link: { color: '#7fb2ff', fontSize: 13, lineHeight: 19, fontWeight: '700' },
  tiers: { gap: 9 },
  untouchable: { pointerEvents: 'none' },
  step: { minHeight: 46 },
});

// The sheets over a profile. One is open at a time, and mounted only while it is.
import { useQuery } from '@tanstack/react-query';
import { ImageLightboxModal } from '@/features/moments/image-lightbox-modal';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { onDemand } from '@/ui/on-demand';
import { configOf, dressAvatar, stageQuery, surpriseAvatar } from '../avatar/stage';
import { saveProfile } from '../save-profile';
import type { PersonOnShow } from './person-on-show';
import type { Couple } from './use-profile';

/**
 * The modals wrapped in `onDemand` are imported by a function, so their code isn't loaded together
 * with this module. `then` picks the named export out of the loaded module.
 */
const EditProfileCustomizerModal = onDemand(() =>
  import('../edit-profile-customizer-modal').then((code) => code.EditProfileCustomizerModal),
);
const AvatarEditModal = onDemand(() => import('../avatar-edit-modal').then((code) => code.AvatarEditModal));
const VoiceBioRecorderModal = onDemand(() =>
  import('../voice-bio-recorder-modal').then((code) => code.VoiceBioRecorderModal),
);
const VoiceBioReportModal = onDemand(() =>
  import('../voice-bio-report-modal').then((code) => code.VoiceBioReportModal),
);
const CpRingShowcaseModal = onDemand(() =>
  import('../cp-ring-showcase-modal').then((code) => code.CpRingShowcaseModal),
);
const FamilySheet = onDemand(() =>
  import('@/features/clans/family-apply-modal').then((code) => code.FamilySheet),
);
const CpPerksModal = onDemand(() => import('../cp-perks-modal').then((code) => code.CpPerksModal));
const ProposeCpModal = onDemand(() => import('../propose-cp-modal').then((code) => code.ProposeCpModal));

/**
 * The name selects the branch in `ProfileSheets`. Most sheets manage with the profile's own data,
 * while 'photo' and 'rings' also carry what their modals must show.
 */
export type ProfileSheet =
  | { name: 'edit' | 'avatar' | 'voice' | 'report' | 'family' | 'perks' | 'propose' }
  | { name: 'photo'; address: string }
  | { name: 'rings'; partnerId: string; partnerName?: string };

interface ProfileSheetsProps {
  sheet: ProfileSheet;
  profile: PublicUserProfile;
  person: PersonOnShow;
  /**
   * Null if the user has no partner, in which case the 'perks' sheet draws nothing.
   */
  couple: Couple | null;
  onClose: () => void;
  onVoiceHidden: () => void;
}

/**
 * Turns the sheet's name into its modal. `visible` is constantly true, because a sheet closes by
 * being unmounted: the caller has to stop drawing this component when `onClose` is called. The
 * callbacks are gathered in `on`.
 */
export function ProfileSheets({ sheet, profile, person, couple, ...on }: ProfileSheetsProps) {
  const { userId } = profile;
  const shown = { visible: true, onClose: on.onClose };
  switch (sheet.name) {
    // Both callbacks return the promise of `saveProfile`, which rejects if the request fails, so
    // the modal can wait for it and learn of a failure. An uploaded avatar is saved on its own,
    // apart from the other changes.
    case 'edit':
      return (
        <EditProfileCustomizerModal
          {...shown}
          currentUser={profile}
          onSave={(changes) => saveProfile(userId, changes)}
          onAvatarUploaded={(avatarUrl) => saveProfile(userId, { avatarUrl })}
        />
      );
    // This sheet needs a query, and hooks can't be called in just one case of a switch, so it has
    // a component of its own.
    case 'avatar':
      return <AvatarEditor userId={userId} onClose={on.onClose} />;
    case 'voice':
      return <VoiceBioRecorderModal {...shown} hasExistingBio={!!profile.voiceBio} />;
    case 'report':
      return (
        <VoiceBioReportModal
          {...shown}
          targetUserId={userId}
          onReportSuccess={(isHidden) => {
            // A report can succeed without hiding the recording, so the profile is told only if it
            // was hidden.
            if (isHidden) on.onVoiceHidden();
          }}
        />
      );
    case 'photo':
      return <ImageLightboxModal {...shown} images={[sheet.address]} />;
    case 'rings':
      return (
        <CpRingShowcaseModal
          {...shown}
          partnerId={sheet.partnerId}
          partnerName={sheet.partnerName}
          ownerId={userId}
        />
      );
    case 'perks':
      // A level that is missing or 0 counts as 1.
      return couple && <CpPerksModal {...shown} cpLevel={couple.cpLevel || 1} perks={couple.perks} />;
    case 'propose':
      return <ProposeCpModal {...shown} />;
    case 'family':
      // Without a clan ID there is no family to load, so nothing is drawn.
      return (
        person.clanId && (
          <FamilySheet
            onClose={on.onClose}
            clanId={String(person.clanId)}
            clanName={person.clanName}
            clanTag={person.clanTag}
            clanTier={person.clanTier}
          />
        )
      );
  }
}

/**
 * Reads the same stage query that `useProfile` starts early, so the avatar is usually in the cache
 * by the time this opens. Until it is, `configOf` gets undefined and has to cope with that.
 * Changes are sent without waiting for their result.
 */
function AvatarEditor({ userId, onClose }: { userId: string; onClose: () => void }) {
  const { data: stage } = useQuery(stageQuery(userId));
  return (
    <AvatarEditModal
      visible
      onClose={onClose}
      avatarConfig={configOf(stage)}
      onUpdate={(change) => void dressAvatar(userId, change)}
      onRandomize={() => void surpriseAvatar(userId)}
    />
  );
}

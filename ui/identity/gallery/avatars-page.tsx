/*
 * Lays out pictures of people in sections, from a plain photo through fallbacks and initials to
 * frames and couples. The sample people come from personAt, which gives the same person for the
 * same index, so the samples stay alike between renders. Default pictures and custom frames are
 * read from the keys of their tables and the other frames from the asset catalogue, so new entries
 * there appear without a change to this page. The catalogue part depends on the subscription to
 * the asset store, because the list is built while rendering.
 */
import { StyleSheet, View } from 'react-native';
import { listAssets, useAssetStore } from '@/lib/assets';
import { Avatar } from '../avatar';
import { CpLink, CpRingArt } from '../cp-link';
import { CUSTOM_FRAMES } from '../custom-frames';
import { DEFAULT_AVATAR_ASSETS, type DefaultAvatarKey, defaultAvatarUrl } from '../default-avatars';
import { HALLOWEEN_FRAME_KEY } from '../halloween-frame';
import { BrokenImagePlaceholder } from '../safe-image';
import { personAt } from './people';
import { Sample, Section } from './section';

/**
 * Stands outside the component, so Avatar receives the same object on each render. The sample that
 * uses it passes no uri, so no photo competes with the face.
 */
const FACE = {
  sex: 'woman',
  hairStyle: 'womanLong',
  faceColor: '#E0A878',
  shirtColor: '#FF4DA6',
  jewels: 'bindi',
};

/**
 * The broken photo appends ".missing" to a real address so that loading fails, and passes a userId
 * as well. Custom frames take the photo of person i + 1 but the label of person i * 5, so frame 1
 * gets photo a03.webp with the sixth name.
 */
export function AvatarsPage() {
  // Renders the page again when the catalogue has loaded.
  useAssetStore((s) => s.manifest);
  // Both lists are joined before counting, so the number in the section title covers the two
  // prefixes. Each sample is named by the last part of its id: "frames/x/y" would show as "y".
  const frames = [...listAssets('frames/'), ...listAssets('rank/ui/rank_top_wealth')];
  // Person 0, with id u_0 and photo a01.webp, is shared by the single samples, so what differs
  // between them comes from the other props.
  const { id, name, photo } = personAt(0);
  return (
    <>
      <Section title="What stands in the circle">
        <Sample name="photo">
          <Avatar uri={photo} label={name} size={64} />
        </Sample>
        <Sample name="square">
          <Avatar uri={photo} label={name} size={64} shape="square" />
        </Sample>
        <Sample name="broken photo">
          <Avatar uri={`${photo}.missing`} label={name} userId={id} size={64} />
        </Sample>
        <Sample name="face">
          <Avatar niceAvatar={FACE} label={name} size={64} />
        </Sample>
        <Sample name="no name yet">
          <Avatar label="…" userId="u_12ab" size={64} />
        </Sample>
        <Sample name="nobody">
          <Avatar size={64} />
        </Sample>
        <Sample name="anonymous">
          <Avatar uri={photo} isAnonymous size={64} />
        </Sample>
        <Sample name="unavailable">
          <BrokenImagePlaceholder width={64} height={64} />
        </Sample>
      </Section>
      <Section title="Initials">
        {Array.from({ length: 8 }, (_, i) => (
          <Avatar key={i} label={personAt(i).name} userId={`u_${i * 7}`} size={48} />
        ))}
      </Section>
      <Section title="Pictures that anyone can choose">
        {(Object.keys(DEFAULT_AVATAR_ASSETS) as DefaultAvatarKey[]).map((key) => (
          <Avatar key={key} uri={defaultAvatarUrl(key)} size={56} />
        ))}
      </Section>
      <Section title="Custom frames">
        {Object.keys(CUSTOM_FRAMES).map((frameId, i) => (
          <Sample key={frameId} name={frameId}>
            <View style={styles.framed}>
              <Avatar
                uri={personAt(i + 1).photo}
                label={personAt(i * 5).name}
                frame={`custom:${frameId}`}
                size={112}
                priority
              />
            </View>
          </Sample>
        ))}
        <Sample name={HALLOWEEN_FRAME_KEY}>
          <View style={styles.framed}>
            <Avatar uri={photo} frame={HALLOWEEN_FRAME_KEY} size={72} />
          </View>
        </Sample>
      </Section>
      <Section title={`Frames of the catalogue (${frames.length})`}>
        {frames.map((frame, i) => (
          <Sample key={frame.id} name={frame.id.split('/').pop() ?? ''}>
            <View style={styles.framed}>
              <Avatar uri={personAt(i).photo} frame={frame.id} size={64} />
            </View>
          </Sample>
        ))}
      </Section>
      <Section title="Couples">
        <Sample name="level 2">
          <CpLink level={2} width={120} height={56} />
        </Sample>
        <Sample name="ring">
          <CpLink level={5} ringAssetId="gifts/icons/gift_diamond_ring" width={120} height={56} />
        </Sample>
        <Sample name="no picture">
          <CpRingArt size={56} />
        </Sample>
      </Section>
    </>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the frames, which are larger than the picture.
  framed: { padding: 20 },
});

/*
 * Shows the pictures and animations of the asset manifest folder by folder, in pages of cells, and
 * puts sample effects into the shared effects store at the press of a chip. The EffectsLayer
 * mounted beside the scrolling container takes them from that store, so a preview goes through the
 * same queue as an effect in a room. Cells with an animated format load the extra description they
 * need and go to the animation player, the others are drawn as images. The manifest is refreshed
 * once on mount, and its arrival in the asset store draws the list again.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  fetchAssetKey,
  listAssets,
  refreshAssetManifest,
  resolveAssetRef,
  useAssetStore,
} from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { useRoomStore } from '@/store/room.store';
import { AssetImage } from '@/ui/media/asset-image';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { COURT_ENTRANCE_KEY, type EffectItem, newEffectId, useEffectsStore } from './effects.store';
import { EffectsLayer } from './effects-layer';

/**
 * A format in this list is drawn by Animation; one that is absent falls through to AssetImage, as
 * webp does.
 */
const ANIMATED_FORMATS = ['vap', 'video', 'svga', 'pag', 'lottie', 'spine', 'sprite', 'ninepatch'];
/** Browsers limit how many videos can play at once. */
const CELLS_ON_A_PAGE = 12;

/**
 * Cuts at the last slash: 'rides/animations/ride_fire_horse' gives 'rides/animations', without a
 * slash at the end.
 */
const folderOf = ({ id }: AssetRecord) => id.slice(0, id.lastIndexOf('/'));

/** The first asset of a folder, to preview an effect with. */
const firstOf = (folder: string) => resolveAssetRef(listAssets(folder)[0]?.id);

const rider = { username: 'Asha', avatarUrl: null, avatarFrame: null, isAnonymous: false };

/**
 * The entries are functions so that each press looks up the assets in the manifest of that moment
 * and makes fresh ids. It also lets them use giftOf, which is defined only further down.
 */
const effects: Record<string, () => Partial<EffectItem> & Pick<EffectItem, 'kind'>> = {
  Gift: () => ({ kind: 'gift', asset: firstOf('gifts/animations/'), gift: giftOf('Dragon') }),
  'Small gift': () => ({ kind: 'gift', gift: giftOf('Rose') }),
  Ride: () => ({ kind: 'ride', asset: firstOf('rides/animations/'), ride: rider }),
  Rocket: () => ({
    kind: 'rocket',
    asset: firstOf('rocket/animations/'),
    rocket: { tier: 1, tierName: 'Gold Rocket', icon: null },
  }),
  // Has no asset of its own, so play leaves it null, and its five seconds replace the null that
  // play sets as duration.
  Countdown: () => ({ kind: 'rocket', durationMs: 5000, rocket: { tier: 1, tierName: '', icon: null } }),
  Crown: () => ({ kind: 'crown', crown: { userId: 'asha', username: 'asha', displayName: 'Asha' } }),
  // Brings its own id, made from COURT_ENTRANCE_KEY, where the other entries leave the id to play.
  Court: () => ({ kind: 'ride', id: newEffectId(COURT_ENTRANCE_KEY), ride: rider }),
};

const giftOf = (giftName: string) => ({
  id: newEffectId('gift'),
  giftName,
  senderName: 'Asha',
  receiverName: 'Ravi',
  quantity: 1,
  coinsSpent: 50_000,
});

function play(name: string): void {
  // An unknown name gives undefined here and ends quietly in the next line.
  const effect = effects[name]?.();
  if (!effect) return;
  // The spread must come last: it lets an entry override the defaults. Court keeps its special id
  // this way, and Countdown its 5000 ms; an entry without an asset stays at null.
  const item = { id: newEffectId(effect.kind), seq: null, asset: null, durationMs: null, ...effect };
  useEffectsStore.getState().enqueue(item);
}

function Chip({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable onPress={onPress} style={styles.chip}>
      <Text style={styles.name}>{label}</Text>
    </Pressable>
  );
}

/**
 * Some formats have a description in files beside the image: the frames of a sprite sheet, or skeleton and
 * atlas of a figure.
 */
function useDescription({ url, format }: AssetRecord) {
  // Both texts are missing until their file has arrived, and stay missing if its fetch fails.
  const [text, setText] = useState<{ json?: string; atlas?: string }>({});
  useEffect(() => {
    // Formats other than sprite and spine find nothing in the table and fetch nothing.
    const kinds = { sprite: ['json'], spine: ['json', 'atlas'] }[format as string] ?? [];
    // Swaps only the extension and keeps a query: 'horse.png?v=2' becomes 'horse.atlas?v=2'. The
    // two files of a spine figure may arrive in either order, so each one is merged into what is
    // already held.
    for (const kind of kinds)
      fetch(url.replace(/\.\w+(?=$|\?)/, `.${kind}`))
        .then((answer) => answer.text())
        .then((content) => setText((held) => ({ ...held, [kind]: content })))
        .catch(() => {});
  }, [url, format]);
  return text;
}

/** The current frame number, at ten frames per second. */
function useFrameNumber(isMoving: boolean): number {
  const [frame, setFrame] = useState(0);
  useEffect(() => {
    // Without this, a cell with another format would draw itself again ten times a second for
    // nothing.
    if (!isMoving) return;
    const timer = setInterval(() => setFrame((held) => held + 1), 100);
    return () => clearInterval(timer);
  }, [isMoving]);
  // Counts on without end; the caller wraps it to the length of its sheet.
  return frame;
}

function Animation({ asset }: { asset: AssetRecord }) {
  const { json, atlas } = useDescription(asset);
  const frame = useFrameNumber(asset.format === 'sprite');
  // Undefined until the description is there. The optional chaining below then skips the whole
  // index, including content.length. With 8 frames, counter 19 shows frame 3, as 19 % 8 is 3.
  const content = json && JSON.parse(json);
  const extra =
    asset.format === 'sprite'
      ? { spriteFrame: content?.[frame % content.length] }
      : { spineSkeleton: content, spineAtlasText: atlas };
  return <ZefaAnimation assetId={asset.id} loop muted style={StyleSheet.absoluteFill} {...extra} />;
}

function Cell({ asset }: { asset: AssetRecord }) {
  // The extra 1 skips the slash: the folder 'rides/animations' has 16 characters, so the name
  // starts at index 17.
  const name = asset.id.slice(folderOf(asset).length + 1);
  return (
    <View style={styles.cell}>
      <View style={styles.picture}>
        {ANIMATED_FORMATS.includes(asset.format) ? (
          <Animation asset={asset} />
        ) : (
          <AssetImage uri={asset.id} />
        )}
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <Text style={styles.format}>{asset.format}</Text>
    </View>
  );
}

/**
 * A development screen for designers: plays all assets of the catalogue, and previews the effects of rooms.
 */
export default function AssetGallery() {
  const router = useRouter();
  const manifest = useAssetStore((s) => s.manifest);
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  // Sounds have nothing to show in a cell, so they count neither in the subtitle nor as folders.
  const assets = listAssets('', manifest).filter(({ format }) => format !== 'audio');
  // A Set keeps the order of first appearance, so the tabs follow the order of the list.
  const folders = [...new Set(assets.map(folderOf))];
  const [chosen, setChosen] = useState('');
  const [page, setPage] = useState(0);
  useEffect(() => {
    refreshAssetManifest();
    fetchAssetKey();
  }, []);
  // Nothing is chosen at first, and a refreshed manifest may lack the chosen folder; both cases
  // fall back to the first folder.
  const folder = folders.includes(chosen) ? chosen : (folders[0] ?? '');
  const shown = assets.filter((asset) => folderOf(asset) === folder);
  // A partly filled last page counts too: 25 assets make 3 pages, the last with one cell. The
  // button goes from the last page back to the first.
  const pages = Math.ceil(shown.length / CELLS_ON_A_PAGE);

  return (
    <>
      <ScreenContainer
        scroll
        title="Assets"
        subtitle={`${assets.length} pictures and animations`}
        onBack={() => router.replace('/')}
        contentContainerStyle={styles.page}
      >
        <View style={styles.row}>
          {Object.keys(effects).map((name) => (
            <Chip key={name} label={name} onPress={() => play(name)} />
          ))}
          <Chip
            label={isSpeakerMuted ? 'Speaker off' : 'Speaker on'}
            onPress={() => useRoomStore.setState({ isSpeakerMuted: !isSpeakerMuted })}
          />
        </View>
        <ScrollableTabs
          tabs={folders.map((key) => ({ key, label: key }))}
          activeKey={folder}
          onSelect={(key) => {
            setChosen(key);
            // The new folder may have fewer pages. Left on the third page, a folder with 5 assets
            // would be cut from index 24 and show an empty grid.
            setPage(0);
          }}
        />
        <View style={styles.grid}>
          {shown.slice(page * CELLS_ON_A_PAGE, (page + 1) * CELLS_ON_A_PAGE).map((asset) => (
            <Cell key={asset.id} asset={asset} />
          ))}
        </View>
        {pages > 1 && (
          <PrimaryButton label={`Page ${page + 1} of ${pages}`} onPress={() => setPage((page + 1) % pages)} />
        )}
      </ScreenContainer>
      <EffectsLayer />
    </>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: spacing.md, gap: spacing.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  cell: { width: '31%' },
  picture: {
    aspectRatio: 1,
    borderRadius: radii.md,
    overflow: 'hidden',
    marginBottom: 4,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  name: { ...typography.caption, color: colors.text.primary },
  format: { ...typography.caption, color: colors.text.muted },
});

// A development screen that tries each native service: /dev/services
import { Image } from 'expo-image';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import {
  getMomentVideoUploadUrl,
  uploadImageToMediaStorage,
  uploadVideoDirectToTigris,
} from '@/features/social/api';
import { type Recording, startRecording } from '@/features/voice/recording';
import { pickDocument } from '@/lib/platform/documents';
import { EmbeddedPage } from '@/lib/platform/embedded-page';
import { pickPictures, toJpeg } from '@/lib/platform/pictures';
import { finishStorePurchase, onStorePurchase, requestStorePurchase } from '@/lib/platform/purchases';
import { readFileAsBase64 } from '@/lib/platform/read-file';
import { blockScreenCapture } from '@/lib/platform/screen-capture';
import { useSoundPlayer } from '@/lib/platform/sound-player';
import { firstFrame, pickVideo } from '@/lib/platform/videos';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';

interface Outcome {
  text: string;
  pictures?: string[];
}

const NOTHING = { text: 'Nothing chosen' };

async function portrait(): Promise<Outcome> {
  const [picked] = await pickPictures({ frame: [1, 1] });
  if (!picked) return NOTHING;
  const { dataUri } = await toJpeg(picked, { width: 256, height: 256, quality: 0.8 });
  const address = await uploadImageToMediaStorage(dataUri, 'portrait.jpg');
  return { text: `${picked.width} × ${picked.height}, now 256 × 256`, pictures: [address] };
}

async function album(): Promise<Outcome> {
  const picked = await pickPictures({ most: 3 });
  const small = await Promise.all(picked.map((picture) => toJpeg(picture, { width: 512, quality: 0.75 })));
  return { text: `${picked.length} chosen`, pictures: small.map(({ uri }) => uri) };
}

async function clip(): Promise<Outcome> {
  const video = await pickVideo();
  if (!video) return NOTHING;
  const { uri, durationMs, fileSize, mimeType } = video;
  const contentType = mimeType ?? 'video/mp4';
  const poster = await toJpeg(await firstFrame(uri), { width: 360, quality: 0.75 });
  const ticket = await getMomentVideoUploadUrl({
    contentType,
    sizeBytes: fileSize ?? 0,
    durationMs: durationMs ?? 0,
  });
  await uploadVideoDirectToTigris(ticket.uploadUrl, uri, contentType);
  return { text: `${durationMs} ms, ${fileSize} bytes, stored`, pictures: [poster.uri] };
}

async function document(): Promise<Outcome> {
  const file = await pickDocument();
  if (!file) return NOTHING;
  const base64 = await readFileAsBase64(file.uri);
  return { text: `${file.name}, ${file.size} bytes, ${base64.length} letters as base64` };
}

async function purchase(): Promise<Outcome> {
  let end = () => {};
  const isKept = false;
  const outcome = new Promise<Outcome>((resolve, reject) => {
    onStorePurchase(
      async (bought) => {
        if (!bought.isPending) await finishStorePurchase(bought, isKept);
        resolve({ text: `${bought.productId}: ${bought.isPending ? 'not paid yet' : 'paid'}` });
      },
      ({ code, message }) => resolve({ text: message ?? code ?? 'Failed' }),
    ).then((stop) => {
      end = stop;
      return requestStorePurchase('tavrio_topup_100', 'somebody', 'in-app');
    }, reject);
  });
  return outcome.finally(() => end());
}

const SERVICES = {
  'Picture, cut to a square': portrait,
  'Up to three pictures': album,
  'Video with poster': clip,
  Document: document,
  Purchase: purchase,
};

/** A button with the result of its test below. */
function Service({ label, run }: { label: string; run: () => Promise<Outcome> }) {
  const [outcome, setOutcome] = useState<Outcome>({ text: '' });
  const press = () => {
    setOutcome({ text: '…' });
    run().then(setOutcome, (error) => setOutcome({ text: String(error) }));
  };
  return (
    <View style={styles.service}>
      <PrimaryButton label={label} variant="secondary" onPress={press} />
      {outcome.text ? <Text style={styles.text}>{outcome.text}</Text> : null}
      <View style={styles.row}>
        {outcome.pictures?.map((uri) => (
          <Image
            key={uri}
            source={uri}
            style={styles.picture}
            contentFit="contain"
            accessibilityLabel={label}
          />
        ))}
      </View>
    </View>
  );
}

function Sound() {
  const recording = useRef<Recording | null>(null);
  const [file, setFile] = useState<string | null>(null);
  const [state, setState] = useState('');
  const [seconds, setSeconds] = useState(0);
  const player = useSoundPlayer(file);
  const isRecording = state === 'Recording';

  useEffect(() => {
    if (!isRecording) return;
    setSeconds(0);
    const timer = setInterval(() => setSeconds((before) => before + 1), 1000);
    return () => clearInterval(timer);
  }, [isRecording]);

  const stop = async () => {
    setFile((await recording.current?.stop()) ?? null);
    recording.current = null;
    setState('Recorded');
  };
  const toggle = async () => {
    if (recording.current) return stop();
    const started = await startRecording({ channels: 1, bitRate: 32_000 }, stop);
    if ('refusal' in started) return setState(started.refusal);
    recording.current = started;
    setState('Recording');
  };
  return (
    <View style={styles.service}>
      <PrimaryButton
        label={isRecording ? 'Stop recording' : 'Record sound'}
        variant="secondary"
        onPress={toggle}
      />
      <PrimaryButton
        label={player.isPlaying ? 'Pause' : 'Play'}
        variant="secondary"
        disabled={!file}
        onPress={player.toggle}
      />
      <Text style={styles.text}>{`${state} ${isRecording ? seconds : player.position.toFixed(1)} s`}</Text>
    </View>
  );
}

function Capture() {
  const [isBlocked, setIsBlocked] = useState(false);
  useEffect(() => (isBlocked ? blockScreenCapture('bench') : undefined), [isBlocked]);
  return (
    <PrimaryButton
      label={isBlocked ? 'Allow screenshots' : 'Block screenshots'}
      variant="secondary"
      onPress={() => setIsBlocked(!isBlocked)}
    />
  );
}

function Page() {
  const [address, setAddress] = useState('');
  return (
    <View style={styles.service}>
      <View style={styles.page}>
        <EmbeddedPage address={`${env.webBaseUrl}/terms`} onNavigate={setAddress} />
      </View>
      <Text style={styles.text}>{address}</Text>
    </View>
  );
}

export default function ServicesBench() {
  return (
    <ScreenContainer title="Services" scroll contentContainerStyle={styles.list}>
      {Object.entries(SERVICES).map(([label, run]) => (
        <Service key={label} label={label} run={run} />
      ))}
      <Sound />
      <Capture />
      <Page />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.md, padding: spacing.md },
  service: { gap: spacing.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  picture: { width: 96, height: 96, borderRadius: radii.md },
  text: { ...typography.body, color: colors.text.secondary },
  page: { height: 240, borderRadius: radii.md, overflow: 'hidden' },
});

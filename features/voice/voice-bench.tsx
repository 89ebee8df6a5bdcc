import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getRoom, leaveSeat, takeSeat } from '@/features/rooms/api';
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { getTruthfulVoiceStatus } from './voice-status';

async function enter(roomId: string): Promise<void> {
  const room = await getRoom(roomId);
  useRoomStore.getState().setActiveRoom({ activeRoomId: roomId, roomName: room.roomName });
  useRoomStore.getState().setRoom(room, session.userId());
}

async function sit(): Promise<void> {
  const { room, optimisticTakeSeat, setRoom } = useRoomStore.getState();
  const free = room?.seatsArray.find((seat) => !seat.userId && !seat.isLocked && seat.seatIndex > 0);
  const userId = session.userId();
  if (!room || !free || !userId) return;
  optimisticTakeSeat(free.seatIndex, userId);
  setRoom(await takeSeat(room._id, free.seatIndex), userId);
}

async function stand(): Promise<void> {
  const { room, optimisticVacateSeat } = useRoomStore.getState();
  const userId = session.userId();
  if (!room || !userId) return;
  optimisticVacateSeat(userId);
  await leaveSeat(room._id);
}

function toggleMic(): void {
  const { isMicMuted, setMicMuted, sendRoomMessage } = useRoomStore.getState();
  setMicMuted(!isMicMuted);
  sendRoomMessage?.({ type: 'MIC_STATE', isMuted: !isMicMuted });
}

function toggleSpeaker(): void {
  const { isSpeakerMuted, setSpeakerMuted, sendRoomMessage } = useRoomStore.getState();
  setSpeakerMuted(!isSpeakerMuted);
  sendRoomMessage?.({ type: 'SPEAKER_STATE', isMuted: !isSpeakerMuted });
}

/** The voice of a room without the room, for those who work on it: /dev/voice?room={id} */
export default function VoiceBench() {
  const { room: roomId = '' } = useLocalSearchParams<{ room?: string }>();
  const [failure, setFailure] = useState('');
  const roomName = useRoomStore((s) => s.roomName);
  const isSeated = useRoomStore((s) => s.isSeated);
  const isMicMuted = useRoomStore((s) => s.isMicMuted);
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const voiceState = useRoomStore((s) => s.voiceState);
  const voiceQuality = useRoomStore((s) => s.voiceQuality);
  const voiceError = useRoomStore((s) => s.voiceError);
  const speakers = useRoomStore((s) => s.speakingUsers);
  const { defaultLabel } = getTruthfulVoiceStatus({
    voiceState,
    voiceQuality,
    isVoiceError: voiceError !== null,
  });

  useEffect(() => {
    if (roomId) enter(roomId).catch((error) => setFailure(String(error)));
  }, [roomId]);

  return (
    <ScreenContainer title={roomName || 'Voice'} subtitle={defaultLabel} contentContainerStyle={styles.body}>
      <View style={styles.card}>
        <Text style={styles.text}>{voiceError || failure || 'Speaking now'}</Text>
        {Object.keys(speakers).map((userId) => (
          <Text key={userId} style={styles.text}>
            {speakers[userId] ? '🟢' : '⚪'} {userId}
          </Text>
        ))}
      </View>
      <PrimaryButton label={isSeated ? 'Leave seat' : 'Take seat'} onPress={isSeated ? stand : sit} />
      <PrimaryButton
        label={isMicMuted ? 'Unmute microphone' : 'Mute microphone'}
        variant="secondary"
        onPress={toggleMic}
      />
      <PrimaryButton
        label={isSpeakerMuted ? 'Unmute speaker' : 'Mute speaker'}
        variant="secondary"
        onPress={toggleSpeaker}
      />
      <PrimaryButton
        label="Leave"
        variant="danger"
        onPress={() => useRoomStore.getState().disconnectRoom()}
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  body: { padding: spacing.md, gap: spacing.md },
  card: { padding: spacing.md, borderRadius: radii.lg, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  text: { ...typography.body, color: colors.text.primary },
});

import { useState } from 'react';
import { Pressable, ScrollView, Text, TextInput, View } from 'react-native';
import { useRoomStore } from '@/store/room.store';

export function RoomTopHeader(p: any) {
  return (
    <View
      style={{ paddingTop: p.topInset + 8, padding: 12, flexDirection: 'row', gap: 12 }}
      onLayout={(e) => p.onHeightChange(e.nativeEvent.layout.height)}
    >
      <Text style={{ color: '#fff', flex: 1, fontSize: 18 }}>{p.roomName}</Text>
      <Text style={{ color: '#fff' }}>{p.totalOccupantsCount}</Text>
      <Pressable accessibilityRole="button" accessibilityLabel="Leave room" onPress={p.onOpenExit}>
        <Text style={{ color: '#fff' }}>✕</Text>
      </Pressable>
    </View>
  );
}
export function RoomBackground(_: any) {
  return <View style={{ position: 'absolute', inset: 0, backgroundColor: '#2e1457' }} />;
}
export function RoomChatStream({ height }: any) {
  const lines = useRoomStore((s) => s.chatMessages);
  return (
    <ScrollView style={{ height, flexGrow: 0 }}>
      {lines.map((l) => (
        <Text key={l.id} style={{ color: '#fff', padding: 4 }}>
          {l.userName}: {l.text}
        </Text>
      ))}
    </ScrollView>
  );
}
export function RoomChatBottomBar(p: any) {
  const [text, setText] = useState('');
  return (
    <View
      style={{ padding: 10, flexDirection: 'row' }}
      onLayout={(e) => p.onHeight(e.nativeEvent.layout.height)}
    >
      <TextInput
        placeholder="Say hi"
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => {
          p.onSendMessage(text);
          setText('');
        }}
        style={{ flex: 1, color: '#fff' }}
      />
      <Pressable accessibilityRole="button" onPress={p.onToggleMic}>
        <Text style={{ color: '#fff' }}>{p.isMicMuted ? '🔇' : '🎙️'}</Text>
      </Pressable>
    </View>
  );
}

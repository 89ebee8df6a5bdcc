/*
 * Provides the titled card and the kinds of row that the settings are built from. `RowBody` draws
 * the content of a row; `InfoRow` puts it in a plain view and `ActionRow` in a pressable one. The
 * remaining rows are variations: two are an `ActionRow` with a fixed mark at the end, and
 * `SwitchRow` is an `InfoRow` with a switch there. None of them keeps state, so values and busy
 * flags come from the caller.
 */
import { Children, Fragment, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { colors, hues, ZefaTokens } from '@/ui/theme';

interface SectionProps {
  title: string;
  children: ReactNode;
}

/** A titled card of rows. */
export function Section({ title, children }: SectionProps) {
  // `Children.toArray` drops null, undefined and booleans, so a row hidden with `condition && ...`
  // leaves no stray line behind. Lines are drawn above all rows but the first: three rows get two.
  // A fragment with several rows counts as one child and gets no lines inside it.
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={styles.card}>
        {Children.toArray(children).map((row, index) => (
          <Fragment key={index}>
            {index > 0 && <View style={styles.hairline} />}
            {row}
          </Fragment>
        ))}
      </View>
    </View>
  );
}

interface RowProps {
  icon: IconName;
  /** The colour of the icon and, faintly, of the tile behind it. */
  tint: string;
  label: string;
  /** A smaller line beneath the label. */
  detail?: string;
  detailColor?: string;
  labelColor?: string;
  /** Shown at the end of the row. */
  end?: ReactNode;
  /**
   * Shows a spinner in place of the icon. It doesn't block presses, so pass `disabled` as well
   * where a second press must not count.
   */
  loading?: boolean;
}

function RowBody({
  icon,
  tint,
  label,
  detail,
  detailColor = ZefaTokens.colors.textMuted,
  labelColor = colors.text.primary,
  end,
  loading = false,
}: RowProps) {
  // `26` is appended as the alpha part of a hex colour: 0x26 is 38, and 38 of 255 is about 15%.
  // `#7FB2FF` becomes `#7FB2FF26`. The tint must therefore be a six-digit hex colour; a colour
  // name or an `rgba()` value would give an invalid colour.
  return (
    <>
      <View style={[styles.tile, { backgroundColor: `${tint}26` }]}>
        {loading ? (
          <ActivityIndicator size="small" color={tint} />
        ) : (
          <Icon name={icon} size={19} color={tint} />
        )}
      </View>
      <View style={styles.words}>
        <Text style={[styles.label, { color: labelColor }]}>{label}</Text>
        {detail ? <Text style={[styles.detail, { color: detailColor }]}>{detail}</Text> : null}
      </View>
      {end}
    </>
  );
}

/** A row without an action. */
export const InfoRow = (props: RowProps) => (
  <View style={styles.row}>
    <RowBody {...props} />
  </View>
);

interface ActionRowProps extends RowProps {
  onPress: () => void;
  disabled?: boolean;
  role?: 'button' | 'link';
}

/**
 * Both rows that use this mark set `end` after spreading their props, so an `end` from the caller
 * is replaced.
 */
const Mark = ({ name }: { name: IconName }) => (
  <Icon name={name} size={18} color={ZefaTokens.colors.textMuted} />
);

/**
 * The spoken label joins label and detail with a comma, because an explicit label takes the place
 * of the texts inside the row. Whatever is passed as `end` is not part of it.
 */
export const ActionRow = ({ onPress, disabled, role = 'button', ...row }: ActionRowProps) => (
  <Pressable
    accessibilityRole={role}
    accessibilityLabel={row.detail ? `${row.label}, ${row.detail}` : row.label}
    accessibilityState={{ disabled, busy: row.loading }}
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <RowBody {...row} />
  </Pressable>
);

/** Opens another screen. */
export const NavigationRow = (props: ActionRowProps) => (
  <ActionRow {...props} end={<Mark name="chevron-forward" />} />
);

/** Opens a page of the website. */
export const WebPageRow = (props: ActionRowProps) => (
  <ActionRow {...props} role="link" end={<Mark name="open-outline" />} />
);

interface SwitchRowProps extends RowProps {
  /**
   * The state to show. `onChange` reports the state the user wants, and the caller has to pass it
   * back here for the switch to stay there.
   */
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

/**
 * The row around the switch doesn't react to touch. The switch is an element of its own for screen
 * readers, so it needs the row's label too.
 */
export const SwitchRow = ({ value, onChange, disabled, ...row }: SwitchRowProps) => (
  <InfoRow
    {...row}
    end={
      <Switch
        accessibilityLabel={row.label}
        value={value}
        disabled={disabled}
        onValueChange={onChange}
        trackColor={{ false: '#3b2d5c', true: '#b8860b' }}
        thumbColor={value ? colors.accent.gold : hues.lilac[700]}
      />
    }
  />
);

/**
 * The hairline's margin of 62 is the row's padding of 14, the tile's width of 36 and the gap of
 * 12, so the line starts where the text does. Change them together. `overflow: 'hidden'` on the
 * card clips the pressed background of the first and last row to the rounded corners.
 */
const styles = StyleSheet.create({
  section: { gap: 8 },
  title: {
    paddingHorizontal: 4,
    fontSize: 13,
    fontWeight: '700',
    letterSpacing: 0.4,
    color: colors.accent.gold,
  },
  card: {
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.24)',
    backgroundColor: 'rgba(46, 20, 88, 0.55)',
    overflow: 'hidden',
    boxShadow: '0px 6px 16px rgba(5, 1, 14, 0.35), inset 0px 1px 0px rgba(255, 255, 255, 0.07)',
  },
  hairline: {
    height: StyleSheet.hairlineWidth,
    marginStart: 62,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  tile: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  words: { flex: 1 },
  label: { fontSize: 15, lineHeight: 21, fontWeight: '500' },
  detail: { fontSize: 12, lineHeight: 17 },
});

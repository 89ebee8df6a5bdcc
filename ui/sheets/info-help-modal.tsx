import { useTranslation } from 'react-i18next';
import type { DimensionValue } from 'react-native';
import { ZefaGoldButton } from '../gold-button';
import { SHEET_BOTTOM_GAP } from '../modal-rules';
import { useBottomInset } from '../safe-insets';
import { gradients } from '../theme';
import { HelpTable, type HelpTableData } from './help/help-table';
import { NotesBox } from './help/notes-box';
import { type HelpSection, SectionCard } from './help/section-card';
import { type HelpStat, StatsRow } from './help/stats-row';
import { SheetBody } from './sheet-body';
import { VioletSheet } from './violet-sheet';

export { HELP_ILLUSTRATIONS, resolveHelpIllustration } from './help/illustrations';
export type { HelpSection, HelpStat };

/** The content of a help sheet. If several screens show the same one, it is stored as such a record. */
export interface HelpContent {
  title: string;
  subtitle?: string;
  badge?: string;
  stats?: readonly HelpStat[];
  sections?: readonly HelpSection[];
  table?: HelpTableData;
  footerNotes?: readonly string[];
}

interface InfoHelpModalProps extends HelpContent {
  visible: boolean;
  /** Called for every way of closing. The caller must then hide the sheet. */
  onClose: () => void;
  maxHeight?: DimensionValue;
}

/** A sheet that explains something: rules, odds, guides or licences. */
export const InfoHelpModal = ({ visible, ...props }: InfoHelpModalProps) =>
  visible ? <HelpSheet {...props} /> : null;

function HelpSheet({
  onClose,
  title,
  subtitle,
  badge,
  stats = [],
  sections = [],
  table,
  footerNotes = [],
  maxHeight = '88%',
}: Omit<InfoHelpModalProps, 'visible'>) {
  const { t } = useTranslation('common');
  const paddingBottom = useBottomInset(SHEET_BOTTOM_GAP) + 20;
  return (
    <VioletSheet
      onClose={onClose}
      title={title}
      subtitle={subtitle}
      badge={badge}
      closeLabel={t('close')}
      backdropLabel="Close help dialog"
      animationType="slide"
      gradient={gradients.sheet}
      maxHeight={maxHeight}
    >
      <SheetBody contentContainerStyle={{ gap: 12, paddingHorizontal: 16, paddingTop: 12, paddingBottom }}>
        {stats.length > 0 && <StatsRow stats={stats} />}
        {sections.map((section, index) => (
          <SectionCard key={section.title} section={section} number={index + 1} />
        ))}
        {table && <HelpTable table={table} />}
        {footerNotes.length > 0 && <NotesBox notes={footerNotes} />}
        <ZefaGoldButton title={t('gotIt')} onPress={onClose} />
      </SheetBody>
    </VioletSheet>
  );
}

// Draws the month's target table as a picture, which leaders send to their hosts.

import { formatCompact } from '@/lib/format-compact';
import { logger } from '@/lib/logger';
import { drawPicture } from '@/lib/platform/draw-picture';
import type { DrawnPicture, PictureFont, PicturePiece } from '@/lib/platform/drawn-picture';
import { keepPng, sharePng } from '@/lib/platform/share-picture';
import type { TargetTier } from '@/shared/wire/agency';
import { hues } from '@/ui/theme';
import { sortedTiers, timeNeeded } from '../targets/standing';

/**
 * All parts may be missing. `composeTargetSheet` fills in the defaults, and without tiers it draws
 * the table with its header alone.
 */
interface TargetSheetPicture {
  agencyName?: string;
  monthKey?: string;
  tiers?: readonly TargetTier[];
}

const GOLD = hues.gold.pure;
const LILAC = '#d8cdf5';
const ROW = 34;
const TOP = 300;
/**
 * Left edges of tier, gifts, time and reward. The header reads them by index and `rowOf` by
 * position, so a new column needs a change in both.
 */
const COLUMNS = [56, 150, 360, 560] as const;

/**
 * The height grows with the table but never falls below 900. 14 rows need 300 + 15 * 34 + 60 = 870
 * and get 900; 15 rows need 904 and get it.
 */
export const computeTargetSheetHeight = (rows: number) => ({
  width: 750,
  height: Math.max(900, TOP + (rows + 1) * ROW + 60),
  tableTop: TOP,
  rowH: ROW,
});

/** If the phone lacks the font family, it uses a similar one. */
export const safeMatchFont = (
  fontFamily: string,
  fontSize: number,
  fontWeight: PictureFont['fontWeight'] = 'normal',
): PictureFont => ({ fontFamily, fontSize, fontWeight });

/** Returns a function that writes text in this style. Its `y` is the baseline. */
const textStyle =
  (size: number, weight: PictureFont['fontWeight'], color: string) =>
  (x: number, y: number, text: string): PicturePiece => ({
    kind: 'text',
    x,
    y,
    text,
    color,
    font: safeMatchFont('sans-serif', size, weight),
  });
const heading = textStyle(13, 'bold', GOLD);
const plain = textStyle(12, 'normal', '#cfc3ee');
const columnTitle = textStyle(12, 'bold', GOLD);

/**
 * Only describes the picture, without drawing it. The order of the pieces matters: the background
 * covers the full area and each box stands before the text that lies on it.
 */
export function composeTargetSheet({
  agencyName = 'Agency',
  monthKey = '',
  tiers = [],
}: TargetSheetPicture): DrawnPicture {
  const rows = sortedTiers(tiers);
  const { width, height, tableTop, rowH } = computeTargetSheetHeight(rows.length);
  const entry = tiers[0]?.scAmount ? formatCompact(tiers[0].scAmount) : '1M';
  // Without a month the current one is used, in UTC.
  const month = monthKey || new Date().toISOString().slice(0, 7);
  return {
    width,
    height,
    pieces: [
      { kind: 'box', x: 0, y: 0, width, height, fill: '#120826' },
      textStyle(24, 'bold', GOLD)(40, 52, 'AGENCY MONTHLY TARGET SHEET'),
      textStyle(15, '600', LILAC)(40, 78, `${agencyName} · ${month}`),
      {
        kind: 'box',
        x: 40,
        y: 98,
        width: width - 80,
        height: 160,
        radius: 14,
        fill: '#1d1038',
        line: { color: '#3d2568', width: 1.5 },
      },
      heading(60, 126, 'HOW IT WORKS'),
      plain(
        60,
        156,
        `1. Receive Super Coin gifts in rooms to climb monthly target tiers starting at ${entry} SC.`,
      ),
      plain(
        60,
        186,
        '2. Complete 8 login days and 15 hosting hours for tiers up to 250M SC (no requirement above).',
      ),
      plain(60, 216, '3. Month-end bonuses and owner rewards are paid directly in Super Diamonds.'),
      { kind: 'box', x: 40, y: tableTop - 28, width: 670, height: 32, radius: 8, fill: '#2a174d' },
      ...['TIER', 'GIFTS NEEDED', 'HOSTING TIME', 'HOST REWARD'].map((name, place) =>
        columnTitle(COLUMNS[place]!, tableTop - 7, name),
      ),
      ...rows.flatMap((tier, index) => rowOf(tier, tableTop + 14 + index * rowH, index % 2 === 1)),
    ],
  };
}

/**
 * `y` is the baseline of the text, so the stripe begins 18 above it. Its height equals `ROW`: the
 * second row has its baseline at 348 and its stripe from 330 to 364, where the next row begins.
 * The first row has no stripe, which would reach into the header box.
 */
function rowOf(tier: TargetTier, y: number, isStriped: boolean): PicturePiece[] {
  const [first, gifts, time, reward] = COLUMNS;
  return [
    ...(isStriped
      ? [{ kind: 'box', x: 40, y: y - 18, width: 670, height: 34, fill: '#190c33' } as const]
      : []),
    textStyle(13, 'bold', hues.white)(first, y, `T${tier.tier}`),
    textStyle(13, 'bold', LILAC)(gifts, y, `${formatCompact(tier.scAmount)} SC`),
    plain(time, y, timeNeeded(tier) ?? 'No requirement'),
    textStyle(13, 'bold', '#4efa8b')(reward, y, `${formatCompact(tier.hostBonusSd)} SD`),
  ];
}

/** The month as part of a file name. The server writes it as "2026-12" or "Dec 2026". */
const fileKey = (monthKey = '') => (monthKey || 'target').replace(/[^a-z0-9_-]/gi, '');

/** Resolves once the picture has been offered for sharing. Rejects with any error. */
export async function generateAndShareTargetSheet(sheet: TargetSheetPicture): Promise<true> {
  // These defaults serve the file name and the texts for sharing. The picture gets the sheet as it
  // came and applies its own.
  const { agencyName = 'Agency', monthKey = '' } = sheet;
  try {
    const png = await drawPicture(composeTargetSheet(sheet));
    // Spaces and other special characters drop out: 'Dec 2026' gives
    // agency_target_sheet_Dec2026.png, and no month gives agency_target_sheet_target.png.
    const tempPath = await keepPng(png, `agency_target_sheet_${fileKey(monthKey)}.png`);
    await shareTargetSheetFile({
      tempPath,
      title: `${agencyName} Target Sheet`,
      message: `${agencyName} Monthly Target Sheet (${monthKey})`,
    });
    return true;
  } catch (error) {
    // Logged here and thrown again, so the caller still learns of the failure and can tell the
    // user.
    logger.warn('[generateTargetSheet] Failed to generate/share target sheet:', error);
    throw error;
  }
}

/**
 * Needs a picture that has already been stored, and does no drawing itself.
 */
export const shareTargetSheetFile = ({
  tempPath,
  title,
  message,
}: {
  /**
   * The address that `keepPng` returned.
   */
  tempPath: string;
  title: string;
  message: string;
}) => sharePng({ address: tempPath, title, message });

/*
 * Shows one gallery page at a time under a row of tabs. The address holds the selection: a tab
 * writes `show`, the router renders the screen again, and the page is looked up in PAGES.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { ScreenContainer } from '../../primitives/screen-container';
import { ScrollableTabs } from '../../primitives/tabs';
import { spacing } from '../../theme';
import { AvatarsPage } from './avatars-page';
import { BadgesPage } from './badges-page';
import { BubblesPage } from './bubbles-page';
import { LevelsPage } from './levels-page';
import { ListPage } from './list-page';
import { SheetsPage } from './sheets-page';

/**
 * The single list of pages. Its keys are the values of `show`, its order is the order of the tabs,
 * and PageKey is derived from it, so a new page needs just an entry here.
 */
const PAGES = {
  avatars: { label: 'Avatars', Page: AvatarsPage },
  levels: { label: 'Levels', Page: LevelsPage },
  badges: { label: 'Badges', Page: BadgesPage },
  bubbles: { label: 'Bubbles', Page: BubblesPage },
  sheets: { label: 'Sheets', Page: SheetsPage },
  list: { label: 'List of 100', Page: ListPage },
};
type PageKey = keyof typeof PAGES;

/**
 * Object.entries widens the keys to string, hence the cast. Built once, as PAGES does not change.
 */
const TABS = Object.entries(PAGES).map(([key, { label }]) => ({ key: key as PageKey, label }));

/** All widgets that show a person or a rank. `?show=` selects the page, `?rtl=1` mirrors it. */
export default function IdentityGallery() {
  // A tab uses setParams, which leaves `rtl` in place, while the back button replaces the screen
  // with the start page.
  const router = useRouter();
  // The type is a promise, not a check: `show` can be whatever text the address contains.
  const { show, rtl } = useLocalSearchParams<{ show?: PageKey; rtl?: string }>();
  // Object.hasOwn rejects unknown names and also inherited ones such as "constructor", which would
  // otherwise be found on PAGES and break the next line. Both fall back to the avatars.
  const current = show && Object.hasOwn(PAGES, show) ? show : 'avatars';
  const { Page } = PAGES[current];
  // The container does not scroll for the list page, because FlashList scrolls by itself and needs
  // a bounded height to know which rows to render.
  return (
    <ScreenContainer
      title="People and rank"
      scroll={current !== 'list'}
      onBack={() => router.replace('/')}
      contentContainerStyle={styles.page}
    >
      <ScrollableTabs tabs={TABS} activeKey={current} onSelect={(key) => router.setParams({ show: key })} />
      <View style={styles.content} {...(rtl === '1' && { dir: 'rtl' })}>
        <Page />
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: spacing.md, gap: spacing.md, paddingBottom: spacing.xl },
  content: { flex: 1, gap: spacing.lg },
});

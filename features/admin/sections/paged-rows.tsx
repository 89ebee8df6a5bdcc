import { type ReactNode, useState } from 'react';
import { Pager } from '../rows';

const PAGE_SIZE = 20;

interface PagedRowsProps<Item> {
  rows: Item[];
  children: (row: Item, index: number) => ReactNode;
}

/** Shows a fully loaded list page by page. Use the filter as its `key`, so that a new search starts on the first page. */
export function PagedRows<Item>({ rows, children }: PagedRowsProps<Item>) {
  const [wanted, setWanted] = useState(1);
  // The last page may have gone with its only row.
  const page = Math.min(wanted, Math.max(1, Math.ceil(rows.length / PAGE_SIZE)));
  const first = (page - 1) * PAGE_SIZE;
  return (
    <>
      {rows.slice(first, first + PAGE_SIZE).map((row, index) => children(row, first + index))}
      <Pager page={page} pageSize={PAGE_SIZE} total={rows.length} onTurn={setWanted} />
    </>
  );
}

/*
 * Lays figures out as tiles in a grid.
 */
import type { ComponentProps } from 'react';
import { StatTile } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';

/**
 * The label is also the tile's React key, so it must be unique within one grid.
 */
type Tile = ComponentProps<typeof StatTile> & { label: string };

export function StatTileGrid({ items, minWidth = 180 }: { items: readonly Tile[]; minWidth?: number }) {
  return (
    <ConsoleGrid minWidth={minWidth} stretch>
      {items.map((item) => (
        <StatTile key={item.label} {...item} />
      ))}
    </ConsoleGrid>
  );
}

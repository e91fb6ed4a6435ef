import type { ReactNode } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './MyFavoritesPage.module.css'

interface FavoriteRowsProps<Row> {
  rows: readonly Row[]
  onTap: (row: Row) => void
  view: (row: Row) => ReactNode
}

/** Favourites one below the other. */
export function FavoriteRows<Row>({ rows, onTap, view }: FavoriteRowsProps<Row>) {
  return (
    <div className={styles.rows}>
      <ListView
        itemCount={rows.length}
        gap={ScaleEdgeInset.vlSetWidth(12)}
        itemBuilder={index => {
          const row = rows[index]
          return (
            row && (
              <button type="button" className={styles.row} onClick={() => onTap(row)}>
                {view(row)}
              </button>
            )
          )
        }}
      />
    </div>
  )
}

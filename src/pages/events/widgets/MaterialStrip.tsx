import { Fragment } from 'react'
import { EventsWidgets } from './EventsWidgets.tsx'
import styles from './MaterialStrip.module.css'

interface MaterialStripProps<Material> {
  materials: readonly Material[]
  current: Material
  nameOf: (material: Material) => string | null
  onTap: (material: Material) => void
}

/** All materials of an event, to change from one to another. */
export function MaterialStrip<Material extends { id: string | null }>(props: MaterialStripProps<Material>) {
  const { materials, current, nameOf, onTap } = props
  if (materials.length === 0) return null
  return (
    <section>
      <h2 className={styles.title}>全部素材</h2>
      {EventsWidgets.row(
        materials.map(each => (
          <Fragment key={each.id}>
            {EventsWidgets.materialWidgetWithName(
              each.id === current.id,
              () => onTap(each),
              nameOf(each) ?? '',
            )}
          </Fragment>
        )),
      )}
    </section>
  )
}

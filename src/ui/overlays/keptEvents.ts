import type { SyntheticEvent } from 'react'

const keep = (event: SyntheticEvent) => event.stopPropagation()

/**
 * React hands the events of a layer on to the components around the place that opened it, such as a row that opens or a
 * form that saves.
 */
export const keptEvents = { onClick: keep, onDoubleClick: keep, onMouseDown: keep, onSubmit: keep }

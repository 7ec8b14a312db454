import type { Action } from '@/ui/actions/action'
import type { RowActions } from '../columns'

/** The actions of one record. */
export const resolveActions = <Row>(actions: RowActions<Row> | undefined, record: Row): readonly Action[] =>
  typeof actions === 'function' ? actions(record) : (actions ?? [])

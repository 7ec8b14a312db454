import { SelectionContext } from '@/ui/selection/context'
import { DataProvider } from '../DataProvider'
import type { DataViewAttribute } from './attribute'
import { DataList } from './DataList'

interface RecordCardProps<Row extends object> {
  record: Row
  attributes: readonly DataViewAttribute<Row>[]
}

/** One record of a list by itself, such as in a question about it. */
export const RecordCard = <Row extends object>({ record, attributes }: RecordCardProps<Row>) => (
  <SelectionContext value={null}>
    <DataProvider records={[record]} disableFilters disableSorting>
      <DataList attributes={attributes} />
    </DataProvider>
  </SelectionContext>
)

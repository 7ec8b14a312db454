/*
 * Collects the options of the choice columns in a context, keyed by column name, for the cell
 * editors to look up. The provider nests one component per such column around its children:
 * columns a and b give a around b around the cells, which see both.
 */
import { createContext, type ReactNode, useContext, useMemo } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import type { SelectOption } from '@/ui/select/option'
import type { ResolvedImportColumn } from '../importTypes'
import { useImportColumnOptions } from '../mapping/useImportColumnOptions'

type Choices = ReadonlyMap<string, readonly SelectOption[]>

const ColumnChoicesContext = createContext<Choices>(new Map())

/** What the cells of a column choose from; nothing where they are typed. */
export const useColumnChoices = (columnName: string): readonly SelectOption[] | undefined =>
  useContext(ColumnChoicesContext).get(columnName)

/**
 * A column that fails this gets no entry in the map, and its cells then fall back to a typed
 * input.
 */
const hasChoices = ({ type }: ResolvedImportColumn) =>
  isEnumDefinition(type) || type === 'modelId' || type === 'modelIdMultiple'

interface ColumnChoicesProviderProps {
  columns: readonly ResolvedImportColumn[]
  children: ReactNode
}

/** Works out the choices once for each column, not for each of its thousands of cells. */
export const ColumnChoicesProvider = ({ columns, children }: ColumnChoicesProviderProps) =>
  columns.filter(hasChoices).reduceRight<ReactNode>(
    (content, column) => (
      <ColumnChoices key={column.name} column={column}>
        {content}
      </ColumnChoices>
    ),
    children,
  )

/**
 * A component of its own for each column, because hooks may not be called in a loop.
 */
function ColumnChoices({ column, children }: { column: ResolvedImportColumn; children: ReactNode }) {
  const others = useContext(ColumnChoicesContext)
  const options = useImportColumnOptions(column)
  // Copies the entries of the columns further out, since the nearest provider hides theirs.
  const choices = useMemo(() => new Map([...others, [column.name, options]]), [others, column, options])
  return <ColumnChoicesContext value={choices}>{children}</ColumnChoicesContext>
}

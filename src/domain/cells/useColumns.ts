import { type DependencyList, type ReactNode, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'

interface NamedColumn {
  accessor?: unknown
  header?: ReactNode
}

type OptionalColumn<Column> = Column | null | undefined | false | ''

/** The columns of a table; one that reads an attribute and has no header is headed by its name. */
export function useColumns<Column extends NamedColumn>(
  createColumns: () => readonly OptionalColumn<Column>[],
  dependencies: DependencyList,
): Column[] {
  const { attr } = useI18n()
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names those of its function
  return useMemo(
    () =>
      compact(createColumns()).map((column) => {
        const { accessor, header } = column
        if (typeof accessor !== 'string' || header !== undefined) return column
        return { ...column, header: attr(accessor.slice(accessor.lastIndexOf('.') + 1)) }
      }),
    [attr, ...dependencies],
  )
}

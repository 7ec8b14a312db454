/*
 * Lets the user choose which template column a source column feeds, or that it is ignored. The
 * choice is written to the atom for that column's index, and the row derives its target, options
 * and notices from it and from the overall mapping result. Once there is a target, the table for
 * mapping its values follows below.
 */
import styled from '@emotion/styled'
import { useAtom } from 'jotai'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import type { ImportSourceColumn } from '../importTypes'
import { useAvailableTemplateColumns } from '../mapping/useAvailableTemplateColumns'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { useColumnMappingResult } from '../mapping/useColumnMappingResult'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { toColumnOption } from './columnIcon'
import { Remark } from './columnTexts'
import { ValueMapTable } from './ValueMapTable'

/** What becomes of one column of the source. */
export function ColumnMappingRow({ column }: { column: ImportSourceColumn }) {
  const t = useBundleTranslator('modules.imports.mapping.column')
  const { atoms } = useColumnMapping()
  const [mapping, setMapping] = useAtom(atoms.column(column.index))
  // Stays undefined when the column is ignored, and also when the mapping names a column that the
  // template doesn't have; the select then shows 'ignore'.
  const target = useImportTemplateColumns().find(({ name }) => name === mapping.mapTo)
  const available = useAvailableTemplateColumns()
  // where two were matched to the same, someone may want only one of them
  const namesake = useColumnMappingResult().findLast(({ mapTo }) => target && mapTo === target.name)
  // The row's own target is put before the available ones, so that the current choice is in the
  // list. `null` stands for ignoring, and becomes an undefined `mapTo` in the mapping.
  const options = useMemo(
    (): SelectOption[] => [
      { value: null, label: t('ignore-column'), icon: 'ban', color: 'muted' },
      ...[...(target ? [target] : []), ...available].map(toColumnOption),
    ],
    [t, target, available],
  )

  // A new choice builds the mapping from index, label and target alone, so the remark on automatic
  // mapping and any value map aren't passed on. The notice shows only on earlier columns: if
  // columns 2 and 5 both feed the same target, 2 names 5, and 5 shows nothing.
  return (
    <Target>
      <IconGlyph icon="arrow-right" color={target ? 'success' : 'muted'} />
      <Select<string | null>
        small
        aria-label={column.label}
        options={options}
        value={target?.name ?? null}
        onChange={(name) =>
          setMapping({ index: column.index, label: column.label, mapTo: name ?? undefined })
        }
      />
      <Details>
        {mapping.autoMappedBy && <Remark>{t(`auto-mapped.${mapping.autoMappedBy}`)}</Remark>}
        {namesake && namesake.index > column.index && (
          <Notice>
            <IconGlyph icon="exclamation-triangle" color="attention" />
            {t('shared', { label: namesake.label })}
          </Notice>
        )}
        {target && <ValueMapTable key={target.name} column={column} target={target} />}
      </Details>
    </Target>
  )
}

/** The arrow stands before the select, and all that follows below it. */
const Target = styled.div`
  display: grid;
  grid-template-columns: auto minmax(0, 1fr);
  align-items: center;
  gap: ${space(1, 3)};
`

const Notice = styled.div`
  display: flex;
  gap: ${space(2)};
  font-size: ${fontSize(1)};
  color: ${readableColor('attention')};
`

/**
 * Without a fixed column, the grid would place this third child under the arrow.
 */
const Details = styled.div`
  grid-column: 2;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`

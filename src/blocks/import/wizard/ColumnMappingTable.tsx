/*
 * Renders the column mapping of an import: one table row per source column, with up to three
 * sample values beside the control that picks its target, then the fixed values and the buttons
 * for two modal windows. Everything it shows comes from `useImport`, and a loader stands in until
 * connection, columns and rows are all there. One state value says which window is open, so the
 * two can't be open together. The rows are read here for samples only; new file settings go back
 * through `updateConnectionSettings`.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Panel } from '@/ui/primitives/layout/Panel'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { StyledTable } from '@/ui/table/StyledTable'
import { fontSize, space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import type { ImportCell, ImportSourceRow } from '../importTypes'
import { cellText } from '../mapping/cellText'
import { isEmptyCell } from '../source/worksheet'
import { useImport } from '../state/useImport'
import { AddFixedValueForm } from './AddFixedValueForm'
import { ColumnMappingActions } from './ColumnMappingActions'
import { ColumnMappingRow } from './ColumnMappingRow'
import { Remark } from './columnTexts'
import { FixedValuesTable } from './FixedValuesTable'
import { ImportCellValue } from './ImportCellValue'

/** Which column of the source goes where, and what all rows get besides. */
export function ColumnMappingTable() {
  const t = useBundleTranslator('modules.imports.mapping')
  const { connection, sourceColumns, sourceRows, updateConnectionSettings } = useImport()
  const [openWindow, setOpenWindow] = useState<'fixed-value' | 'settings'>()
  const closeWindow = () => setOpenWindow(undefined)
  const footerScrolls = useIsLowWindow(600)
  // This return has to stay below the hooks, as React needs the same hooks in the same order on
  // each render.
  if (!connection || !sourceColumns || !sourceRows) return <BlockLoader />

  // The capital lets JSX take it for a component. A connection without one gets neither the
  // settings button nor the window.
  const { SettingsComponent } = connection
  const settingsTitle = t(`edit-settings.${connection.key}`)
  return (
    <Panel padding={[0, 2, 2]} gap={4} footer={<ColumnMappingActions />} footerScrolls={footerScrolls}>
      <MappingTable fluid transparent>
        <thead>
          <tr>
            <th>{t('source-column')}</th>
            <th>{t('map-to')}</th>
          </tr>
        </thead>
        <tbody>
          {sourceColumns.map((column) => (
            <tr key={column.index}>
              <td>
                <SourceLabel>{column.label}</SourceLabel>
                <Remark>
                  {findSamples(sourceRows, column.index).map((sample, index) => (
                    <Sample key={cellText(sample)}>
                      {index > 0 && ', '}
                      <ImportCellValue value={sample} />
                    </Sample>
                  ))}
                </Remark>
              </td>
              <td>
                <ColumnMappingRow column={column} />
              </td>
            </tr>
          ))}
        </tbody>
      </MappingTable>
      <FixedValuesTable />
      <Flex gap={2} wrap>
        <Button
          plain
          icon="wrench"
          label={t('add-fixed-value')}
          onClick={() => setOpenWindow('fixed-value')}
        />
        {SettingsComponent && (
          <Button plain icon="cogs" label={settingsTitle} onClick={() => setOpenWindow('settings')} />
        )}
      </Flex>
      {openWindow === 'fixed-value' && (
        <Modal onClose={closeWindow}>
          <Window size="md" icon="wrench" title={t('add-fixed-value')}>
            <AddFixedValueForm onClose={closeWindow} />
          </Window>
        </Modal>
      )}
      {openWindow === 'settings' && SettingsComponent && (
        <Modal onClose={closeWindow}>
          <Window size="md" icon="cogs" title={settingsTitle}>
            <SettingsComponent
              settings={connection.settings}
              onChange={(settings) => {
                // The window goes first, so it doesn't stay open while the new settings are
                // applied. The result of the update is handed back to the form.
                closeWindow()
                return updateConnectionSettings(settings)
              }}
            />
          </Window>
        </Modal>
      )}
    </Panel>
  )
}

const sampleCount = 3

/** The first few values that differ. */
function findSamples(rows: readonly ImportSourceRow[], index: number): ImportCell[] {
  // Keyed by text, so that cells which read the same count once and the texts can serve as React
  // keys. The cells 2, 2, empty, 5, 7, 9 give 2, 5 and 7.
  const samples = new Map<string, ImportCell>()
  for (const row of rows) {
    const cell = row[index]
    if (!isEmptyCell(cell)) samples.set(cellText(cell), cell)
    // Ends the search at the third different value; a column with fewer is read down to its last
    // row.
    if (samples.size === sampleCount) break
  }
  // A Map keeps the order of insertion, so the samples stand as in the sheet. A column of empty
  // cells gives an empty list.
  return [...samples.values()]
}

const MappingTable = styled(StyledTable)`
  table-layout: fixed;
  overflow: visible;

  td {
    vertical-align: top;
  }

  /* what a column becomes stands below it */
  ${mobileMedia} {
    thead {
      display: none;
    }

    &,
    & > tbody,
    & > tbody > tr,
    & > tbody > tr > td {
      display: block;
      height: auto;
    }

    & > tbody > tr > td:last-of-type {
      padding-top: 0;
      padding-bottom: ${space(3)};
    }
  }
`

/**
 * A long header without spaces breaks instead of running out of its cell.
 */
const SourceLabel = styled.div`
  font-size: ${fontSize(3)};
  overflow-wrap: anywhere;
`

const Sample = styled.span`
  white-space: pre-wrap;
`

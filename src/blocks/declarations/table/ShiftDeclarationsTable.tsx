/*
 * Lays out a shift as a table: a muted row for the booking, a row for each declaration and, from
 * two declarations on, a footer that adds them up. `useCostColumns` derives the cost columns and
 * the way to show them from the synced records, the user type and the user's choice. Headers and
 * rows all receive the same `columns` and `display`, which keeps their cells aligned. The choice
 * is local state, so it is gone once the table unmounts.
 */
import styled from '@emotion/styled'
import { useMemo, useState } from 'react'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { findFirstModelState } from '@/domain/changes/replay'
import { RateTable } from '@/domain/rates/displays/RateTable'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Select } from '@/ui/select/Select'
import { CostCells } from './CostCells'
import { CostHeaders } from './CostHeaders'
import { getCostCell, listDeclarationCostColumns, type MediationDisplay, sumCostCells } from './costColumns'
import { DeclarationLabel } from './DeclarationLabel'
import { DeclarationStatus } from './DeclarationStatus'
import { HoursCells, HoursHeaders } from './HoursCells'
import { listMediationDisplays } from './mediationDisplay'

/** What was declared for a shift, beside what was booked, and how far its approval and payment are. */
export function ShiftDeclarationsTable({ shift }: { shift: InspectedShift }) {
  const { t, attr } = useI18n('modules.shift-inspector.declarations')
  const { declarations } = shift
  const { columns, displays, display, setDisplay } = useCostColumns(shift)
  // The shift itself may carry other times by now, so the booked row comes from its change
  // history. With an end moved from 02:00 to 02:30 on declaring, this row still shows 02:00.
  // Without a booked state there is no row.
  const booked = useMemo(() => findFirstModelState(shift, { status: 'Booked' }), [shift])
  // The footer takes its times from the last declaration, because a correction states the hours
  // anew, while its cost lines are differences that have to be added. This relies on
  // `declarations` running from old to new.
  const latest = declarations.at(-1)?.shift_attributes

  return (
    <Flex vertical gap={2}>
      {displays.length > 1 && (
        <SelectPlace>
          <Select<MediationDisplay>
            icon="coins"
            beginLabel={t('mediation.label')}
            aria-label={t('mediation.label')}
            disableSearch
            options={displays.map((value) => ({ value, label: t(`mediation.${value}`) }))}
            value={display}
            onChange={setDisplay}
          />
        </SelectPlace>
      )}
      <RateTable checkered noWrap>
        <thead>
          <tr>
            <td />
            <HoursHeaders shift={shift} />
            <CostHeaders columns={columns} display={display} />
            <th className="border-left centered">{attr('status')}</th>
          </tr>
        </thead>
        <tbody>
          {booked && (
            <tr className="muted">
              <td>
                <IconLabel {...modelIcons.booking} label={t('booking')} />
              </td>
              <HoursCells shift={shift} hours={booked} />
              <CostCells columns={columns} display={display} />
              <td className="border-left" />
            </tr>
          )}
          {declarations.map((declaration) => (
            <tr key={declaration.id}>
              <td>
                <DeclarationLabel declaration={declaration} />
              </td>
              <HoursCells shift={shift} hours={declaration.shift_attributes} />
              <CostCells
                columns={columns}
                display={display}
                getCell={(lines) => getCostCell(lines, display, declaration.id)}
              />
              <td className="border-left centered">
                <DeclarationStatus declaration={declaration} />
              </td>
            </tr>
          ))}
        </tbody>
        {declarations.length > 1 && latest && (
          <tfoot>
            <tr className="border-top">
              <td />
              <HoursCells
                shift={shift}
                hours={{
                  ...latest,
                  is_cancelled: latest.is_cancelled || shift.status === 'Cancelled',
                  on_call_active_periods: [],
                }}
              />
              <CostCells
                columns={columns}
                display={display}
                getCell={(lines) =>
                  sumCostCells(declarations.map(({ id }) => getCostCell(lines, display, id)))
                }
              />
              <td className="border-left" />
            </tr>
          </tfoot>
        )}
      </RateTable>
    </Flex>
  )
}

/** The amounts of a shift's declarations, and how the user sees them. */
function useCostColumns({ declarations, margin_formula_id, client_rate_includes_vat }: InspectedShift) {
  // Undefined without a user, who then gets the same choices as a client.
  const userType = useAuthContext()?.user?.type
  const costComponents = useSyncResource('costComponents')
  // A formula that isn't found counts as one that doesn't let clients see the fee.
  const marginFormula = useSyncModel('marginFormulas', margin_formula_id)
  const [chosen, setDisplay] = useState<MediationDisplay>()
  // Lines whose cost component isn't found are left out, so the columns have to be built again
  // when `costComponents` changes, not just when the declarations do.
  const columns = useMemo(
    () => listDeclarationCostColumns(declarations, costComponents),
    [declarations, costComponents],
  )
  const displays = listMediationDisplays({
    columns,
    userType,
    clientRateIncludesVat: !!client_rate_includes_vat,
    isMediationVisible: !!marginFormula?.configuration.mediation_is_visible_for_clients,
  })
  // The choice is looked up again on each render: one that is no longer offered gives way to the
  // first option, without being erased from the state. Before any choice, staff start with
  // 'WorkerRateOnly' and clients with a combined amount.
  const display = displays.find((each) => each === chosen) ?? displays[0] ?? 'WorkerRateOnly'
  return { columns, displays, display, setDisplay }
}

const SelectPlace = styled.div`
  display: flex;
  max-width: 26rem;
`

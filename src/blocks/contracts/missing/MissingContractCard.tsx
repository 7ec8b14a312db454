/*
 * Shows one missing contract with its parties and work, and lets someone choose the type if
 * several would do. The chosen type and the contract give the proposals, one for each period, and
 * each proposal becomes a row that registers itself in the surrounding queue. For each row the
 * card works out whether its period still has work without a contract, from the needed shifts and
 * from what all cards have made so far. What a row makes is passed up together with the card's
 * position and number of periods.
 */
import styled from '@emotion/styled'
import { uniqBy } from 'es-toolkit'
import { useCallback, useState } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { contractCoversShift } from '@/domain/contracts/coverage'
import type { MissingContract } from '@/domain/contracts/missing'
import { LocationsLabel } from '@/domain/labels/LocationsLabel'
import { ModelLink } from '@/domain/labels/ModelLink'
import { RolesSummary } from '@/domain/labels/RolesSummary'
import type { ContractType } from '@/domain/records/contracts'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { isValidOnDay } from '@/domain/validity'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { MetaList } from '@/ui/lists/MetaList'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { MissingContractRow } from './MissingContractRow'
import type { MadeContract } from './missingContractGroups'
import { useCreatableMissingContracts } from './useMissingContracts'

interface MissingContractCardProps {
  contract: MissingContract
  /** Its place among the others, which decides when it is made. */
  index: number
  /** The shifts that no contract covers yet. */
  neededShiftIds: ReadonlySet<RecordId>
  /** What the rows of all cards have made in this run: one contract can be for the work of several cards. */
  made: readonly MadeContract[]
  onMake: (made: MadeContract) => void
}

/** One missing contract: whom it is for, and a row for each period that it takes. */
export function MissingContractCard({
  contract,
  index,
  neededShiftIds,
  made,
  onMake,
}: MissingContractCardProps) {
  const { t, word } = useI18n('modules.contracts.missing.item')
  const { contractTypes, shifts } = contract
  // With one possible type there is nothing to ask. With several, or none, it starts at null and
  // the select is shown; the pencil sets it back to null later. Read at mount, so a later change
  // of contractTypes doesn't alter the choice.
  const [typeId, setTypeId] = useState(contractTypes.length === 1 ? contractTypes[0]?.id : null)
  const type = useSyncModel('contractTypes', typeId)
  // Called before a type is chosen too, as hooks can't be conditional; the rows are rendered once
  // there is one.
  const proposals = useCreatableMissingContracts(contract, type)
  // Limits the select to the types that would do for this contract, out of all in the store.
  const isPossible = useCallback(
    ({ id }: ContractType) => contractTypes.some((each) => each.id === id),
    [contractTypes],
  )
  // A made contract of any type that would do counts, not just of the chosen one: if types 6 and 9
  // both do, one of type 9 also covers a row of type 6. The type is added to the contract because
  // coverage depends on it. A row is covered when none of the shifts within its period is needed,
  // so also when no shift falls in that period.
  const isNeeded = (shift: Shift) =>
    neededShiftIds.has(shift.id) &&
    !contractTypes.some((each) =>
      made.some(
        ({ contract: one }) =>
          one.contract_type_id === each.id && contractCoversShift({ ...one, type: each }, shift),
      ),
    )
  return (
    <Card>
      <Flex wrap gap={2}>
        <Parties contract={contract} />
        <FlexSpacer />
        {type && <IconLabel icon={modelIcons.contract.icon} label={type.title} />}
        {type && contractTypes.length > 1 && (
          <IconButton
            icon="pencil"
            size="small"
            variant="muted"
            title={t('change-contract-type')}
            onClick={() => setTypeId(null)}
          />
        )}
      </Flex>
      <WorkSummary contract={contract} />
      {type ? (
        proposals.map((proposal, period) => (
          <MissingContractRow
            // biome-ignore lint/suspicious/noArrayIndexKey: the periods have nothing but their order
            key={`${type.id}:${period}`}
            queueKey={[pad(index, 3), contract.key, type.id, pad(period, 2)].join(':')}
            proposal={proposal}
            contractType={type}
            isCovered={!shifts.some((shift) => isValidOnDay(proposal, shift.date) && isNeeded(shift))}
            onMake={(one) => onMake({ contract: one, position: index, numberOfPeriods: proposals.length })}
          />
        ))
      ) : (
        <ResourceSelect<RecordId | null, 'contractTypes'>
          resource="contractTypes"
          filter={isPossible}
          placeholder={t('select-contract-type')}
          aria-label={word('contract')}
          value={null}
          onChange={setTypeId}
        />
      )}
    </Card>
  )
}

/**
 * Keeps numbers in order when queue keys are compared as text: '002' comes before '012', while
 * '12' would come before '2'. Card 12 with key '1-6', type 6 and the first period gives
 * '012:1-6:6:00'. A number that is too long isn't cut, so from 1000 on the order of cards would no
 * longer hold.
 */
const pad = (value: number, length: number) => String(value).padStart(length, '0')

/**
 * Names a party if at least one of the possible types has it: with types for workers alone, a
 * client of the contract is left out. A party that is absent is dropped by compact, so the cross
 * stands only between two that are shown.
 */
function Parties({ contract: { contractTypes, client, worker } }: { contract: MissingContract }) {
  const names = (party: 'Client' | 'Worker') => contractTypes.some(({ parties }) => parties.includes(party))
  const parties = compact([names('Client') && client, names('Worker') && worker])
  return parties.map((party, index) => (
    <Flex key={party.$model} gap={2}>
      {index > 0 && <IconGlyph icon="times" color="muted" />}
      <ModelLink model={party} link />
    </Flex>
  ))
}

function WorkSummary({ contract: { shifts } }: { contract: MissingContract }) {
  const { word } = useI18n()
  const { locale } = useLocale()
  // Each id once, in the order in which the shifts first have it: roles 2, 5, 2 become [2, 5].
  const idsOf = (field: 'location_id' | 'role_id') =>
    uniqBy(shifts, (shift) => shift[field]).map((shift) => shift[field])
  const locations = useSyncModels('locations', idsOf('location_id'))
  const roles = useSyncModels('roles', idsOf('role_id'))
  return (
    <Small>
      <MetaList
        items={[
          { key: 'shifts', icon: 'calendar-alt', label: word('x-shifts', { count: shifts.length }) },
          { key: 'dates', icon: 'calendar', label: formatShiftsDateRange(shifts, { locale }) },
          <LocationsLabel key="locations" locations={locations} />,
          <RolesSummary key="roles" roles={roles} />,
        ]}
      />
    </Small>
  )
}

const Card = styled.section`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Small = styled.div`
  font-size: ${fontSize(1)};
`

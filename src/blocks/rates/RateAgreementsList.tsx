/*
 * Lists the rate agreements that bear on a client, a location or a worker, and lets the user
 * search, reorder, add, edit and delete them. Stored agreements come in through the hooks of
 * useRateAgreements; useMovedOrder lays an unsaved order over them, and the result feeds the
 * table, the search and the hints on rules that are not reached. A move changes only that local
 * order, until the save buttons send it or clear it. One piece of state, opened, decides which
 * window shows, so there is one at most, and a parameter of the address can set it too.
 */
import { sortBy } from 'es-toolkit'
import { type ComponentProps, useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useSyncResource } from '@/core/store/readers'
import { joinFields } from '@/core/util/joinFields'
import { compact } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import { RateAgreementType } from '@/domain/finance/enums'
import { useAgreedScaleTitle } from '@/domain/rates/fields/useSalaryScaleLookup'
import { hidesRateAgreementAmong } from '@/domain/rates/rules/unreachedRules'
import type { RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import { RecordCard } from '@/shell/dataviews/list/RecordCard'
import { QuickSearch } from '@/shell/dataviews/QuickSearch'
import { SaveModelOrderButtons } from '@/shell/dataviews/SaveModelOrderButtons'
import { DeleteModelModal } from '@/shell/deleteModel/DeleteModelModal'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Toolbar } from '@/shell/page/Toolbar'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { toIconName } from '@/ui/icons/toIconName'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { FirstCountsMessage, UnreachedRulesProvider } from '../settings/ordered-list/UnreachedRules'
import { ModelMetaProperties } from './ModelMetaProperties'
import { RateAgreementForm } from './RateAgreementForm'
import { useRateAgreementAttributes } from './useRateAgreementAttributes'
import { useRateAgreementSearchTexts } from './useRateAgreementSearchTexts'
import {
  getUsualModelType,
  type RateAgreementModelType,
  type RateAgreementRecord,
  type RatesContext,
  useFittingRateAgreements,
  useListedRateAgreements,
} from './useRateAgreements'

/**
 * The context goes to the hooks as a whole, and also to the form for a new agreement.
 */
interface RateAgreementsListProps extends RatesContext {
  /** By default what the client pays, where there is a client or a location. */
  modelType?: RateAgreementModelType
  disallowAdd?: boolean
  disallowEdit?: boolean
  disallowDelete?: boolean
  /**
   * Also decides whether search texts are made at all: without it the records go to the table as
   * they are.
   */
  showQuickSearch?: boolean
  /** Of the table, in pixels; by default it is as high as its rows. */
  height?: number
}

/**
 * An add has no agreement yet. The other two keep the one that was clicked, so that the window
 * still has something to show when that agreement drops out of the list.
 */
type OpenWindow = { kind: 'add' } | { kind: 'edit' | 'delete'; agreement: RateAgreementRecord }

/** The parameter of the address that opens an agreement. */
const linkParameters = {
  ClientRateAgreement: 'klanttariefafspraak',
  WorkerRateAgreement: 'kandidaattariefafspraak',
}

const resources = {
  ClientRateAgreement: 'client_rate_agreements',
  WorkerRateAgreement: 'worker_rate_agreements',
}

/** The rate agreements of a client, a location or a worker, in the order in which they are tried. */
export function RateAgreementsList({
  modelType: givenType,
  disallowAdd,
  disallowEdit,
  disallowDelete,
  showQuickSearch,
  height,
  ...context
}: RateAgreementsListProps) {
  const { t, word } = useI18n('modules.rates.agreements-list')
  const modelType = givenType ?? getUsualModelType(context)
  const fitting = useFittingRateAgreements(modelType, context)
  const agreements = useListedRateAgreements(fitting, modelType, context)
  const order = useMovedOrder(agreements)
  // The order of the list alone doesn't tell which agreement comes first, as agreements outside
  // the list take part too. Hence the listed ones are put back among the fitting ones before
  // anything is compared.
  const competing = useCompetingAgreements(fitting, order.shown)
  const workers = useSyncResource('workers')
  const hides = useMemo(() => hidesRateAgreementAmong(competing, workers), [competing, workers])
  const getTitle = useAgreementTitle()
  const records = useSearchableAgreements(order.shown, showQuickSearch)
  const attributes = useRateAgreementAttributes(modelType, agreements, context)
  // A link may ask for editing where disallowEdit is set: opened is then filled, but edited stays
  // false and no window shows.
  const [opened, setOpened] = useLinkedWindow(modelType, agreements)
  const close = useOwnClose(opened, () => setOpened(undefined))
  // as it is now: a colleague may change it meanwhile
  const edited =
    opened?.kind === 'edit' &&
    !disallowEdit &&
    (agreements.find(({ id }) => id === opened.agreement.id) ?? opened.agreement)

  // What is disallowed leaves a false in the array, which compact takes out; with both disallowed
  // a row has no actions.
  const listActions = (agreement: RateAgreementRecord): Action[] =>
    compact<Action>([
      !disallowEdit && {
        key: 'edit',
        icon: 'pencil',
        label: word('edit'),
        onAction: () => setOpened({ kind: 'edit', agreement }),
      },
      !disallowDelete && {
        key: 'delete',
        icon: 'trash',
        label: word('delete'),
        variant: 'danger',
        onAction: () => setOpened({ kind: 'delete', agreement }),
      },
    ])

  // The moved order is looked up by numeric id, hence the Number around the keys from DataView: a
  // Map is strict, and the string '3' would not find the id 3. The save buttons get null while
  // nothing was moved. The warning on deletion needs three things at once: an agreement of a
  // worker, a page without a worker, and a rate without limits to clients or locations.
  return (
    <DataProvider
      records={records}
      quickSearchAttributes={showQuickSearch ? ['searchTexts'] : undefined}
      disableFilters
      disableSorting
    >
      {showQuickSearch && (
        <Toolbar>
          <QuickSearch />
        </Toolbar>
      )}
      {agreements.length > 1 && <FirstCountsMessage />}
      <UnreachedRulesProvider
        rules={competing}
        listedIds={order.shown.map(({ id }) => id)}
        hides={hides}
        getTitle={getTitle}
        onReorder={order.move}
      >
        <Flex vertical style={{ height }}>
          <DataView<RateAgreementRecord>
            inline={!height}
            attributes={attributes}
            actions={listActions}
            enableReordering
            onReordered={(keys) => order.move(keys.map(Number))}
            table={{ maxActions: 2, disableSorting: true }}
            list={{ itemIcon: ({ rate }) => toIconName(RateAgreementType.enum[rate.type]?.icon) }}
          />
        </Flex>
      </UnreachedRulesProvider>
      <SaveModelOrderButtons
        model={modelType}
        originalOrder={agreements.map(({ id }) => id)}
        currentOrder={order.isMoved ? order.shown.map(({ id }) => id) : null}
        onClear={order.clear}
        padding={2}
      />
      {!disallowAdd && (
        <Flex padding={2}>
          <Button
            plain
            icon="plus-square"
            label={t(`add.${modelType}.title`)}
            onClick={() => setOpened({ kind: 'add' })}
          />
        </Flex>
      )}
      {opened?.kind === 'add' && (
        <AgreementWindow title={t(`add.${modelType}.title`)} icon="plus-square" onClose={close}>
          <RateAgreementForm modelType={modelType} {...context} onSuccess={close} />
        </AgreementWindow>
      )}
      {edited && (
        <AgreementWindow title={t(`edit.${modelType}.title`)} icon="edit" onClose={close}>
          <ModelMetaProperties model={edited} />
          <RateAgreementForm model={edited} onSuccess={close} />
        </AgreementWindow>
      )}
      {opened?.kind === 'delete' && (
        <DeleteModelModal model={opened.agreement} resource={resources[modelType]} modal={{ onClose: close }}>
          <RecordCard record={opened.agreement} attributes={attributes} />
          {modelType === 'WorkerRateAgreement' && !context.worker && isForAllClients(opened.agreement) && (
            <InfoMessage iconColor="warning" message={t('delete.everywhere')} />
          )}
        </DeleteModelModal>
      )}
    </DataProvider>
  )
}

/** Then it doesn't only go from the page of the client that it is listed with. */
const isForAllClients = ({ rate }: RateAgreementRecord): boolean =>
  !rate.client_ids?.length && !rate.location_ids?.length

/**
 * Shared by adding and editing. The Modal gets onClose and the Window the rest; the section
 * scrolls, so that a long form stays within the window.
 */
const AgreementWindow = ({
  onClose,
  children,
  ...window
}: Pick<ComponentProps<typeof Window>, 'title' | 'icon' | 'children'> & { onClose: () => void }) => (
  <Modal onClose={onClose}>
    <Window size="lg" {...window}>
      <WindowSection scroll padding={0}>
        {children}
      </WindowSection>
    </Window>
  </Modal>
)

/** The agreements as the user has moved them, until that order is saved or dropped. */
function useMovedOrder(agreements: readonly RateAgreementRecord[]) {
  // Empty means not moved. Ids are kept instead of records, so that changes to an agreement still
  // come through while its new place is unsaved.
  const [ids, setIds] = useState<readonly RecordId[]>([])
  // With ids 3, 1, 2 their places are 0, 1 and 2, and an agreement 4 that is not among them gets
  // 3, behind the rest. Ids that were deleted meanwhile match nothing. While ids is empty each
  // agreement gets 0, and as the sort is stable the stored order stands.
  const shown = useMemo(() => {
    const places = new Map(ids.map((id, place) => [id, place]))
    // those that came since then go last
    return sortBy(agreements, [({ id }) => places.get(id) ?? ids.length])
  }, [agreements, ids])
  // what was moved while this order was being saved stays
  const clear = () => setIds((current) => (current === ids ? [] : current))
  // isMoved looks at whether ids were set, not at the order itself, so it stays true when the user
  // moves everything back by hand. The clear of a render empties just the ids that this render
  // saw, so saving has to hold on to the one from the moment it began.
  return { shown, isMoved: ids.length > 0, move: setIds, clear }
}

/** All that can count, with the listed ones as the user has them now: the others keep their places. */
function useCompetingAgreements(
  fitting: readonly RateAgreementRecord[],
  listed: readonly RateAgreementRecord[],
): RateAgreementRecord[] {
  return useMemo(() => {
    const ids = new Set(listed.map(({ id }) => id))
    // An iterator can be walked through once, so it is made anew within the memo, for each
    // calculation.
    const next = listed.values()
    // Each place of a listed agreement takes the next one in the user's order. With 1, 9, 2, 3
    // fitting and 3, 1, 2 listed this gives 3, 9, 1, 2. The id has to be tested first: calling
    // next() for the 9 would use up a listed agreement and lose it.
    return fitting.map((agreement) => (ids.has(agreement.id) && next.next().value) || agreement)
  }, [fitting, listed])
}

/** What tells an agreement from the others in the list. */
function useAgreementTitle() {
  const translateEnum = useTranslateEnum()
  const nameScale = useAgreedScaleTitle()
  const salaryHouses = useSyncResource('salaryHouses')
  // A fixed rate is told by its amount, a salary house by the name of its scale. If the house
  // isn't found or yields no name, the name of the type is used, as for the remaining types.
  return ({ rate }: RateAgreementRecord): string => {
    if (rate.type === 'Fixed') return formatCurrency(rate.fixed_rate)
    const house = rate.type === 'SalaryHouse' && salaryHouses.find(({ id }) => id === rate.salary_house_id)
    return (house && nameScale(house, rate)) || translateEnum(RateAgreementType, rate.type)
  }
}

function useSearchableAgreements(agreements: readonly RateAgreementRecord[], isSearched = false) {
  const getSearchTexts = useRateAgreementSearchTexts()
  return useMemo(
    () =>
      isSearched
        ? agreements.map((agreement) => joinFields(agreement, { searchTexts: getSearchTexts(agreement) }))
        : agreements,
    [isSearched, agreements, getSearchTexts],
  )
}

/** The window that is open; the address may open that of an agreement, once. */
function useLinkedWindow(modelType: RateAgreementModelType, agreements: readonly RateAgreementRecord[]) {
  const [linkedId] = useQueryParam({ name: linkParameters[modelType], castAs: 'number' })
  // Gives undefined without a link, and also when the linked agreement isn't in this list.
  const findLinked = (): OpenWindow | undefined => {
    const agreement = agreements.find(({ id }) => id === linkedId)
    return agreement && { kind: 'edit', agreement }
  }
  // Passed as a function, so that React calls it for the first state and not on later renders.
  const [opened, setOpened] = useState(findLinked)
  // Reacts to a new id and not to new agreements, or a closed window would come back whenever the
  // list changes. A link that finds nothing leaves an open window as it is.
  useChange(linkedId, () => setOpened((current) => findLinked() ?? current))
  return [opened, setOpened] as const
}

/*
 * Lets staff choose the worker categories, the maximum distance and the worker pools from which
 * recipients are drawn. Every choice is written to useShiftAlertCandidates, which also supplies
 * the workers counted on the cards. Categories that ignore the distance come above the distance
 * field, the others at the bottom. A loader or a failure notice replaces the whole panel, but only
 * as long as there are no workers to show.
 */
import { partition } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { routeWithQuery } from '@/core/routes/paths'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { shiftAlertEvent } from '@/domain/messages/channels'
import { useShiftAlertsConfigured } from '@/domain/messages/useMessageConfigurations'
import { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import { getPoolTypeIcon } from '@/domain/workers/useWorkerPools'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Panel } from '@/ui/primitives/layout/Panel'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Callout } from '@/ui/primitives/notices/Callout'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { indexColor } from '@/ui/theme/palettes'
import { FailedSearch } from '../../candidates/FailedSearch'
import type { WorkerCategoryEntry } from '../../candidates/planningCandidates'
import { useShiftAlertCandidates } from './alertCandidates'
import { CheckboxCardList } from './CheckboxCardList'
import { ShiftAlertStepFooter } from './ShiftAlertStepFooter'

/**
 * Shared by the step and CategoryCards, which each make their own translator from it.
 */
const namespace = 'modules.shift-alerts.create.worker-groups'

/** Which workers staff want to choose from. */
export function ShiftAlertWorkerGroupsStep() {
  const { t, word } = useI18n(namespace)
  const candidates = useShiftAlertCandidates()
  const { workerPools, visibleWorkerPoolIds, setVisibleWorkerPoolIds, maxDistance, setMaxDistance } =
    candidates
  const isConfigured = useShiftAlertsConfigured()
  // All hooks of this component have to stay above the early returns that follow, because React
  // needs them to run in the same order on every render.
  const isSmall = useIsTouchOrSmallScreen()
  // later searches leave what stands here as it is
  if (candidates.isFindingWorkers && !candidates.unfilteredWorkers.length) {
    return <BlockLoader margin={3} message={t('finding-workers')} />
  }
  // A search that fails after an earlier one found workers doesn't get here, so staff keep the
  // panel with their choices.
  if (candidates.hasSearchFailed && !candidates.unfilteredWorkers.length) {
    return <FailedSearch refresh={candidates.refresh} />
  }
  // An empty category is only dropped if it has hideWhenEmpty. Without that flag it stays, as a
  // muted card that counts 0 workers.
  const offered = candidates.workerCategories.filter(
    ({ category, workers }) => workers.length > 0 || !category.hideWhenEmpty,
  )
  // partition returns the entries that pass the test first, so the order of the two names matters.
  // A category whose ignoreMaxDistance is falsy ends up in nearby.
  const [anywhere, nearby] = partition(offered, ({ category }) => Boolean(category.ignoreMaxDistance))
  return (
    <Panel padding={3} gap={3} footer={isSmall && <ShiftAlertStepFooter />}>
      {!isConfigured && <MissingMessageNotice />}
      <PlainHeading element="h4">{t('categories-for-location')}</PlainHeading>
      <CategoryCards categories={anywhere} />
      <FieldLayout label={t('max-distance')}>
        <NumberInput
          aria-label={t('max-distance')}
          min={0}
          endLabel={word('km')}
          value={maxDistance}
          onChange={setMaxDistance}
        />
      </FieldLayout>
      {workerPools.length > 0 && (
        <>
          <PlainHeading element="h4">{word('worker-pools')}</PlainHeading>
          <CheckboxCardList
            value={visibleWorkerPoolIds}
            onChange={setVisibleWorkerPoolIds}
            options={workerPools.map((pool) => ({
              value: pool.id,
              title: pool.title,
              icon: toIconName(getPoolTypeIcon(pool)),
              color: pool.workers.length ? 'primary' : 'muted',
              meta: [describeCount(word, pool.workers)],
            }))}
          />
        </>
      )}
      <PlainHeading element="h4">{t('categories-with-distance')}</PlainHeading>
      <CategoryCards categories={nearby} />
    </Panel>
  )
}

/** Without it, nobody receives alerts. */
function MissingMessageNotice() {
  const { t } = useI18n('modules.shift-alerts.create.no-message')
  const { create, edit } = staffRoutes.settings('messageConfigurations')
  // one that is there reaches nobody
  const message = useSyncResource('messageConfigurations').find(
    ({ triggered_by_event }) => triggered_by_event === shiftAlertEvent,
  )
  // A configuration that already exists for this event is opened for editing, which avoids making
  // a second one. Otherwise the create page receives the event and the target in its query.
  const uri = message
    ? edit(message.id)
    : routeWithQuery(create)({ event: shiftAlertEvent, target: 'Worker' })
  // The link opens in a new tab, so that staff don't leave the wizard and the choices they have
  // made in it.
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      message={t('text')}
      actions={[{ key: 'set-up', icon: 'cogs', label: t('set-up'), uri, openLinkInNewTab: true }]}
    />
  )
}

/**
 * Needs nothing but a length, so it takes the workers of a pool as well as those of a category. It
 * isn't a hook: the caller passes its own word function, which allows calls inside a map.
 */
const describeCount = (word: ReturnType<typeof useI18n>['word'], { length }: { length: number }) => ({
  key: 'workers',
  icon: modelIcons.worker.icon,
  label: word('x-workers', { count: length }),
})

/**
 * Rendered twice by the step, for different categories but with the same selection. The value
 * passed to one list can therefore contain keys whose cards are in the other.
 */
function CategoryCards({ categories }: { categories: readonly WorkerCategoryEntry[] }) {
  const { t, word } = useI18n(namespace)
  const getLabel = useEnumLabel(PlanningWorkerCategory)
  const { visibleWorkerCategories, setVisibleWorkerCategories } = useShiftAlertCandidates()
  // The look is spread in after the texts and supplies the icon, and for some categories the color
  // too.
  return (
    <CheckboxCardList
      value={visibleWorkerCategories}
      onChange={setVisibleWorkerCategories}
      options={categories.map(({ key, category, workers }) => ({
        value: key,
        title: getLabel(key),
        body: key === 'Optated' ? t('optated-explanation') : undefined,
        ...describeLook(category, workers.length > 0),
        meta: [describeCount(word, workers)],
      }))}
    />
  )
}

/** Each category has the colour that it has on the planning, as long as there is anyone in it. */
function describeLook({ icon, colorIndex }: WorkerCategoryEntry['category'], hasWorkers: boolean) {
  const name = toIconName(icon)
  // Comes before the colour checks, so that an empty category is muted whatever its colorIndex is.
  if (!hasWorkers) return { icon: name, color: 'muted' } as const
  // Compares with null and not with any falsy value, so that an index of 0 still gets its colour
  // from indexColor.
  if (colorIndex === null) return { icon: name, color: modelIcons.optation.color }
  // Here the colour sits on the glyph itself, so no color is returned for the card. Without an
  // icon name there is no glyph either.
  return { icon: name && <IconGlyph icon={name} style={{ color: indexColor(colorIndex) }} /> }
}

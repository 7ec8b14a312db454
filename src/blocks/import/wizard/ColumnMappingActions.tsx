/*
 * Shows either a button to continue or one callout with what blocks the mapping, together with the
 * progress. `useMappingReadiness` supplies the facts as well as `confirm`, which the button calls.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PercentageProgressBar } from '@/ui/primitives/loading/PercentageProgressBar'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Tags } from '@/ui/primitives/Tags'
import { useMappingReadiness } from '../mapping/useMappingReadiness'

/** What is still to be done, or the way on. */
export function ColumnMappingActions() {
  const { t, word } = useI18n('modules.imports.mapping.actions')
  const { missingColumns, valueMapColumns, progress, confirm } = useMappingReadiness()
  // A column is finished when its counts are equal, so one without any values to map, 0 of 0,
  // holds nothing up.
  const unfinished = valueMapColumns.filter((column) => column.mappedValueCount < column.totalValueCount)
  // Missing columns come first; unfinished values are named only when no column is missing. With 3
  // of 5 values mapped, a column labelled 'Status' reads 'Status (3 / 5)'.
  const problem = missingColumns.length
    ? {
        key: 'missing-target-columns',
        labels: missingColumns.map(({ name, label }) => ({ key: name, label })),
      }
    : {
        key: 'missing-value-maps',
        labels: unfinished.map(({ index, label, mappedValueCount, totalValueCount }) => ({
          key: index,
          label: `${label} (${mappedValueCount} / ${totalValueCount})`,
        })),
      }
  // Both cases share this check: the second one has an empty list when nothing is left to do.
  if (!problem.labels.length) {
    return (
      <Flex padding={2} justifyContent="flex-end">
        <Button label={word('continue')} rightIcon="arrow-right" onClick={confirm} />
      </Flex>
    )
  }
  const labels = problem.labels.map(({ label }) => label).join(', ')
  return (
    <Flex vertical gap={2} padding={2}>
      <PercentageProgressBar value={progress.value} max={progress.max} />
      <Callout
        icon="info-circle"
        title={t(`${problem.key}.title`)}
        message={t(`${problem.key}.message`, { labels })}
      >
        <Tags tags={problem.labels} plain />
      </Callout>
    </Flex>
  )
}

/*
 * Lists surcharges in a data view and reports the one that is clicked to its parent, which decides
 * what to do with it. The columns show title and times, then the remaining conditions as tags,
 * then the shared rate columns. The records come in ready-made and are shown in the order given,
 * since filters and sorting are off. The tags are built per row from the surcharge, and a
 * condition that isn't set leaves no tag.
 */
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import { formatClock } from '@/domain/rates/surcharges/schedule'
import type { SurchargeRule } from '@/domain/records/rates'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import type { IconName } from '@/ui/icons/iconNames'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import { Tags } from '@/ui/primitives/Tags'
import { Heading } from '@/ui/primitives/text/Heading'
import { rateColumns } from './rateColumns'

const texts = 'components.salary.surcharges.editor'

interface OtherSurchargesListProps {
  surcharges: readonly SurchargeRule[]
  onSelect: (surcharge: SurchargeRule) => void
}

/** The surcharges that the week grid can't show. */
export function OtherSurchargesList({ surcharges, onSelect }: OtherSurchargesListProps) {
  const t = useBundleTranslator(texts)
  // The translator is the only dependency, as the rows reach the renderers as arguments and not
  // through the closure.
  const attributes = useColumns<DataViewAttribute<SurchargeRule>>(
    () => [
      { accessor: 'title', listRole: 'title' },
      {
        accessor: 'from_time',
        listRole: 'meta',
        list: { hidden: ({ from_time }) => !from_time },
        render: ({ row }) => row.from_time && formatClock(row.from_time),
        table: { fixedWidth: 90 },
      },
      {
        accessor: 'until_time',
        listRole: 'meta',
        list: { hidden: ({ until_time }) => !until_time },
        render: ({ row }) => row.until_time && formatClock(row.until_time),
        table: { fixedWidth: 90 },
      },
      { key: 'filter', header: t('filter'), render: ({ row }) => <Conditions surcharge={row} /> },
      ...rateColumns,
    ],
    [t],
  )
  return (
    <>
      <Heading element="h4">{t('other-surcharges')}</Heading>
      <DataProvider records={surcharges} disableFilters disableSorting>
        <DataView<SurchargeRule>
          inline
          attributes={attributes}
          onSelectItem={(surcharge) => onSelect(surcharge)}
        />
      </DataProvider>
    </>
  )
}

/** What else must be true of a shift. */
function Conditions({ surcharge }: { surcharge: SurchargeRule }) {
  const t = useBundleTranslator(texts)
  const word = useBundleTranslator('words')
  const { formatWeekDays } = useLocale()
  // Durations are in hours and may be fractions; the pattern shows up to three decimals and none
  // for whole hours.
  const writeHours = (hours: number) => `${formatNumber(hours, '0.[000]')} ${word('hours')}`

  // Makes one tag of a lower and an upper limit. The key serves both as the tag's key and as the
  // name of its text, and the type parameter lets clock times and numbers of hours share the code,
  // each with its own writer.
  function describe<Limit>(
    key: string,
    icon: IconName,
    [minimum, maximum]: readonly (Limit | null | undefined)[],
    write: (limit: Limit) => string,
  ): TagDescriptor | undefined {
    // A limit of 0 counts as not set, just like null. With one side set the other shows as dots: a
    // minimum of 4 hours alone gives 4 hours as min and ... as max.
    if (!minimum && !maximum) return undefined
    return {
      key,
      icon,
      label: t(key, { min: minimum ? write(minimum) : '...', max: maximum ? write(maximum) : '...' }),
    }
  }

  const { minimum_start_time, maximum_start_time, minimum_end_time, maximum_end_time } = surcharge
  // A surcharge for whole shifts shows the global tag instead of days, even if days are still
  // stored with it.
  const days = surcharge.is_global ? '' : formatWeekDays(surcharge.days_of_week ?? [], true)
  const durations = [surcharge.minimum_shift_duration, surcharge.maximum_shift_duration]
  // Conditions that don't hold come out as undefined, false or an empty text, and compact drops
  // them before the tags are drawn.
  return (
    <Tags
      fontSize={1}
      tags={compact([
        days && { key: 'days', icon: 'calendar', label: days },
        describe('start-time', 'clock', [minimum_start_time, maximum_start_time], formatClock),
        describe('end-time', 'clock', [minimum_end_time, maximum_end_time], formatClock),
        describe('shift-duration', 'chess-clock', durations, writeHours),
        surcharge.is_global && { key: 'global', icon: 'globe', label: t('global') },
      ])}
    />
  )
}

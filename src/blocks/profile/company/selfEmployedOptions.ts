import { compact } from '@/core/util/lists'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { SelectOption } from '@/ui/select/option'

/** Whether a worker works for themselves, as far as the agency works with such people. */
export const listSelfEmployedOptions = (
  relations: readonly LaborRelation[],
  t: (key: string) => string,
): SelectOption[] =>
  compact([
    relations.includes('SelfEmployed') && {
      value: true,
      label: t('self-employed.yes'),
      icon: 'check-circle',
      color: 'success',
    },
    relations.includes('Salaried') && {
      value: false,
      label: t('self-employed.no'),
      icon: 'times-circle',
      color: 'muted',
    },
  ])

import { useChange } from '@/core/util/useChange'
import type { SalaryHouse } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFormData } from '@/ui/forms/useFormData'

/**
 * Takes the salary house out of a rate, with its scale, when it isn't among the offered ones any more: the form
 * asks for another then. Nothing is taken out of a rate as it was agreed.
 */
export function useOfferedHouse(offered: readonly Pick<SalaryHouse, 'id'>[] | undefined): void {
  const { setValue } = useEnclosingForm('useOfferedHouse')
  const path = useFieldName('salary_house_id') ?? ''
  const scalePaths = [useFieldName('scale_key') ?? '', useFieldName('scale_step') ?? '']
  const houseId = useFormData<RecordId | null | undefined>(path)
  useChange(offered?.map(({ id }) => id).join(), () => {
    if (!offered || !houseId || offered.some(({ id }) => id === houseId)) return
    for (const each of [path, ...scalePaths]) setValue(each, null)
  })
}

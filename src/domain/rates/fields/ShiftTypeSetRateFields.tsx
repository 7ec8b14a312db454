/*
 * Asks for a set of shift types and then shows the fields of a fixed rate for each type in that
 * set. The chosen id is kept in the form and the set is looked up in the store, so the sections
 * follow the choice. Each section has a name of its own under shift_type_rates, built from the key
 * of the type, which keeps the rates apart.
 */
import { useSyncResource } from '@/core/store/readers'
import type { Role } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { toPathPart } from '@/ui/forms/engine/paths'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FixedRateFields } from './FixedRateFields'
import { useOnlyChoice } from './useOnlyChoice'

/** A rate for each type of shift of a set. */
export function ShiftTypeSetRateFields({ roles }: { roles: readonly Role[] }) {
  const sets = useSyncResource('shiftTypeSets')
  const [setId, setSetId] = useFieldValue<RecordId | null>('shift_type_set_id')
  // Without a choice, or with an id that is not in the store, the list is empty and only the
  // select is shown.
  const shiftTypes = sets.find(({ id }) => id === setId)?.shift_types ?? []
  // With two or more sets, or none, this passes undefined: there is no only choice then.
  useOnlyChoice(sets.length === 1 ? sets[0]?.id : undefined, setId, setSetId)
  return (
    <>
      <FormField name="shift_type_set_id">
        <ResourceSelect resource="shiftTypeSets" />
      </FormField>
      {shiftTypes.map(({ key, code, title }) => (
        <FormSection
          key={key}
          sub
          // the only one has no others that Enter would save half-changed
          data-row={shiftTypes.length > 1 || undefined}
          name={`shift_type_rates.${toPathPart(key)}`}
          title={`${code} (${title})`}
          icon={modelIcons.shiftType.icon}
        >
          <FixedRateFields namePrefix="" roles={roles} />
        </FormSection>
      ))}
    </>
  )
}

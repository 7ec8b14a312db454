/*
 * Shows the dates of a record in a property grid, with its author looked up among the users by
 * created_by_user_id. If no author is found, the property is still passed on, without a label for
 * its value.
 */
import { useSyncModel } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { RecordId } from '@/domain/records/values'
import { FormSection } from '@/ui/forms/FormSection'

interface ModelMetaPropertiesProps {
  /**
   * Optional, so that records without an author field fit as well.
   */
  model: PlatformRecord & { created_by_user_id?: RecordId | null }
}

/** When a record was made and last changed, and who made it. */
export function ModelMetaProperties({ model }: ModelMetaPropertiesProps) {
  const { created_at, updated_at, created_by_user_id } = model
  const author = useSyncModel('users', created_by_user_id)
  return (
    <FormSection>
      <PropertyGrid
        properties={[
          { key: 'created_at', value: created_at },
          { key: 'updated_at', value: updated_at },
          { key: 'created_by_user_id', value: author && <UserLabel user={author} /> },
        ]}
      />
    </FormSection>
  )
}

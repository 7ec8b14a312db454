import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource, useSyncResource } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { toArray } from '@/core/util/lists'
import { useNameOfClient, useNameOfWorker } from '@/domain/labels/namesakes'
import type { RecordId } from '@/domain/records/values'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import type { SelectOption } from '@/ui/select/option'
import { buildResourceOptions, type OptionContext } from './resourceOptions'

export interface ResourceOptionsInput<Name extends SyncedResourceName> {
  resource: Name
  /** Which records are offered. Without it those with the given ids, and without these all that are in use. */
  filter?: (record: SyncedRecords[Name]) => boolean
  ids?: RecordId | readonly RecordId[] | null
  /** Offers archived roles too: what was made under them is still looked for. */
  withArchived?: boolean
}

function useOptionContext(): OptionContext {
  const { tt, word } = useI18n()
  const { locale } = useLocale()
  const translateEnum = useTranslateEnum()
  const roles = useSyncResource('roles')
  const isStaff = isStaffUser(useAuthContext()?.user)
  const showsLaborRelations = useLaborRelations().length > 1
  const nameOfClient = useNameOfClient()
  const nameOfWorker = useNameOfWorker()
  return useMemo(
    () => ({
      tt,
      word,
      locale,
      translateEnum,
      roles,
      isStaff,
      showsLaborRelations,
      nameOfClient,
      nameOfWorker,
    }),
    [tt, word, locale, translateEnum, roles, isStaff, showsLaborRelations, nameOfClient, nameOfWorker],
  )
}

/** Archived roles and the placements that follow bookings: whoever wants them asks for them. */
export const isOfferedUnasked = (resource: SyncedResourceName, record: object, withArchived?: boolean) =>
  !(resource === 'roles' && 'is_archived' in record && record.is_archived && !withArchived) &&
  !(resource === 'placements' && 'mode' in record && record.mode !== 'Manual')

/** The records of a resource as options of a select; none when the store doesn't hold it. */
export function useResourceSelectOptions<Name extends SyncedResourceName>({
  resource,
  filter,
  ids,
  withArchived,
}: ResourceOptionsInput<Name>) {
  const context = useOptionContext()
  const records = useOptionalSyncResource(resource)
  const idKey = ids === undefined || ids === null ? undefined : toArray(ids).join()

  const options = useMemo(() => {
    const wanted = idKey === undefined ? undefined : new Set(idKey.split(','))
    const isOffered = (record: SyncedRecords[Name]) => {
      if (filter) return filter(record)
      if (wanted) return wanted.has(String(record.id))
      return isOfferedUnasked(resource, record, withArchived)
    }
    return buildResourceOptions(resource, records.filter(isOffered), context)
  }, [resource, records, filter, idKey, withArchived, context])

  return useMemo(() => {
    /** What a stored id is called whose record isn't offered, or isn't there any more. */
    function getDisplayValue(id: unknown): SelectOption['label'] {
      const record = records.find((each) => each.id === id)
      return (record && buildResourceOptions(resource, [record], context, true)[0]?.label) ?? `#${id}`
    }
    return { options, getDisplayValue }
  }, [resource, records, options, context])
}

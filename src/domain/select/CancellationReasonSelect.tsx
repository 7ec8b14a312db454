/*
 * Lets a user pick a reason for cancelling a shift, limited to what fits that user and the
 * caller's wishes. The filtering is a plain function that gets the staff status as an argument, so
 * it works without rendering. The component reads that status from the signed-in user and hands
 * the filtered keys to EnumSelect.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { toArray } from '@/core/util/lists'
import { type CancellationByUserType, CancellationReason } from '@/domain/enums/cancellations'
import { EnumSelect } from '@/ui/select/EnumSelect'
import type { SelectProps } from '@/ui/select/selectProps'

interface ReasonChoice {
  /** On whose behalf; without one every reason is offered. */
  userType?: CancellationByUserType | readonly CancellationByUserType[]
  /**
   * Without this there is no limit, but an empty list offers nothing. A reason that is also in
   * `except` is left out.
   */
  only?: readonly CancellationReason[]
  except?: readonly CancellationReason[]
}

/** The reasons that can be given; a few only by staff. */
export function selectCancellationReasons(
  { userType, only, except }: ReasonChoice,
  isStaff: boolean,
): CancellationReason[] {
  // An empty list of user types works like none at all: the check on user type is skipped.
  const userTypes = userType ? toArray(userType) : []
  // The order of the enumeration is kept, whatever the order of `only`.
  return CancellationReason.keys.filter((key) => {
    const { byUserTypes, isRestricted } = CancellationReason.enum[key]
    return (
      (isStaff || !isRestricted) &&
      (!userTypes.length || byUserTypes.some((type) => userTypes.includes(type))) &&
      (!only || only.includes(key)) &&
      !except?.includes(key)
    )
  })
}

/**
 * Used when `userType` is a single type. A list of types, or a type without an entry here, leaves
 * the variant undefined unless the caller passes one.
 */
const titleVariants: { readonly [type in CancellationByUserType]?: string } = {
  Client: 'for-client',
  Worker: 'for-worker',
}

interface CancellationReasonSelectProps<Value> extends ReasonChoice, Omit<SelectProps<Value>, 'options'> {
  titleVariant?: string
}

/** Why a shift is called off. */
export function CancellationReasonSelect<Value = unknown>({
  userType,
  only,
  except,
  titleVariant = typeof userType === 'string' ? titleVariants[userType] : undefined,
  ...select
}: CancellationReasonSelectProps<Value>) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  return (
    <EnumSelect
      {...select}
      enumeration={CancellationReason}
      only={selectCancellationReasons({ userType, only, except }, isStaff)}
      titleVariant={titleVariant}
    />
  )
}

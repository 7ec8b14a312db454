import { formatShiftTimes } from '@/core/dates/format'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { toIconName } from '@/ui/icons/toIconName'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'

/** Marks a sleeping or stand-by duty, where there is no room for its name. */
export function OnCallIcon({ shift }: { shift: Shift }) {
  const type = shift.on_call_shift_type
  const label = useEnumLabel(OnCallShiftType)(type)
  if (!type) return null
  const icon = toIconName(OnCallShiftType.enum[type].icon)
  const { color } = OnCallShiftType.enum[type]
  return (
    <IconWithTooltip icon={icon} color={color} name={label} tooltip={{ title: label, icon, color }}>
      {formatShiftTimes(shift, true)}
    </IconWithTooltip>
  )
}

/** The times of a shift, with a mark when they are partly spent on call. */
export const MarkedShiftTimes = ({ row }: { row: Shift }) => (
  <>
    {formatShiftTimes(row)} <OnCallIcon shift={row} />
  </>
)

/*
 * Registers the choices that steer a shift: its status, who may see or book it, how it is tied to
 * a job, and when rates and approvals apply. Most keys come from the domain records; those of
 * RepeatShiftsPeriodType and ShiftsForWorkerStatus are listed in place. Entries of ShiftFlowPreset
 * and ShiftAudience also carry flags that say what a choice permits or needs. Those flags are set
 * where they hold and are absent elsewhere.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  declarationApprovalRequiredWhenKeys,
  flowConfigurationNewWorkerShiftAccessKeys,
  flowConfigurationVisibilityKeys,
  linkToJobKeys,
  momentOfRateCalculationKeys,
  onCallShiftTypeKeys,
  shiftAudienceKeys,
  shiftFlowPresetKeys,
  shiftStatusKeys,
} from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Cancelled is a status beside the others, so code that counts or lists shifts by status has to
 * leave it out itself.
 */
export const ShiftStatus = registerEnum('ShiftStatus', shiftStatusKeys, {
  Open: { icon: 'star', color: 'primary' },
  Booked: { icon: modelIcons.booking.icon, color: 'success' },
  Declared: { icon: modelIcons.declaration.icon, color: 'secondary' },
  Cancelled: { icon: 'trash-can', color: 'muted' },
})
export type ShiftStatus = KeyOf<typeof ShiftStatus>

export const OnCallShiftType = registerEnum('OnCallShiftType', onCallShiftTypeKeys, {
  SleepAtLocation: { icon: 'bed', color: 'tertiary' },
  StandByAtLocation: { icon: 'power-off', color: 'primary' },
  StandByAtHome: { icon: 'home', color: 'secondary' },
})
export type OnCallShiftType = KeyOf<typeof OnCallShiftType>

/** Who may do what with an open shift. */
export const ShiftFlowPreset = registerEnum('ShiftFlowPreset', shiftFlowPresetKeys, {
  Default: {
    key: 'Default',
    icon: 'arrow-progress',
    color: 'secondary',
    variantForWorker: 'secondary',
    workerCanOptate: true,
  },
  WorkerCanBook: {
    key: 'WorkerCanBook',
    icon: 'bolt',
    color: 'success',
    variantForWorker: 'success',
    workerCanBook: true,
  },
  ClientCanBook: {
    key: 'ClientCanBook',
    icon: 'user-check',
    color: 'success',
    variantForWorker: 'secondary',
    workerCanOptate: true,
    clientCanBook: true,
  },
  Planner: { key: 'Planner', icon: 'lock-keyhole', color: 'attention', workerCannotSeeShift: true },
})
/**
 * An entry repeats its key as "key", so that an entry handed on by itself still tells which preset
 * it is; keep the two equal. Optating and booking are separate rights: WorkerCanBook sets
 * workerCanBook without workerCanOptate, and ClientCanBook lets the client book while workers
 * optate. Planner grants neither and hides the shift from workers.
 */
export type ShiftFlowPreset = KeyOf<typeof ShiftFlowPreset>

/** To whom an open shift is offered. */
export const ShiftAudience = registerEnum('ShiftAudience', shiftAudienceKeys, {
  Everyone: { icon: 'star', color: 'primary' },
  Pool: { icon: modelIcons.pool.icon, color: 'secondary', requiresPool: true },
})
/**
 * Pool is the one audience with requiresPool, so a form can ask for a pool by that flag instead of
 * comparing keys.
 */
export type ShiftAudience = KeyOf<typeof ShiftAudience>

/** When workers see for which client a shift is. */
export const FlowConfigurationVisibility = registerEnum(
  'FlowConfigurationVisibility',
  flowConfigurationVisibilityKeys,
  {
    Hidden: { icon: 'eye-slash', color: 'muted' },
    Always: { icon: 'eye', color: 'success' },
    OnlyWhenConnected: { icon: 'link', color: 'primary' },
  },
)
/**
 * Hidden is an ordinary key and thus a truthy text. Compare with the key itself to find out
 * whether the client is shown.
 */
export type FlowConfigurationVisibility = KeyOf<typeof FlowConfigurationVisibility>

/**
 * Three degrees, from no access through reading to full use. "None" is a value that was chosen,
 * which is not the same as null or an absent setting.
 */
export const FlowConfigurationNewWorkerShiftAccess = registerEnum(
  'FlowConfigurationNewWorkerShiftAccess',
  flowConfigurationNewWorkerShiftAccessKeys,
  {
    None: { icon: 'eye-slash', color: 'muted' },
    ReadOnly: { icon: 'user-lock', color: 'warning' },
    Full: { icon: 'door-open', color: 'success' },
  },
)
export type FlowConfigurationNewWorkerShiftAccess = KeyOf<typeof FlowConfigurationNewWorkerShiftAccess>

/**
 * None is a key as well, so a truthiness check would take it for a link; compare with "None".
 */
export const LinkToJob = registerEnum('LinkToJob', linkToJobKeys, {
  New: { icon: 'message-plus', color: 'success' },
  Existing: { icon: 'message-dots', color: 'primary' },
  None: { icon: 'message-times', color: 'muted' },
})
export type LinkToJob = KeyOf<typeof LinkToJob>

/**
 * Day is the single period so far, which makes the type below the literal "Day". A second key
 * would widen it, and the compiler would then point at code that assumes days.
 */
export const RepeatShiftsPeriodType = registerEnum('RepeatShiftsPeriodType', ['Day'])
export type RepeatShiftsPeriodType = KeyOf<typeof RepeatShiftsPeriodType>

/** How far a worker is with an open shift. */
export const ShiftsForWorkerStatus = registerEnum(
  'ShiftsForWorkerStatus',
  ['New', 'Viewed', 'ShiftAlertReceived', 'Optated'],
  {
    New: { icon: 'star', color: 'primary' },
    Viewed: { icon: 'eye', color: 'muted' },
    ShiftAlertReceived: { icon: modelIcons.shiftAlert.icon, color: 'attention' },
    Optated: { icon: modelIcons.optation.icon, color: 'success' },
  },
)
/**
 * Describes the shift from the side of one worker, apart from ShiftStatus: a shift that is Open
 * can be New to one and Optated for another.
 */
export type ShiftsForWorkerStatus = KeyOf<typeof ShiftsForWorkerStatus>

/** When the rates of a shift are set. */
export const MomentOfRateCalculation = registerEnum('MomentOfRateCalculation', momentOfRateCalculationKeys, {
  ShiftCreation: { icon: 'calendar-plus', color: 'secondary' },
  Booking: { icon: modelIcons.booking.icon, color: 'success' },
})

/** When someone has to agree with declared hours. */
export const DeclarationApprovalRequiredWhen = registerEnum(
  'DeclarationApprovalRequiredWhen',
  declarationApprovalRequiredWhenKeys,
  {
    Never: { icon: 'ban', color: 'danger' },
    Always: { icon: 'star', color: 'primary' },
    WhenModified: { icon: 'pencil', color: 'secondary' },
  },
)

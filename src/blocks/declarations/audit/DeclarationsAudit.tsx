import styled from '@emotion/styled'
import { partition } from 'es-toolkit'
import { useMemo, useRef, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { parseQuery } from '@/core/query/queryText'
import { replaceQueryParam } from '@/core/query/replaceQueryParam'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory, useLocation } from '@/core/router/context'
import { useSync } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import {
  type AuditShiftGroup,
  GroupShiftsWithApprovableDeclarationsBy,
  groupApprovableShifts,
} from '@/domain/declarations/groupApprovableShifts'
import { isAwaitingApprovalFrom } from '@/domain/declarations/lock'
import type { Client, Location, Worker } from '@/domain/records/people'
import { useClientContactLocations, useCurrentClientContact } from '@/domain/shifts/permissions'
import { hasLocationRole } from '@/domain/shifts/rules'
import { lowMedia } from '@/ui/layout/breakpoints'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { UnreadShifts } from '../declared/UnreadShifts'
import { AuditGroup } from './AuditGroup'
import { AuditGroupList } from './AuditGroupList'
import { listAuditGroupings } from './auditGroupings'
import { RefusedHoursNotice } from './RefusedHoursNotice'
import { useShiftsWithApprovableDeclarations } from './useShiftsWithApprovableDeclarations'

interface DeclarationsAuditProps {
  client?: Client
  location?: Location
  worker?: Worker
  /** Whose approval the shifts wait for. */
  userType: UserType
}

const groupParameter = 'groep'
const allShifts = 'alle'
const noShifts: ApprovableShift[] = []

/** Where declared hours are approved or corrected, and corrections answered. */
export function DeclarationsAudit({ client, location, worker, userType }: DeclarationsAuditProps) {
  const { t } = useI18n('modules.declarations.audit')
  const history = useHistory()
  const { pathname } = useLocation()
  const query = useShiftsWithApprovableDeclarations({ client, location, worker, userType })
  const { shifts = noShifts, error, isFetching, refetch } = query
  const hasSeveralLocations = useClientContactLocations().length > 1
  const groupings = listAuditGroupings({
    userType,
    hasClientOrLocation: Boolean(client || location),
    hasWorker: Boolean(worker),
    hasSeveralLocations,
  })
  const [chosenGrouping, setGrouping] = useQueryParam({
    name: 'groepeer',
    castAs: GroupShiftsWithApprovableDeclarationsBy,
  })
  const grouping = groupings.find((key) => key === chosenGrouping) ?? groupings[0] ?? 'Location'
  const [openKey, setOpenKey] = useQueryParam({ name: groupParameter })

  const groups = useMemo(() => groupApprovableShifts(shifts, grouping), [shifts, grouping])
  const found =
    openKey === allShifts && shifts.length
      ? { ...groupApprovableShifts(shifts, 'None')[0]!, key: allShifts }
      : groups.find(({ key }) => key === openKey)
  const [round, setRound] = useState(0)
  const opened = useGroupAsOpened(openKey, round, isFetching || !query.shifts, found)
  const open = opened?.group
  // others that are declared there later on don't open by themselves; who goes back passes it
  useChange(Boolean(opened && !open), (isGone) => isGone && replaceQueryParam(history, groupParameter))
  const [refusedCorrections, setRefusedCorrections] = useState(noShifts)
  const mayBeSaved = useSavedCorrectionCheck(userType)
  const mayApprove = useApprovalRight()
  const sync = useSync()
  // the agency may take the right away while someone is at it
  const [approvable, forbiddenShifts] = partition(refusedCorrections, mayApprove)
  const lostCorrections = isFetching
    ? noShifts
    : approvable.filter(
        (corrected) => !shifts.some(({ id }) => id === corrected.id) && !mayBeSaved(corrected),
      )
  const [refusedShifts, setRefusedShifts] = useState(noShifts)
  const changedShifts = open ? listChanged(open.shifts, refusedShifts) : noShifts

  const listLeftAt = useRef(0)
  const screen = useRef<HTMLDivElement>(null)
  useChange(open?.key, () => {
    // the button that led here is gone: the keyboard goes on in what took its place
    if (document.activeElement === document.body) screen.current?.focus({ preventScroll: true })
  })

  function closeGroup() {
    const { location: here } = history
    // by the time that this one has been sent another may be open, also on another page
    if (here.pathname === pathname && parseQuery(here.search)[groupParameter] === openKey) {
      setOpenKey(null)
      setRefusedCorrections(noShifts)
      setRefusedShifts(noShifts)
    }
    void refetch()
  }

  /** Shows what was changed elsewhere from within the group; what isn't sent stays with its shift. */
  async function reopenGroup() {
    // the store tells who was first, and may get no news by itself
    void sync()
    await refetch()
    setRound((current) => current + 1)
  }

  if (!query.shifts) {
    return error ? (
      <UnreadShifts message={t('loading')} error={error} refetch={refetch} />
    ) : (
      <BlockLoader message={t('loading')} height={200} margin={3} />
    )
  }
  return (
    <Screen
      ref={screen}
      {...(open && { role: 'group', 'aria-label': nameGroup(open) || t('all-shifts') })}
      tabIndex={-1}
    >
      {isFetching && <ProgressBar positionAbsolute />}
      {forbiddenShifts.length > 0 && (
        <RefusedHoursNotice
          text="forbidden-hours"
          shifts={forbiddenShifts}
          onClose={() => setRefusedCorrections(approvable)}
        />
      )}
      {lostCorrections.length > 0 && (
        <RefusedHoursNotice
          text="lost-corrections"
          shifts={lostCorrections}
          onClose={() => setRefusedCorrections(noShifts)}
        />
      )}
      {changedShifts.length > 0 && (
        <RefusedHoursNotice
          text="changed-hours"
          shifts={changedShifts}
          onClose={() => setRefusedShifts(noShifts)}
        />
      )}
      {open ? (
        <AuditGroup
          key={open.key}
          group={open}
          userType={userType}
          showWorker={!worker}
          showLocation={!location}
          onChanged={reopenGroup}
          onRefused={(corrected) => {
            setRefusedCorrections(corrected)
            setRefusedShifts(open.shifts)
          }}
          // whatever was declared before, it isn't what shows now
          onDropped={(dropped) => setRefusedShifts(dropped.map((shift) => ({ ...shift, declarations: [] })))}
          onClose={closeGroup}
        />
      ) : (
        <AuditGroupList
          groups={groups}
          grouping={grouping}
          groupings={groupings}
          userType={userType}
          showWorker={!worker}
          showLocation={!location}
          onChangeGrouping={setGrouping}
          onOpen={(group) => setOpenKey(group?.key ?? allShifts)}
          leftAt={listLeftAt}
        />
      )}
    </Screen>
  )
}

type OpenGroup = AuditShiftGroup<ApprovableShift>

function nameGroup({ groupedBy, shifts: [first] }: OpenGroup): string {
  const worker = groupedBy.startsWith('Worker') && getWorkerName(first?.worker)
  const location = groupedBy.endsWith('Location') && getLocationTitle(first?.location)
  return compact([worker, location]).join(', ')
}

/**
 * Whether the user has corrected the shift after all, or the store hasn't heard yet who did: of what is sent again the
 * answer may not have come.
 */
function useSavedCorrectionCheck(userType: UserType) {
  const userId = useAuthContext()?.user?.id
  const declarations = useSyncResource('declarations')
  return (shift: ApprovableShift) => {
    const correctedId = getNewestDeclaration(shift)?.id ?? 0
    return declarations.some((one) =>
      one.id === correctedId
        ? isAwaitingApprovalFrom(one, userType)
        : one.shift_id === shift.id &&
          one.is_correction &&
          one.created_by_user_id === userId &&
          one.id > correctedId,
    )
  }
}

/** Tells whether the user may decide about a shift's hours: client contacts may at some locations only. */
function useApprovalRight() {
  const contact = useCurrentClientContact(true)
  return ({ location_id }: ApprovableShift) =>
    !contact || hasLocationRole(contact, location_id, ['DeclarationApproval'])
}

/** The shifts of which other hours were declared since they were shown before. */
function listChanged(shifts: readonly ApprovableShift[], before: readonly ApprovableShift[]) {
  const versionOf = (shift: ApprovableShift) => {
    const { id, updated_at } = getNewestDeclaration(shift) ?? {}
    return `${id} ${updated_at}`
  }
  const versions = new Map(before.map((shift) => [shift.id, versionOf(shift)]))
  return shifts.filter((shift) => versions.has(shift.id) && versions.get(shift.id) !== versionOf(shift))
}

/** In a long list nobody would see what has joined it. */
function withoutNewShifts(group: OpenGroup, before: OpenGroup | undefined): OpenGroup | undefined {
  if (!before) return group
  const ids = new Set(before.shifts.map(({ id }) => id))
  const shifts = group.shifts.filter(({ id }) => ids.has(id))
  return shifts.length ? { ...group, shifts } : undefined
}

/**
 * The group as it was when it opened, with what has become of its shifts when the round began: nothing new joins what
 * someone is about to send. While the shifts are being read it stays; it is absent once none of its shifts are left.
 */
function useGroupAsOpened(
  key: string | null | undefined,
  round: number,
  isFetching: boolean,
  found: OpenGroup | undefined,
): { group: OpenGroup | undefined } | undefined {
  const [opened, setOpened] = useState<{ key: string; round: number; group: OpenGroup | undefined }>()
  const isLeft = opened && opened.key !== key
  if (isLeft) setOpened(undefined)
  else if (key && !isFetching && opened?.round !== round)
    setOpened({ key, round, group: found && withoutNewShifts(found, opened?.group) })
  return isLeft ? undefined : opened
}

const Screen = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
  outline: none;

  /* what stands above the list scrolls away, where it would leave it no room */
  ${lowMedia} {
    overflow-y: auto;

    > [role='list'] {
      min-height: min(18rem, 100%);
    }
  }
`

/*
 * Loads the requested shifts and shows one of them in a modal window, with a list to choose from
 * when there are several. The selection is local state, resolved against the loaded shifts on each
 * render. An update within the sections is first reported to the opener and then read again, which
 * refreshes header, list and sections together. If the shifts are not all there after fetching, an
 * error takes the place of the content.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useShiftInspector } from '@/blocks/shifts/inspector/useShiftInspector'
import { useAuth } from '@/core/auth/context'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import type { RecordId } from '@/domain/records/values'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { modelIcons } from '@/ui/icons/modelIcons'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { List } from '@/ui/lists/List'
import { useIsHidden } from '@/ui/overlays/Hideable'
import { layerLevel } from '@/ui/overlays/layerRoot'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { ShiftInspectorSections } from './ShiftInspectorSections'

interface ShiftInspectorWindowProps extends ModalProps {
  shiftIds: readonly RecordId[]
  onUpdated: () => void
}

/** All there is to know about some shifts, one at a time. */
export function ShiftInspectorWindow({ shiftIds, onUpdated, ...modal }: ShiftInspectorWindowProps) {
  const { t } = useI18n('modules.shift-inspector')
  const { shifts = [], isLoading, isFetching, error, refetch } = useShiftInspector(shiftIds)
  const [selectedId, setSelectedId] = useState<RecordId>()
  // Nothing is selected at first, so the first shift shows. The same fallback applies when a
  // selected shift is no longer loaded: with 9 selected and only 4 and 5 left, 4 shows.
  const selected = shifts.find(({ id }) => id === selectedId) ?? shifts[0]
  // Counts distinct ids, as an id may be asked for twice: for 7, 7 and 9, two shifts are complete
  // and one is not. While fetching, the count is not judged.
  const isIncomplete = !isFetching && shifts.length !== new Set(shiftIds).size
  const hasChoice = shifts.length > 1
  // what was read before stays when reading it again fails: someone may be changing it
  const shown = isIncomplete ? undefined : selected

  // Reports before reading again, so the change is noted for the opener even if the reading fails
  // or the window is closed meanwhile.
  async function handleUpdated() {
    onUpdated()
    await refetch()
  }

  if (isLoading) return <LoadingCover message={t('loading')} />
  // Without a shift there is no header, and the modal shows its own close button. Retrying is
  // offered after an error, not when shifts were simply not found. The key on `Content` starts the
  // sections, and the scroll position, afresh for another shift.
  return (
    <Modal {...modal} isInAddress showCloseButton={!shown}>
      <Window size={!shown ? 'md' : hasChoice ? 'xxl' : 'xl'} isLoading={isFetching}>
        {shown ? (
          <Columns>
            {hasChoice && <ShiftChoice shifts={shifts} selectedId={shown.id} onSelect={setSelectedId} />}
            <Main>
              <Header shift={shown} onRefresh={refetch} />
              <Content key={shown.id}>
                <ShiftInspectorSections shift={shown} onUpdated={handleUpdated} />
              </Content>
            </Main>
          </Columns>
        ) : (
          <WindowSection>
            <ErrorMessage error={error ?? t('not-found.message')} onRetry={error ? refetch : undefined} />
          </WindowSection>
        )}
      </Window>
    </Modal>
  )
}

/** Nothing to see when the shifts are there soon. */
function LoadingCover({ message }: { message: string }) {
  // The cover is fixed to the whole viewport, so the inspector of a hidden tab must not draw one
  // over the tab in view.
  const isHidden = useIsHidden()
  return (
    !isHidden && (
      <Cover>
        <LoadingOverlay message={message} delay={0.7} />
      </Cover>
    )
  )
}

function Header({ shift, onRefresh }: { shift: InspectedShift; onRefresh: () => Promise<unknown> }) {
  const { t, word } = useI18n('modules.shift-inspector')
  const { formatDate } = useLocale()
  const { isStaff } = useAuth()
  return (
    <WindowSection
      header
      icon={modelIcons.shiftInspector.icon}
      title={t('title', { date: formatDate(shift.date), id: shift.id })}
      actions={compact([
        {
          key: 'refetch',
          icon: 'refresh',
          title: word('refresh'),
          // Waits for the reading to end but drops its result, so the action yields nothing.
          onAction: async () => {
            await onRefresh()
          },
        },
        isStaff && {
          key: 'open-in-tab',
          icon: 'window-maximize',
          title: t('open-in-tab'),
          variant: 'secondary',
          uri: staffRoutes.shifts.inspect(shift.id),
        },
      ])}
    />
  )
}

interface ShiftChoiceProps {
  shifts: readonly InspectedShift[]
  selectedId: RecordId
  onSelect: (id: RecordId) => void
}

/**
 * Holds no selection of its own: a click reports the id, and the mark follows from `selectedId`.
 * The selected row has no click handler.
 */
function ShiftChoice({ shifts, selectedId, onSelect }: ShiftChoiceProps) {
  const { formatDate } = useLocale()
  return (
    <Side>
      <List
        virtualize
        maxHeight="100%"
        items={shifts.map((shift) => {
          const isSelected = shift.id === selectedId
          const color = isSelected ? 'primary' : 'body'
          return {
            key: shift.id,
            icon: 'calendar',
            color,
            title: <Text color={color}>{formatDate(shift.date)}</Text>,
            meta: [{ key: 'times', icon: 'clock', label: formatShiftTimes(shift) }],
            isActive: isSelected,
            onClick: isSelected ? undefined : () => onSelect(shift.id),
          }
        })}
      />
    </Side>
  )
}

const Cover = styled.div`
  position: fixed;
  inset: 0;
  z-index: ${layerLevel};
`

/**
 * `min-height: 0` here and in the parts below lets them shrink under the height of their content;
 * without it the content would push the window taller instead of scrolling.
 */
const Columns = styled.div`
  flex: 1 1 auto;
  display: flex;
  gap: ${space(1)};
  min-height: 0;

  ${mobileMedia} {
    flex-direction: column;
  }
`

/**
 * The basis of 240px is a width while the columns stand side by side. Stacked on mobile it would
 * become a height, so there the list takes its own height, up to a quarter of the viewport.
 */
const Side = styled.div`
  flex: 0 0 240px;
  display: flex;
  flex-direction: column;
  min-height: 0;

  ${mobileMedia} {
    flex: 0 0 auto;
    max-height: 25dvh;
  }
`

const Main = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
`

/**
 * The only part of the main column that scrolls, which keeps the header in view.
 */
const Content = styled.div`
  flex: 1 1 auto;
  min-height: 0;
  overflow: auto;
`

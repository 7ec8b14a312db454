/*
 * Opens a modal in which a shift that was declared before is declared again. The caller passes the
 * shift itself, or an id by which it is loaded first; both ways lead to the same window, which
 * shows a loader, a notice or the declaration form. The form only appears when the shift has a
 * declaration and the user may still change the newest one.
 */
import { useShiftInspector } from '@/blocks/shifts/inspector/useShiftInspector'
import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { canEditDeclaration } from '@/domain/declarations/lock'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { DeclareShiftsForm } from '../DeclareShiftsForm'

export interface EditDeclarationDialogProps extends Omit<ModalProps, 'children'> {
  /** Loads the shift. */
  shiftId?: RecordId
  /** With its declarations and declaration settings; then nothing is loaded. */
  shift?: Shift
  onSuccess?: () => void
  onClose: () => void
}

/** Declares a shift again, as long as its declaration may be changed. */
export const EditDeclarationDialog = ({ shiftId, ...props }: EditDeclarationDialogProps) =>
  props.shift ? <EditWindow {...props} /> : <LoadedWindow {...props} shiftId={shiftId} />

/**
 * A component of its own, so that the loading hook only runs when no shift was passed.
 */
function LoadedWindow(props: EditDeclarationDialogProps) {
  const { shifts, isFresh, isFetching, error } = useShiftInspector(compact([props.shiftId]))
  // the form would start from what an earlier visit left in the cache, and write it back
  const shift = isFresh ? shifts?.[0] : undefined
  // Data that isn't fresh only counts as loading while a fetch runs. When fetching stops without
  // fresh data, as after a failure, the loader makes way for the notice, because `shift` is then
  // undefined.
  return <EditWindow {...props} shift={shift} isLoading={!isFresh && isFetching} error={error} />
}

interface EditWindowProps extends EditDeclarationDialogProps {
  isLoading?: boolean
  /** Of loading the shift. */
  error?: unknown
}

function EditWindow({ shift, isLoading, error, onSuccess, onClose, ...modal }: EditWindowProps) {
  const { t } = useI18n('components.declarations.edit')

  // The caller hears of the success before the window closes, so `onSuccess` doesn't have to close
  // it.
  function handleSuccess() {
    onSuccess?.()
    onClose()
  }

  return (
    <Modal {...modal} onClose={onClose}>
      <Window size="lg" icon={modelIcons.declaration.icon} title={t('title')} isLoading={isLoading}>
        <WindowSection scroll padding={0}>
          {isLoading ? (
            <BlockLoader />
          ) : (
            <EditDeclaration shift={shift} error={error} onSuccess={handleSuccess} />
          )}
        </WindowSection>
      </Window>
    </Modal>
  )
}

interface EditDeclarationProps {
  shift: Shift | undefined
  error: unknown
  onSuccess: () => void
}

function EditDeclaration({ shift, error, onSuccess }: EditDeclarationProps) {
  const { t } = useI18n('components.declarations.edit')
  const user = useAuthContext()?.user
  // The last declaration in the list decides whether editing is allowed, though the form gets all
  // of them. An empty list gives undefined here and ends in the same notice as a missing shift.
  const newest = shift?.declarations?.at(-1)
  if (!shift || !newest) {
    // A loading error is passed on without a text from here. Without one, `true` still marks the
    // notice as an error, and the message says that nothing was found.
    return <Callout margin={3} error={error ?? true} message={error ? undefined : t('not-found')} />
  }
  if (!canEditDeclaration(newest, user)) return <Callout margin={3} error message={t('locked')} />
  return (
    <DeclareShiftsForm
      editMode
      enableComments
      shifts={[shift]}
      existingDeclarations={shift.declarations}
      redirectTo={null}
      onSuccess={onSuccess}
    />
  )
}

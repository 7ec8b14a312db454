import styled from '@emotion/styled'
import { type FormEvent, useState } from 'react'
import { apiDelete, apiPost } from '@/core/api/request'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import type { FilterQuery } from '@/core/filter/query'
import type { TranslationValue } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View, ViewOptions } from '@/domain/records/settings'
import { Button } from '@/ui/buttons/Button'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Icon } from '@/ui/icons/iconEnum'
import { SegmentedControl } from '@/ui/inputs/SegmentedControl'
import { Toggle } from '@/ui/inputs/Toggle'
import { TranslatableInput } from '@/ui/inputs/TranslatableInput'
import { type SavedViewActionMode, savedViewActionPresets } from '@/ui/page/savedViewActionPresets'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

const texts = 'components.views.save-view-dialog'

interface SaveViewDialogProps {
  /** The view to change, copy or delete; none to create one. */
  view?: View
  type: ViewType
  filter: FilterQuery | undefined
  /** What else the page keeps with a view. */
  viewOptions?: ViewOptions
  onSaved: (view: View) => void
  onCancel: () => void
  onDeleted: (view: View) => void
}

/** Saves the filter in force as a view, or changes, copies or deletes the view that is selected. */
export function SaveViewDialog(props: SaveViewDialogProps) {
  const { view, onCancel } = props
  const { t, tt } = useI18n(texts)
  const [mode, setMode] = useState<SavedViewActionMode>(view ? 'save' : 'create')
  const options = (['save', 'copy', 'delete'] as const).map((value) => ({
    value,
    label: t(`${value}.title`),
    ...savedViewActionPresets[value],
  }))
  return (
    <Modal onClose={onCancel}>
      <Window size="md" title={t(view ? 'title.existing' : 'title.new', { view: tt(view?.title) })}>
        {view && (
          <WindowSection>
            <SegmentedControl<SavedViewActionMode>
              fontSize={1}
              options={options}
              value={mode}
              onChange={(next) => next && setMode(next)}
            />
          </WindowSection>
        )}
        {mode === 'delete' && view ? (
          <DeleteSection view={view} onDeleted={props.onDeleted} />
        ) : (
          <ViewForm key={mode} mode={mode} {...props} />
        )}
      </Window>
    </Modal>
  )
}

/** Runs one request at a time; a failure shows and leaves the dialog as it is. */
function useRequest() {
  const feedback = useFeedback()
  const [isBusy, setIsBusy] = useState(false)
  async function run(request: () => Promise<void>) {
    if (isBusy) return
    setIsBusy(true)
    try {
      await request()
    } catch (error) {
      void feedback?.showError(error)
    } finally {
      setIsBusy(false)
    }
  }
  return { isBusy, run }
}

function ViewForm({
  mode,
  view,
  type,
  filter,
  viewOptions,
  onSaved,
}: SaveViewDialogProps & { mode: SavedViewActionMode }) {
  const { t, attr } = useI18n(texts)
  const feedback = useFeedback()
  const sync = useSync()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { isBusy, run } = useRequest()
  const [title, setTitle] = useState<TranslationValue>((mode === 'save' && view?.title) || {})
  const [isPrivate, setIsPrivate] = useState(view?.is_private ?? true)
  const [icon, setIcon] = useState(view?.icon ?? null)
  const { icon: buttonIcon, color } = savedViewActionPresets[mode]

  const save = () =>
    run(async () => {
      if (!title.nl?.trim()) throw t('enter-title')
      const path = mode === 'save' && view ? `/resources/views/${view.id}` : '/resources/views'
      const { records } = await apiPost(path, {
        method: mode === 'save' ? 'PATCH' : 'POST',
        data: {
          title,
          is_private: isStaff ? isPrivate : true,
          icon,
          type,
          filter,
          ...(viewOptions && { view_options: viewOptions }),
          sort_order: 1,
        },
      })
      // the page can only select a view that the store has
      await sync()
      onSaved(records[0] as View)
      feedback?.toast.success(t('saved'))
    })

  function handleSubmit(event: FormEvent) {
    event.preventDefault()
    void save()
  }

  return (
    <form onSubmit={handleSubmit}>
      <WindowSection>
        <Fields>
          <FieldLayout label={attr('title')}>
            <TranslatableInput autoFocus placeholder={t('enter-title')} value={title} onChange={setTitle} />
          </FieldLayout>
          <FieldLayout label={attr('icon')} optional>
            <EnumSelect<string | null, string> enumeration={Icon} nullable value={icon} onChange={setIcon} />
          </FieldLayout>
          {isStaff && <Toggle label={t('is-private')} isChecked={isPrivate} onChange={setIsPrivate} />}
        </Fields>
      </WindowSection>
      <WindowSection footer>
        <Button
          type="submit"
          icon={buttonIcon}
          variant={color}
          label={t(`${mode}.button`)}
          isLoading={isBusy}
        />
      </WindowSection>
    </form>
  )
}

function DeleteSection({ view, onDeleted }: Pick<SaveViewDialogProps, 'onDeleted'> & { view: View }) {
  const { t } = useI18n(texts)
  const feedback = useFeedback()
  const sync = useSync()
  const { isBusy, run } = useRequest()

  const remove = () =>
    run(async () => {
      await apiDelete(`/resources/views/${view.id}`)
      void sync()
      feedback?.toast.error(t('delete.deleted'))
      onDeleted(view)
    })

  return (
    <>
      <WindowSection>{t('delete.intro')}</WindowSection>
      <WindowSection footer>
        <Button
          icon="trash"
          variant="danger"
          label={t('delete.confirm')}
          isLoading={isBusy}
          onClick={remove}
        />
      </WindowSection>
    </>
  )
}

const Fields = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
`

/*
 * Lets the user create, change, copy or delete a saved view in one modal window. The mode, kept in
 * the dialog's state, chooses between a shared form and a confirmation of the deletion. The form
 * adds the type, the filter and the options to what the user filled in, and only in save mode
 * names an existing view as the one to change. Results go up through onSaved and onDeleted, and
 * the window stays until the parent stops rendering it.
 */
import { useState } from 'react'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useWrite } from '@/core/actions/useWrite'
import { apiDelete } from '@/core/api/request'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import type { FilterQuery } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import { useChange } from '@/core/util/useChange'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View, ViewOptions } from '@/domain/records/settings'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { Icon } from '@/ui/icons/iconEnum'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TranslatableInput } from '@/ui/inputs/translations/TranslatableInput'
import { type SavedViewActionMode, savedViewActionPresets } from '@/ui/page/savedViewActionPresets'
import { nameLanguage } from '@/ui/primitives/LocaleFlag'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

const texts = 'components.views.save-view-dialog'

interface SaveViewDialogProps {
  /** The view to change, copy or delete; none to create one. */
  view?: View
  type: ViewType
  /**
   * A copy is saved with this filter too, not with the one stored in the view it is made from.
   */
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
  // The view decides only about the first mode. 'create' is no choice in the control, which is
  // shown only when there is a view.
  const [mode, setMode] = useState<SavedViewActionMode>(view ? 'save' : 'create')
  // by a colleague, or without an answer: there is nothing left to ask
  const isDeleted = mode === 'delete' && !view
  // Only the delete mode closes by itself: in the others a view that disappears leaves the form
  // standing.
  useChange(isDeleted, onCancel)
  const options = (['save', 'copy', 'delete'] as const).map((value) => ({
    value,
    label: t(`${value}.title`),
    ...savedViewActionPresets[value],
  }))
  // The key on ViewForm gives each mode a form of its own, since the initial title differs: save
  // starts with the view's title, copy with an empty one. React drops the state of the old form at
  // a switch.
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
        {mode === 'delete' ? (
          view && <DeleteSection view={view} onDeleted={props.onDeleted} />
        ) : (
          <ViewForm key={mode} mode={mode} {...props} />
        )}
      </Window>
    </Modal>
  )
}

/**
 * Only what the user can edit; prepareData adds the rest of the record.
 */
type ViewFields = Pick<View, 'title' | 'icon' | 'is_private'>

function ViewForm({
  mode,
  view,
  type,
  filter,
  viewOptions,
  onSaved,
}: SaveViewDialogProps & { mode: SavedViewActionMode }) {
  const { t } = useI18n(texts)
  const { locale } = useLocale()
  const user = useAuthContext()?.user
  // Only staff can share a view: for others prepareData sends is_private as true, whatever the
  // field holds. A view without a known creator counts as the user's own, because the comparison
  // falls back to their own id.
  const isStaff = isStaffUser(user)
  // it would be for them only, not for who says so
  const isOfColleague = mode === 'save' && (view?.created_by_user_id ?? user?.id) !== user?.id
  // a copy looks like its view: no screen can choose them
  const options = viewOptions ?? (mode === 'copy' ? view?.view_options : undefined)
  // Without a model, as for create and copy, no existing view is named. Options given by the page
  // go before those of the copied view; when there are neither, view_options is left out of the
  // data altogether.
  const save = useSaveResource<ViewFields>({
    resource: 'views',
    model: mode === 'save' ? view : undefined,
    method: 'PATCH',
    prepareData: (fields) => ({
      ...fields,
      is_private: isStaff ? fields.is_private : true,
      type,
      filter,
      ...(options && { view_options: options }),
      sort_order: 1,
    }),
    toastMessage: t('saved'),
    onSuccess: ({ records }) => onSaved(records[0] as View),
  })
  // A copy takes over the icon and the privacy but needs a title of its own. A view made from
  // nothing starts as private.
  const form = useForm<ViewFields>({
    initialData: {
      title: (mode === 'save' && view?.title) || {},
      icon: view?.icon ?? null,
      is_private: view?.is_private ?? true,
    },
    // Only the nl title is required, and spaces alone don't count. With { en: 'Open' } for a user
    // in en, nothing is saved and the message gets the name of the missing language in brackets;
    // with no title at all the message stays bare.
    onSubmit(fields) {
      if (fields.title.nl?.trim()) return save(fields)
      // whoever filled in another language doesn't know what is missing
      const language = translateValue(fields.title, locale) && ` (${nameLanguage('nl', locale)})`
      throw t('enter-title') + language
    },
  })
  const { icon, color } = savedViewActionPresets[mode]
  return (
    <Form form={form}>
      <FormSection transparent>
        <FormField name="title" autoFocus>
          <TranslatableInput placeholder={t('enter-title')} />
        </FormField>
        <FormField name="icon" optional>
          <EnumSelect<string | null, string> enumeration={Icon} nullable />
        </FormField>
        {isStaff && !isOfColleague && <Toggle name="is_private" label={t('is-private')} />}
      </FormSection>
      <FormActions submit={{ icon, variant: color, label: t(`${mode}.button`) }} />
    </Form>
  )
}

function DeleteSection({ view, onDeleted }: Pick<SaveViewDialogProps, 'onDeleted'> & { view: View }) {
  const { t } = useI18n(texts)
  const feedback = useFeedback()
  const sync = useSync()
  const handleDelete = useWrite(() => apiDelete(`/resources/views/${view.id}`, { isToldBySender: true }), {
    // the dialog has to close before a sync removes its view
    sync: false,
    toastMessage: false,
    onSuccess() {
      // The sync is started but not awaited, so onDeleted runs in the same go and can close the
      // dialog before the sync has its answer.
      void sync()
      feedback?.toast.error(t('delete.deleted'))
      onDeleted(view)
    },
  })
  // There are no fields: the form only makes the deletion wait for a submit.
  const form = useForm({ onSubmit: handleDelete })
  return (
    <Form form={form} hideDebugSection>
      <FormSection transparent>{t(view.is_private ? 'delete.intro' : 'delete.intro-shared')}</FormSection>
      <FormActions submit={{ icon: 'trash', variant: 'danger', label: t('delete.confirm') }} />
    </Form>
  )
}

/*
 * Shows which saved view a page uses, lets the user pick another, and opens the dialog that saves
 * or deletes one. The selection lives in the views context: the select, the category button and
 * the outcome of the dialog all change it through selectView, and the title, the options and the
 * buttons follow from it. An id of null stands for the page without a view, both in the options
 * and as the value of the select.
 */
import styled from '@emotion/styled'
import { useEffect, useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { compareNaturally } from '@/core/text/naturalOrder'
import type { View } from '@/domain/records/settings'
import { Button } from '@/ui/buttons/Button'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { ViewButtons, ViewCategoryLabel, ViewSelectorBlock, ViewSelectorRow } from '@/ui/page/PageLayout'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { useFilterContext } from '../dataviews/filterContext'
import { useSetDocumentTitle } from '../page/documentTitle'
import { SaveViewDialog } from './SaveViewDialog'
import { useIsViewFilterModified, useResetViewFilter } from './viewFilter'
import { useViewsContext, type ViewsContextValue } from './viewsContext'

interface ViewsPageHeaderProps {
  pageTitle: string
  pageIcon?: IconName
}

/** The title of a page with saved views: the select of the view, and what can be done with the filter. */
export function ViewsPageHeader(props: ViewsPageHeaderProps) {
  const views = useViewsContext()
  // A page without a views context gets no header. The check sits in a component of its own, so
  // that the hooks of ViewSelector can count on the views.
  return views && <ViewSelector views={views} {...props} />
}

function ViewSelector({ views, pageTitle, pageIcon }: ViewsPageHeaderProps & { views: ViewsContextValue }) {
  const { viewType, view, selectView } = views
  const { t } = useI18n('components.views.page-header')
  const category = t(`category.${viewType}`)
  const options = useViewOptions(views, pageTitle, pageIcon)
  // Nothing is found when the view in force is not among the saved ones; hasOwnName is then true,
  // and the document title falls back to the category.
  const selected = options.find(({ value }) => value === (view?.id ?? null))
  // the page itself is usually called as its category
  const hasOwnName = selected?.label !== category
  // With the category 'Orders' and a page called 'Orders' the title is just that, and the category
  // button is left out. A view 'Urgent' gets a title made of both, and the button, which leads
  // back to no view.
  useViewTitle(selected && hasOwnName ? labelled(category, selected.label) : category, selected?.icon)
  return (
    <ViewSelectorBlock>
      {hasOwnName && (
        <ViewCategoryLabel type="button" onClick={() => selectView()}>
          {category}
        </ViewCategoryLabel>
      )}
      <ViewSelectorRow>
        <SelectBox>
          <Select<number | null>
            transparent
            aria-label={category}
            options={options}
            value={view?.id ?? null}
            onChange={(id) => selectView(id)}
          />
        </SelectBox>
        <ViewActions views={views} />
      </ViewSelectorRow>
    </ViewSelectorBlock>
  )
}

interface ViewOption {
  value: number | null
  label: string
  icon: IconName | undefined
}

/** No view first, then all views by their title. */
function useViewOptions({ saved, view }: ViewsContextValue, pageTitle: string, pageIcon?: IconName) {
  const { t, tt } = useI18n('components.views.page-header')
  // With a view selected, a changed filter is a change to that view, so the first row keeps the
  // name of the page.
  const isNewFilter = useIsViewFilterModified() && !view
  return useMemo((): ViewOption[] => {
    const noView: ViewOption = isNewFilter
      ? { value: null, label: t('new-filter'), icon: 'plus-hexagon' }
      : { value: null, label: pageTitle, icon: pageIcon }
    const options = saved.views.map(
      ({ id, title, icon }): ViewOption => ({
        value: id,
        label: tt(title),
        icon: toIconName(icon ?? undefined) ?? 'filter',
      }),
    )
    // The sort works in place, but on the new array from map, so the order in the context stays as
    // it was. The first row is added after sorting, so no title can come before it: 'B' and 'A'
    // give no view, 'A', 'B'.
    return [noView, ...options.sort((one, other) => compareNaturally(one.label, other.label))]
  }, [saved, isNewFilter, pageTitle, pageIcon, t, tt])
}

function useViewTitle(title: string, icon: IconName | undefined) {
  const setDocumentTitle = useSetDocumentTitle()
  // The title lies outside what this component renders, so it is set in an effect, and again only
  // when the text, the icon or the setter changes.
  useEffect(() => setDocumentTitle(title, icon), [title, icon, setDocumentTitle])
}

/**
 * A view with a changed filter can be saved or reverted, an unchanged one edited; without a view
 * only a changed filter offers a button, to save it as new. Saving, editing and new open the same
 * dialog, which takes its first mode from whether there is a view.
 */
function ViewActions({ views: { view, viewType, selectView } }: { views: ViewsContextValue }) {
  const { t } = useI18n('components.views.page-header')
  const filter = useFilterContext()?.filter
  const isModified = useIsViewFilterModified()
  const resetFilter = useResetViewFilter()
  // The dialog is mounted only while this is true, so each opening starts with a fresh mode and
  // form.
  const [isSaving, setIsSaving] = useState(false)
  const open = () => setIsSaving(true)

  // whoever has closed the dialog meanwhile may have set another filter
  const handleSaved = useOwnClose(isSaving, ({ id }: View) => {
    // After a copy or a new view this id is not the one selected before, so the selection has to
    // move along with the closing.
    selectView(id, { isSaved: true })
    setIsSaving(false)
  })

  function handleDeleted() {
    // The deleted view was the selected one, so the selection goes back to none.
    selectView()
    setIsSaving(false)
  }

  // As const keeps 'small' a literal type, which a spread into the props of Button would otherwise
  // widen to string.
  const look = { size: 'small', plain: true, transparent: true } as const
  return (
    <Buttons>
      {view && isModified && (
        <>
          <Button {...look} variant="attention" icon="save" label={t('save-changes')} onClick={open} />
          <Button {...look} muted icon="undo" label={t('revert')} onClick={resetFilter} />
        </>
      )}
      {view && !isModified && <Button {...look} muted icon="pencil" label={t('edit')} onClick={open} />}
      {!view && isModified && <Button {...look} muted icon="save" label={t('new')} onClick={open} />}
      {isSaving && (
        <SaveViewDialog
          view={view}
          type={viewType}
          filter={filter}
          onSaved={handleSaved}
          onCancel={() => setIsSaving(false)}
          onDeleted={handleDeleted}
        />
      )}
    </Buttons>
  )
}

/** The buttons' own padding is no reason for a higher header. */
const Buttons = styled(ViewButtons)`
  margin: ${space(-3, 0)};
`

/** As wide as the longest titles need, so that the buttons after it seldom move. */
const SelectBox = styled.div`
  flex: none;
  display: flex;
  min-width: 14rem;
  max-width: 28rem;
  padding-left: ${space(2)};
`

import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import type { InputAttributes } from '../forms/engine/useFormControl'
import { ownProps, themeColor } from '../theme/styles'
import type { useSelect } from './useSelect'

interface SelectFieldProps {
  select: Omit<ReturnType<typeof useSelect>, 'control'>
  inputAttributes: InputAttributes
  menuId: string
  markedRowId: string | undefined
  placeholder?: string
  multiple: boolean
  'aria-label'?: string
  'aria-describedby'?: string
}

/** What has the focus in a select and works its menu: a field to search in, or a button without one. */
export function SelectField({
  select,
  inputAttributes,
  menuId,
  markedRowId,
  placeholder,
  multiple,
  ...label
}: SelectFieldProps) {
  const { menu, field } = select
  const attributes = {
    role: 'combobox',
    'aria-haspopup': 'listbox',
    'aria-expanded': menu.isShown,
    'aria-controls': menu.isShown ? menuId : undefined,
    'aria-activedescendant': markedRowId,
    ...inputAttributes,
    ...select.mistake.element,
    ...label,
    ref: field,
    onFocus: menu.handleFocus,
    onBlur: menu.handleBlur,
    onKeyDown: select.handleKeyDown,
  } satisfies ComponentProps<'input'> & ComponentProps<'button'>

  if (!select.hasSearch) return <OpenButton type="button" {...attributes} />
  return (
    <SearchInput
      {...attributes}
      isOverValue={!multiple}
      autoComplete="off"
      aria-autocomplete="list"
      placeholder={placeholder}
      value={menu.searchText}
      onChange={menu.handleType}
    />
  )
}

const SearchInput = styled('input', ownProps())<{ isOverValue: boolean }>`
  &&& {
    flex: 1 1 30px;
    width: 30px;
    min-width: 0;
    padding: 0;
    ${({ isOverValue }) => isOverValue && 'position: absolute; inset: 0; width: 100%; height: 100%;'}
  }
`

/** The frame around it shows the focus. */
const OpenButton = styled.button`
  position: absolute;
  inset: 0;
  outline: none;
  cursor: pointer;
  color: ${themeColor('body')};
`

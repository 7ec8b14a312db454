import styled from '@emotion/styled'
import { type MouseEvent, type ReactNode, useId, useState } from 'react'
import { compact } from '@/core/util/lists'
import { ClearButton } from '@/ui/inputs/text/ClearButton'
import { Text } from '@/ui/primitives/text/Text'
import { IconGlyph } from '../icons/IconGlyph'
import { ChevronButton } from '../inputs/ChevronButton'
import { controlHeight, InputWrapper } from '../inputs/InputWrapper'
import { mobileMedia, orLargeLetters, touchMedia } from '../layout/breakpoints'
import { AnchoredLayer } from '../overlays/AnchoredLayer'
import { useAnchor } from '../overlays/useAnchor'
import { fontSize, ownProps, space } from '../theme/styles'
import { isChosenValue } from './choice'
import { SelectedChips, SelectedValue } from './SelectedValue'
import { SelectField } from './SelectField'
import { getRowId, SelectMenu } from './SelectMenu'
import { useIsSmallSelect } from './SmallSelects'
import type { SelectProps } from './selectProps'
import { useSelect } from './useSelect'

/** The choice of one value, or of several, out of a list. */
export function Select<Value = unknown>(props: SelectProps<Value>) {
  const { options, multiple = false, readOnly, isLoading, icon, beginLabel, markdown } = props
  const select = useSelect(props)
  const { selected, menu, hasSearch } = select
  const { inputAttributes, groupAttributes, value } = select.control
  const isSmall = useIsSmallSelect(props.small)
  const [hasFocus, setHasFocus] = useState(false)
  const { ref, anchor } = useAnchor(menu.isShown)
  const [valueId, menuId] = [useId(), useId()]
  const placeholder = (!options.length && props.noOptionsPlaceholder) || props.placeholder
  const ownLabel = props['aria-label'] ?? (inputAttributes.id ? undefined : placeholder)
  const label = inputAttributes['aria-label'] ?? ownLabel
  const description = compact([selected.length > 0 && valueId, inputAttributes['aria-describedby']]).join(' ')
  const shownValue = { id: valueId, options: selected, markdown, isReadOnly: readOnly }

  /** Presses beside the field leave the focus where it is. */
  function handleMouseDown(event: MouseEvent) {
    if (!readOnly && event.target !== select.field.current) event.preventDefault()
  }

  return (
    <Frame ref={ref} isSmall={isSmall} isReadOnly={readOnly} onMouseDown={handleMouseDown}>
      <InputWrapper
        readOnly={readOnly}
        transparent={props.transparent}
        icon={isLoading ? undefined : icon}
        iconColor={props.iconColor}
        beginLabel={isLoading ? <Busy label={beginLabel} /> : beginLabel}
        beginLabelColor={props.beginLabelColor}
        {...(!inputAttributes['aria-invalid'] && select.mistake.frame)}
      >
        <ValueArea
          {...(readOnly && { role: 'group', ...groupAttributes })}
          onClick={readOnly ? undefined : handled(hasSearch ? menu.open : menu.toggle)}
          onFocus={() => setHasFocus(true)}
          onBlur={() => setHasFocus(false)}
        >
          {/* what was chosen stands beside the field, where nobody would hear it */}
          <SpokenValue aria-live={hasFocus ? 'polite' : undefined}>
            {multiple ? (
              <SelectedChips {...shownValue} onRemove={select.removeChip} />
            ) : (
              !menu.searchText.trim() && <SelectedValue {...shownValue} />
            )}
            {!selected.length && !hasSearch && !readOnly && <Placeholder muted>{placeholder}</Placeholder>}
          </SpokenValue>
          {!readOnly && (
            <SelectField
              select={select}
              inputAttributes={inputAttributes}
              menuId={menuId}
              markedRowId={menu.markedIndex === null ? undefined : getRowId(menuId, menu.markedIndex)}
              placeholder={selected.length ? undefined : placeholder}
              multiple={multiple}
              aria-label={label}
              aria-describedby={description || undefined}
            />
          )}
        </ValueArea>
        {select.canClear && <ClearButton onClear={select.clear} />}
        {!readOnly && <ChevronButton onClick={handled(menu.toggle)} />}
      </InputWrapper>
      <AnchoredLayer
        isOpen={menu.isShown}
        anchor={anchor}
        onClose={menu.leave}
        placement="bottom-start"
        fallbackPlacements={aboveOnly}
        anchorOffset={4}
        keepFocus
      >
        <SelectMenu
          id={menuId}
          rows={menu.rows}
          enterIndex={menu.enterIndex}
          markedIndex={menu.markedIndex}
          searchText={menu.shownText}
          isChosen={(each) => isChosenValue(value, each)}
          onChoose={select.choose}
          multiple={multiple}
          isSmall={isSmall}
          markdown={markdown}
          noMatchMessage={props.noMatchMessage}
          aria-label={label}
          aria-labelledby={groupAttributes['aria-labelledby']}
        />
      </AnchoredLayer>
    </Frame>
  )
}

const aboveOnly = ['top-start'] as const

const handled = (handle: () => void) => (event: MouseEvent) => {
  event.preventDefault()
  event.stopPropagation()
  handle()
}

const Busy = ({ label }: { label: ReactNode }) => (
  <>
    <IconGlyph icon="circle-notch" color="primary" spin /> {label}
  </>
)

const Frame = styled('div', ownProps())<{ isSmall: boolean; isReadOnly?: boolean }>`
  flex: 1 1 auto;
  display: flex;
  min-width: 140px;
  max-width: 100%;
  cursor: ${({ isReadOnly }) => (isReadOnly ? 'not-allowed' : 'pointer')};

  ${({ isSmall, theme }) =>
    isSmall &&
    `&&& > div {
      gap: ${space(1)({ theme })};
      font-size: ${fontSize(1)({ theme })};
    }
    &&&&& input { font-size: ${fontSize(1)({ theme })}; }`}

  /* in large letters there is no room for both: the value stays readable */
  ${mobileMedia}${orLargeLetters} {
    && > div > span:not(.icon) {
      flex: 0 9999 auto;
      min-width: 0;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }

    /* nor for the value and the buttons after it, which then stand below */
    && > div:not(:has(> span:not(.icon))) {
      flex-wrap: wrap;
      justify-content: flex-end;

      > div {
        flex-basis: 2.5em;
      }

      /* chips have a button of their own */
      > div:has(span button) {
        flex-basis: 5em;
      }
    }
  }
`

// without the field, whose typed text would be read twice
const SpokenValue = styled.span`
  display: contents;
`

// a long one takes two lines on a phone
const Placeholder = styled(Text)`
  padding: ${space(1, 0)};
`

const ValueArea = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: 0 ${space(1)};
  min-width: 0;
  min-height: ${controlHeight.desk - 2}px;

  ${touchMedia} {
    min-height: ${controlHeight.touch - 2}px;
  }
`

import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ComponentType, useEffect, useId, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia, mobileMedia } from '@/ui/layout/breakpoints'
import { fontSize, fontWeight, ownProps, readableColor, space } from '@/ui/theme/styles'
import { findOptionOf, type LabeledFilterOption } from '../filterContext'
import { BooleanFilterEditor } from './BooleanFilterEditor'
import { type FilterEditorProps, isActiveCondition } from './conditions'
import { DateRangeFilterEditor } from './DateRangeFilterEditor'
import { GeoDistanceFilterEditor } from './GeoDistanceFilterEditor'
import { NumberRangeFilterEditor } from './NumberRangeFilterEditor'
import { TextFilterEditor } from './TextFilterEditor'
import { ValueListFilterEditor } from './ValueListFilterEditor'

/** The editor of a field's condition; none for what only the platform can look up. */
export function findEditor({
  type,
  options,
  textMode,
}: LabeledFilterOption): ComponentType<FilterEditorProps> | undefined {
  if (type === 'Date') return DateRangeFilterEditor
  if (type === 'Number') return NumberRangeFilterEditor
  if (type === 'Boolean' || type === 'DateTimeFlag') return BooleanFilterEditor
  if (type === 'ModelId' || options) return ValueListFilterEditor
  if (textMode === 'Search' || type === 'Text') return TextFilterEditor
  if (type === 'GeoDistance') return GeoDistanceFilterEditor
  return undefined
}

/** The editor of one field, under a heading that folds it away. */
export function FilterEditorPanel(props: FilterEditorProps) {
  const { filterOption: given, value } = props
  const isPieceOfText = value?.operator === 'LIKE'
  const filterOption = (isPieceOfText && findOptionOf([given], value)) || given
  const Editor = findEditor(filterOption)
  return Editor ? (
    <Panel {...props} filterOption={filterOption} Editor={Editor} />
  ) : (
    <UnknownOption option={filterOption} />
  )
}

function UnknownOption({ option: { key, type } }: { option: LabeledFilterOption }) {
  useEffect(() => console.info(`Don't know how to render: ${key} (${type})`), [key, type])
  return null
}

function Panel({ Editor, ...props }: FilterEditorProps & { Editor: ComponentType<FilterEditorProps> }) {
  const { filterOption, value, onChange } = props
  const { key, label, icon, quick = false } = filterOption
  const word = useBundleTranslator('words')
  const [isOpen, setIsOpen] = useState(quick)
  const bodyId = useId()
  const isActive = isActiveCondition(value)

  function handleClear() {
    onChange(undefined, key)
    setIsOpen(false)
  }

  const title = (
    <>
      {icon && <IconGlyph icon={toIconName(icon)} />}
      <Label className="label">{label}</Label>
    </>
  )
  return (
    <section>
      {isActive ? (
        <Heading isActive title={label}>
          {title}
          <IconButton
            icon="trash"
            size="mini"
            muted
            aria-label={labelled(word('delete'), label)}
            onClick={handleClear}
          />
        </Heading>
      ) : (
        <Heading
          as="button"
          type="button"
          title={label}
          aria-expanded={isOpen}
          aria-controls={isOpen ? bodyId : undefined}
          onClick={() => setIsOpen(!isOpen)}
        >
          {title}
          <IconGlyph icon={isOpen ? 'chevron-up' : 'chevron-right'} size="sm" color="muted" />
        </Heading>
      )}
      {(isOpen || isActive) && (
        <Body id={bodyId}>
          <Editor {...props} />
        </Body>
      )}
    </section>
  )
}

const Heading = styled('div', ownProps())<{ isActive?: boolean; type?: 'button' }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  min-height: 2.25rem;
  border: none;
  background: none;
  font: inherit;
  font-size: ${fontSize(2)};
  text-align: left;
  color: ${({ isActive, theme }) => readableColor(isActive ? 'primary' : 'body')({ theme })};
  font-weight: ${({ isActive, theme }) => fontWeight(isActive ? 'bold' : 'body')({ theme })};

  ${mobileMedia} {
    min-height: 2.75rem;
  }

  &[aria-expanded] {
    cursor: pointer;

    ${hoverMedia} {
      &:hover .label {
        text-decoration: underline;
      }
    }
  }
`

const Label = styled.span`
  flex: 1 1 auto;
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`

const slideDown = keyframes`
  from {
    opacity: 0;
    transform: translateY(-5px);
  }
`

const Body = styled.div`
  padding: ${space(1, 0, 3)};
  animation: ${slideDown} 100ms ease-out;
`

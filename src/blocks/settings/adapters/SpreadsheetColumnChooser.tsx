import { DragDropProvider, type DragEndEvent, DragOverlay, PointerSensor } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { snakeCase } from 'es-toolkit'
import { useMemo, useState } from 'react'
import { ReportAttributeItem } from '@/blocks/reports/ReportAttributeItem'
import { type ReportAttribute, ReportAttributeSelector } from '@/blocks/reports/ReportAttributeSelector'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { ReportBaseModel } from '@/domain/enums/reports'
import { getReportColumns } from '@/domain/reports/reportColumns'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { dragByHandle } from '@/ui/lists/reordering'
import { Heading } from '@/ui/primitives/text/Heading'
import { ownProps, space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { moveColumn } from './moveColumn'

interface ColumnSource {
  /** Whose attributes the columns hold. */
  model: ReportBaseModel
  /** Dotted paths to the records whose attributes are offered too. */
  relationships: readonly string[]
}

interface SpreadsheetColumnChooserProps extends ColumnSource, FormControlProps<string[]> {
  title?: string
}

/** The columns of a spreadsheet, in order: dotted paths of attributes. */
export function SpreadsheetColumnChooser({
  model,
  relationships,
  title,
  ...controlProps
}: SpreadsheetColumnChooserProps) {
  const { t } = useI18n('modules.spreadsheet.attribute-selector')
  const { value, onChange } = useFormControl<string[]>(controlProps)
  const [isEnlarged, setIsEnlarged] = useState(false)
  const picker = (
    <ColumnPicker
      items={useColumnAttributes({ model, relationships })}
      selection={value ?? noColumns}
      onChange={onChange}
    />
  )
  const enlarge = {
    key: 'open',
    icon: 'up-right-and-down-left-from-center',
    label: t('modal.open'),
    onAction: () => setIsEnlarged(true),
  } as const
  return (
    <div>
      <Heading element="h4" color="secondary" icon="columns" actions={[enlarge]}>
        {title ?? t('title')}
      </Heading>
      <Sides>{picker}</Sides>
      {isEnlarged && (
        <Modal onClose={() => setIsEnlarged(false)}>
          <Window title={t('modal.title')} icon="columns" size="xl">
            <Sides isLarge>{picker}</Sides>
            <ActionFooter
              action={{
                key: 'done',
                label: t('modal.done'),
                plain: true,
                onAction: () => setIsEnlarged(false),
              }}
            />
          </Window>
        </Modal>
      )}
    </div>
  )
}

const noColumns: string[] = []

function useColumnAttributes({ model, relationships }: ColumnSource): ReportAttribute[] {
  const { attr } = useI18n()
  const translateEnum = useTranslateEnum()
  const configurations = useSyncResource('attributeConfigurations')
  return useMemo(
    () =>
      getReportColumns(model, relationships, configurations).map(({ name, label, type }) => {
        const joins = name.split('.')
        const attribute = joins.pop() ?? name
        const modelLabels = joins.length
          ? joins.map((join) => attr(snakeCase(join)))
          : [translateEnum(ReportBaseModel, model)]
        return { name, label, type, attribute, modelLabels }
      }),
    [model, relationships, configurations, attr, translateEnum],
  )
}

interface ColumnPickerProps {
  items: readonly ReportAttribute[]
  selection: readonly string[]
  onChange: (selection: string[]) => void
}

function ColumnPicker({ items, selection, onChange }: ColumnPickerProps) {
  const move = (name: string, place?: number) => onChange(moveColumn(selection, name, place))

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (canceled || !source || !target) return
    const isTakenAway = target.id === 'options'
    move(source.data.name, isTakenAway ? undefined : (target.data.place ?? selection.length))
  }

  return (
    <DragDropProvider {...dragByHandle} sensors={anywhere} onDragEnd={handleDragEnd}>
      <ReportAttributeSelector
        type="selection"
        items={items}
        selection={selection}
        onDoubleClickItem={(name) => move(name)}
        onMoveItem={move}
      />
      <ReportAttributeSelector
        type="options"
        items={items}
        selection={selection}
        onDoubleClickItem={(name) => move(name, selection.length)}
      />
      <DragOverlay>
        {({ data: { name } }) => {
          const item = items.find((each) => each.name === name)
          return item && <ReportAttributeItem {...item} isDragging />
        }}
      </DragOverlay>
    </DragDropProvider>
  )
}

/** A column is dragged by any part of it. */
const anywhere = [PointerSensor]

const Sides = styled('div', ownProps())<{ isLarge?: boolean }>`
  flex: none;
  display: flex;
  gap: ${space(2)};

  > [role='group'] {
    height: ${({ isLarge }) => (isLarge ? 'calc(90vh - 200px)' : '400px')};
  }

  ${mobileMedia} {
    flex-direction: column;

    > [role='group'] {
      flex: none;
      height: ${({ isLarge }) => (isLarge ? 'calc(50vh - 90px)' : '400px')};
    }
  }
`

import styled from '@emotion/styled'
import { type NodeViewProps, NodeViewWrapper } from '@tiptap/react'
import { useMemo, useState } from 'react'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { CommunicableEvent, CommunicableEventWidget, WidgetAttributes } from '@/domain/records/templates'
import { IconButton } from '@/ui/buttons/IconButton'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { useMessageEvent } from '@/ui/richText/messageEvent'
import {
  colorAlpha,
  fontFamily,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { NodeHandle } from './NodeHandle'
import { widgetOptionDefaults } from './widgetOptionDefaults'

/** A widget in the text that is edited, with the window for its options. */
export function WidgetNodeView({ node, selected, updateAttributes }: NodeViewProps) {
  const { id, icon, title, options } = node.attrs as WidgetAttributes
  const widget = useMessageEvent<CommunicableEvent>()?.widgets.find((each) => each.id === id)
  const [isOpen, setIsOpen] = useState(false)
  return (
    <NodeViewWrapper>
      <Box isSelected={selected}>
        <NodeHandle icon={icon} />
        {title}
        {widget && widget.options.length > 0 && (
          <IconButton icon="cog" size="small" muted title={widget.title} onClick={() => setIsOpen(true)} />
        )}
      </Box>
      {isOpen && widget && (
        <OptionsModal
          widget={widget}
          options={options}
          onSave={(options) => updateAttributes({ options })}
          onClose={() => setIsOpen(false)}
        />
      )}
    </NodeViewWrapper>
  )
}

interface OptionsModalProps {
  widget: CommunicableEventWidget
  options: WidgetAttributes['options']
  onSave: (options: Record<string, unknown>) => void
  onClose: () => void
}

function OptionsModal({ widget, options, onSave, onClose }: OptionsModalProps) {
  const form = useForm<Record<string, unknown>>({
    // without options the platform sends an empty list
    initialData: useMemo(() => ({ ...(options ?? widgetOptionDefaults(widget.options)) }), [options, widget]),
    onSubmit(data) {
      onSave(data)
      onClose()
    },
  })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={widget.title}>
        <Form form={form} hideDebugSection>
          <AttributeSection transparent attributes={widget.options} />
          <FormActions />
        </Form>
      </Window>
    </Modal>
  )
}

const Box = styled('span', ownProps())<{ isSelected: boolean }>`
  display: inline-flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(1, 2)};
  border: 1px solid ${themeColor('tertiary')};
  border-radius: ${radius()};
  background: ${({ isSelected, theme }) => (isSelected ? colorAlpha('tertiary', 0.2)({ theme }) : 'none')};
  color: ${readableColor('tertiary')};
  font-family: ${fontFamily('fixedWidth')}, monospace;
  font-weight: ${fontWeight('bold')};
`

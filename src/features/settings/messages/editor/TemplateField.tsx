/*
 * Shows one rich text input in a box with an icon, a label and optional help. The label is
 * resolved once and goes both to the visible header and to the form field, which hides its own
 * copy. The nodes that the text can hold come from the extensions prop or else from the
 * surrounding RichTextEditorsProvider.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { FormField, useFieldLabel } from '@/ui/forms/FormField'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { HelpIcon } from '@/ui/overlays/HelpIcon'
import type { RichTextInputProps } from '@/ui/richText/LoadedRichTextInput'
import { useRichTextEditors } from '@/ui/richText/RichTextEditorsProvider'
import { RichTextInput } from '@/ui/richText/RichTextInput'
import { fontSize, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'

/**
 * singleLine and hideToolbar reach the input unchanged through the rest props; extensions is taken
 * apart because it has a fallback.
 */
export interface TemplateFieldProps
  extends Pick<RichTextInputProps, 'singleLine' | 'hideToolbar' | 'extensions'> {
  name: string
  label?: ReactNode
  icon?: IconName
  /** Markdown. */
  info?: string
}

/** One text of a message. */
export function TemplateField({
  name,
  label: givenLabel,
  icon = 'pen-to-square',
  info,
  extensions,
  ...input
}: TemplateFieldProps) {
  const label = useFieldLabel({ name, label: givenLabel })
  // Outside a provider this is undefined, and only the extensions prop counts.
  const offered = useRichTextEditors()?.extensions
  return (
    <Box>
      <Header>
        <IconGlyph icon={icon} />
        {label}
        {info && <HelpIcon message={info} />}
      </Header>
      <FormField name={name} label={label} hideLabel>
        <RichTextInput {...input} extensions={extensions ?? offered} />
      </FormField>
    </Box>
  )
}

const Box = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  padding: ${space(2)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Header = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  color: ${readableColor('secondary')};
  font-size: ${fontSize(2)};
`

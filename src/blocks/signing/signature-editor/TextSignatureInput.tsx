import { useCallback, useEffect, useState } from 'react'
import { useFieldHold } from '@/ui/forms/engine/useFieldHold'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { TextInput, type TextInputProps } from '@/ui/inputs/text/TextInput'
import { writeText } from './writeText'

/** Milliseconds without typing before the text is drawn. */
const rest = 150

interface TextSignatureInputProps extends TextInputProps {
  name: string
  /** The field for the image of the text. */
  base64Name: string
}

/** A signature that is typed. */
export function TextSignatureInput({ name, base64Name, ...input }: TextSignatureInputProps) {
  const [text] = useFieldValue<string | null | undefined>(name)
  const [, setImage] = useFieldValue<string | null>(base64Name)
  const [writtenText, setWrittenText] = useState<string | null>()
  const isWritten = writtenText === (text ?? '')

  const write = useCallback(() => {
    setImage(text ? writeText(text) : null)
    setWrittenText(text ?? '')
  }, [text, setImage])
  useEffect(() => {
    if (isWritten) return
    const timer = setTimeout(write, rest)
    return () => clearTimeout(timer)
  }, [isWritten, write])
  // who submits at once signs with this text too, not with an earlier one
  useFieldHold(base64Name, isWritten ? undefined : write)

  return <TextInput name={name} {...input} />
}

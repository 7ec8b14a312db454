import styled from '@emotion/styled'
import { useEffect, useEffectEvent, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { radius, space } from '@/ui/theme/styles'
import { type Drawing, openDrawingSurface } from './drawingSurface'

interface SignaturePadProps {
  /** The fields for the whole drawing, and for no more than its ink. */
  name: string
  trimmedName: string
}

/** A box to write a signature in. */
export function SignaturePad({ name, trimmedName }: SignaturePadProps) {
  const { word } = useI18n()
  const { t } = useI18n('modules.signing.signature-editor')
  const [image, setImage] = useFieldValue<string | null | undefined>(name)
  const [, setTrimmedImage] = useFieldValue<string | null | undefined>(trimmedName)
  const canvas = useRef<HTMLCanvasElement>(null)
  const surface = useRef<ReturnType<typeof openDrawingSurface>>(null)

  function keep(drawing: Drawing | null) {
    setImage(drawing?.image ?? null)
    setTrimmedImage(drawing?.trimmedImage ?? null)
  }

  const open = useEffectEvent((element: HTMLCanvasElement) => {
    const opened = openDrawingSurface(element, keep)
    if (image) opened.load(image)
    surface.current = opened
    return opened.close
  })
  useEffect(() => (canvas.current ? open(canvas.current) : undefined), [])

  function handleClear() {
    surface.current?.clear()
    keep(null)
  }

  return (
    <Column>
      <Paper>
        <canvas ref={canvas} role="img" aria-label={t('pad')} />
      </Paper>
      <Button plain icon="eraser" label={word('clear')} onClick={handleClear} />
    </Column>
  )
}

const Column = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  gap: ${space(2)};
  min-width: 0;
`

/* ink is black, also at night; a finger on it doesn't scroll, so a phone on its side shows more than the paper */
const Paper = styled.div`
  position: relative;
  width: 100%;
  min-height: 200px;
  max-height: 50dvh;
  aspect-ratio: 16 / 9;
  border: 1px solid black;
  border-radius: ${radius()};
  overflow: hidden;
  background: white;

  > canvas {
    position: absolute;
    inset: 0;
    width: 100%;
    height: 100%;
    cursor: crosshair;
    touch-action: none;
  }
`

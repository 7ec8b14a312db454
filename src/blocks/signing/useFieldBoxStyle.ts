import type { CSSProperties } from 'react'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'

/** Puts a field's box in its place on a page that is drawn at a scale. */
export function useFieldBoxStyle(
  { type, x, y, width, height }: Pick<SigningTemplateField, 'type' | 'x' | 'y' | 'width' | 'height'>,
  scale = 1,
): CSSProperties {
  const { defaultSize } = SigningTemplateFieldType.enum[type]
  return {
    position: 'absolute',
    top: 0,
    left: 0,
    width: width ?? defaultSize.width,
    height: height ?? defaultSize.height,
    transformOrigin: 'top left',
    // the place is inside the scaled frame, so that it stays in points
    transform: `scale(${scale}) translate(${x}px, ${y}px)`,
  }
}

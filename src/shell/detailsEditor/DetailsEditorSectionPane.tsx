import styled from '@emotion/styled'
import { type CSSProperties, useEffect, useEffectEvent, useRef } from 'react'
import { Form } from '@/ui/forms/Form'
import { FormSection } from '@/ui/forms/FormSection'
import { KeyLayerContext, useEnclosingKeyLayer } from '@/ui/keyboard/keyLayers'
import { useIsPrinting } from '@/ui/layout/printing'
import { type DetailsEditorValue, useDetailsEditor } from './context'
import { DetailsEditorSectionFooter } from './DetailsEditorSectionFooter'
import { type DetailsSection, formGroup } from './sections'

interface DetailsEditorSectionPaneProps {
  /** Of the pane, in pixels; nothing shows until it is known. */
  height: number | undefined
  /** Pixels between the sections. */
  gap?: number
}

/** All sections on one strip, which slides to the open one; paper has that one only, as high as it is. */
export function DetailsEditorSectionPane({ height, gap = 50 }: DetailsEditorSectionPaneProps) {
  const editor = useDetailsEditor()
  const isPrinting = useIsPrinting()
  useSeenSections(editor)
  if (!editor || height === undefined) return null
  const { form, sections, groups, activeSection } = editor
  if (!form && sections.some((section) => section.form)) {
    throw new Error('Form is required when formSections are present')
  }
  const step = height + gap
  const place = ({ index }: DetailsSection): CSSProperties => {
    if (!isPrinting) return { top: index * step, height }
    return index === activeSection?.index ? { inset: 0 } : { display: 'none' }
  }
  const drawSection = (section: DetailsSection) => (
    <SectionPlace key={section.id} section={section} style={place(section)} />
  )
  return (
    <Window style={{ height: isPrinting ? '100%' : height }}>
      <Strip
        style={{
          display: isPrinting ? 'contents' : undefined,
          transform: `translateY(${-(activeSection?.index ?? 0) * step}px)`,
        }}
      >
        {Object.entries(groups).map(([group, members]) =>
          group === formGroup && form ? (
            <Form key={group} form={form} unstyled hideDebugSection>
              {members.map(drawSection)}
            </Form>
          ) : (
            members.map(drawSection)
          ),
        )}
      </Strip>
    </Window>
  )
}

function useSeenSections(editor: DetailsEditorValue | null) {
  const { activeSection, trackSeenFormSectionIds, setSeenFormSectionIds } = editor ?? {}
  const id = activeSection?.id
  useEffect(() => {
    if (!trackSeenFormSectionIds || id === undefined) return
    setSeenFormSectionIds?.((seen) => (seen.includes(id) ? seen : [...seen, id]))
  }, [id, trackSeenFormSectionIds, setSeenFormSectionIds])
}

/** Never opens: what stands in it hears no keys. */
const closedLayer = Symbol('closed section')

/** A section at its place on the strip; only the open one can have the focus, and hears keys. */
function SectionPlace({ section, style }: { section: DetailsSection; style: CSSProperties }) {
  const editor = useDetailsEditor()
  const isActive = editor?.activeSection?.id === section.id
  const keyLayer = useEnclosingKeyLayer()
  const element = useRef<HTMLDivElement>(null)
  const open = useEffectEvent(() => editor?.setActiveSectionId(section.id))
  useEffect(() => {
    // how the form asks for a field with a problem to come into view
    const place = element.current
    const handleReveal = () => open()
    place?.addEventListener('reveal', handleReveal)
    return () => place?.removeEventListener('reveal', handleReveal)
  }, [])
  return (
    <Place ref={element} style={style} inert={!isActive}>
      <KeyLayerContext value={isActive ? keyLayer : closedLayer}>
        <SectionBody section={section} />
      </KeyLayerContext>
      {section.group === formGroup && editor?.form && <DetailsEditorSectionFooter section={section} />}
    </Place>
  )
}

function SectionBody({ section }: { section: DetailsSection }) {
  const { form, icon, title, transparent, hideHeader, children } = section
  if (transparent) return children
  return (
    <FormSection icon={icon} title={hideHeader ? undefined : title} {...(typeof form === 'object' && form)}>
      {children}
    </FormSection>
  )
}

/** Only the strip moves: what comes into view near its edge must not scroll it too. */
const Window = styled.div`
  position: relative;
  overflow: clip;
`

const Strip = styled.div`
  position: absolute;
  inset: 0;
  transition: transform 300ms cubic-bezier(0.2, 0.9, 0.25, 1);
`

const Place = styled.div`
  position: absolute;
  left: 0;
  right: 0;
  display: flex;
  flex-direction: column;

  > :first-of-type {
    flex: 1 1 0;
    min-height: 0;
    overflow: auto;
  }
`

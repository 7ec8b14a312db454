/*
 * Draws the inside of a toast: the icon and colour that go with its type, beside the content it is
 * given. The ref on the row works on the toast around it, so it counts on being mounted inside
 * one.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ToastType } from '@/core/feedback/context'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { largeLettersOnPhoneMedia } from '../layout/breakpoints'
import { space } from '../theme/styles'

/**
 * Warnings and errors share an icon and differ in colour alone. The Record makes a new toast type
 * fail to compile until it has a look here.
 */
const looks: Record<ToastType, { icon: IconName; color: ThemeColorName }> = {
  success: { icon: 'check-circle', color: 'success' },
  error: { icon: 'exclamation-triangle', color: 'danger' },
  warn: { icon: 'exclamation-triangle', color: 'warning' },
  info: { icon: 'info-circle', color: 'primary' },
}

/** The bar that runs out below it is for the eyes: read aloud it follows each message, in English. */
const hideTimer = (line: HTMLElement | null) =>
  line?.parentElement?.querySelector('[role="progressbar"]')?.setAttribute('aria-hidden', 'true')

export const ToastContent = ({ type, children }: { type: ToastType; children: ReactNode }) => (
  <Line ref={hideTimer}>
    <IconGlyph size="2x" {...looks[type]} />
    <div>{children}</div>
  </Line>
)

const Line = styled.div`
  display: flex;
  align-items: flex-start;
  gap: ${space(3)};
  min-width: 0;
  overflow-wrap: anywhere;

  /* the text needs the room */
  ${largeLettersOnPhoneMedia} {
    > .icon {
      display: none;
    }
  }
`

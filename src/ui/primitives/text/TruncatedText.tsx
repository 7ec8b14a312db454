import type { ReactNode } from 'react'

interface TruncatedTextProps {
  text?: ReactNode
  maxLength?: number
}

/** A text, cut when it is too long; the whole text then shows on hover. */
export function TruncatedText({ text, maxLength = 30 }: TruncatedTextProps) {
  if (typeof text !== 'string' || text.length <= maxLength) return text
  return <span title={text}>{text.slice(0, maxLength - 1)}…</span>
}

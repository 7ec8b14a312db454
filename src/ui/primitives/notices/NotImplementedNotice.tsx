import type { ReactNode } from 'react'

/** Stands where a variant has no component: it shows nothing. */
export const NotImplementedNotice = (_: { message?: string; children?: ReactNode }) => null

import { createContext, useContext } from 'react'

/** Whether the page is being put on paper: then all of a list is drawn, also what is out of view. */
export const PrintingContext = createContext(false)

export const useIsPrinting = (): boolean => useContext(PrintingContext)

/** A greatest height for the screen: on paper nothing scrolls. */
export const heightOnScreen = (height: string): string => `var(--height-on-paper, ${height})`

/** For a column that is as high as its content: a flex box stays as it is where the edge of a sheet moves a row on. */
export const growsOnPaper = '@media print { display: block; }'

import * as brands from '@fortawesome/free-brands-svg-icons'
import { far } from '@fortawesome/free-regular-svg-icons'
import { fas } from '@fortawesome/free-solid-svg-icons'
import { extraIcons } from './extraIcons'
import { drawingsByName, type IconDrawings } from './iconDrawing'

const solid = drawingsByName(Object.values(fas))
// without their wide margin these are as large as the font's icons
for (const [name, path] of Object.entries(extraIcons)) solid.set(name, { viewBox: '1.5 1.5 21 21', path })

/** Every drawing of the system: a heavy file, fetched in the background. */
export const allDrawings: IconDrawings = {
  solid,
  regular: drawingsByName(Object.values(far)),
  brand: drawingsByName([
    brands.faAppStore,
    brands.faAppStoreIos,
    brands.faAws,
    brands.faFacebook,
    brands.faFacebookF,
    brands.faFacebookSquare,
    brands.faGoogle,
    brands.faGooglePlay,
    brands.faLinkedinIn,
    brands.faMicrosoft,
    brands.faWhatsapp,
    brands.faWindows,
  ]),
}

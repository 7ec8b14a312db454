// Only what the colours of the app need: for all its scales and palettes the sign-in page would have to wait.
import chroma from 'chroma-js/light'
import 'chroma-js/src/io/named/index.js'
import 'chroma-js/src/interpolator/rgb.js'
import 'chroma-js/src/ops/luminance.js'
import measureContrast from 'chroma-js/src/utils/contrast.js'

export { chroma, measureContrast }

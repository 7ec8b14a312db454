// One by one: the package's own list would bring the whole set into the first page.
import { faFacebookSquare } from '@fortawesome/free-brands-svg-icons/faFacebookSquare'
import { faGoogle } from '@fortawesome/free-brands-svg-icons/faGoogle'
import { faLinkedinIn } from '@fortawesome/free-brands-svg-icons/faLinkedinIn'
import { faArrowLeft } from '@fortawesome/free-solid-svg-icons/faArrowLeft'
import { faArrowRight } from '@fortawesome/free-solid-svg-icons/faArrowRight'
import { faArrowsRotate } from '@fortawesome/free-solid-svg-icons/faArrowsRotate'
import { faAt } from '@fortawesome/free-solid-svg-icons/faAt'
import { faBuilding } from '@fortawesome/free-solid-svg-icons/faBuilding'
import { faCheckCircle } from '@fortawesome/free-solid-svg-icons/faCheckCircle'
import { faCircleNotch } from '@fortawesome/free-solid-svg-icons/faCircleNotch'
import { faEnvelope } from '@fortawesome/free-solid-svg-icons/faEnvelope'
import { faExclamationCircle } from '@fortawesome/free-solid-svg-icons/faExclamationCircle'
import { faExclamationTriangle } from '@fortawesome/free-solid-svg-icons/faExclamationTriangle'
import { faEye } from '@fortawesome/free-solid-svg-icons/faEye'
import { faEyeSlash } from '@fortawesome/free-solid-svg-icons/faEyeSlash'
import { faFingerprint } from '@fortawesome/free-solid-svg-icons/faFingerprint'
import { faInfoCircle } from '@fortawesome/free-solid-svg-icons/faInfoCircle'
import { faKey } from '@fortawesome/free-solid-svg-icons/faKey'
import { faLock } from '@fortawesome/free-solid-svg-icons/faLock'
import { faMobileAlt } from '@fortawesome/free-solid-svg-icons/faMobileAlt'
import { faQuestionCircle } from '@fortawesome/free-solid-svg-icons/faQuestionCircle'
import { faSignInAlt } from '@fortawesome/free-solid-svg-icons/faSignInAlt'
import { faSpinner } from '@fortawesome/free-solid-svg-icons/faSpinner'
import { faTimes } from '@fortawesome/free-solid-svg-icons/faTimes'
import { faUnlock } from '@fortawesome/free-solid-svg-icons/faUnlock'
import { faUser } from '@fortawesome/free-solid-svg-icons/faUser'
import { faWifi } from '@fortawesome/free-solid-svg-icons/faWifi'
import { drawingsByName, type IconDrawings } from './iconDrawing'

/** The icons of the sign-in and waiting screens, there from the start. */
export const firstDrawings: IconDrawings = {
  solid: drawingsByName([
    faArrowLeft,
    faArrowRight,
    faArrowsRotate,
    faAt,
    faBuilding,
    faCheckCircle,
    faCircleNotch,
    faEnvelope,
    faExclamationCircle,
    faExclamationTriangle,
    faEye,
    faEyeSlash,
    faFingerprint,
    faInfoCircle,
    faKey,
    faLock,
    faMobileAlt,
    faQuestionCircle,
    faSignInAlt,
    faSpinner,
    faTimes,
    faUnlock,
    faUser,
    faWifi,
  ]),
  regular: new Map(),
  brand: drawingsByName([faFacebookSquare, faGoogle, faLinkedinIn]),
}

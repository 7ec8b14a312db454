import { ZxcvbnFactory } from '@zxcvbn-ts/core'
import { adjacencyGraphs, dictionary } from '@zxcvbn-ts/language-common'

const estimator = new ZxcvbnFactory({ graphs: adjacencyGraphs, dictionary })

/** From 0, guessed at once, to 4. Load this file only when it is needed: its word lists are large. */
export const ratePassword = (password: string): number => estimator.check(password).score

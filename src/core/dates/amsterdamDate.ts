import { constructFromSymbol } from 'date-fns/constants'
import { amsterdamOffset, fromWallClock, toWallClock } from './zone'

/**
 * An instant whose parts are those of the clock in Amsterdam, wherever the device is.
 * Functions of date-fns that get one calculate in that zone, at a fraction of the cost of a general one.
 */
export class AmsterdamDate extends Date {
  private get wallClock(): Date {
    return toWallClock(this.getTime())
  }

  private change(apply: (wallClock: Date) => void): number {
    const { wallClock } = this
    apply(wallClock)
    return this.setTime(fromWallClock(wallClock.getTime()))
  }

  /** How date-fns makes its results; else it takes the global class for those, which tests replace. */
  [constructFromSymbol](value: Date | number | string): AmsterdamDate {
    return new AmsterdamDate(value)
  }

  override getFullYear(): number {
    return this.wallClock.getUTCFullYear()
  }

  override getMonth(): number {
    return this.wallClock.getUTCMonth()
  }

  override getDate(): number {
    return this.wallClock.getUTCDate()
  }

  override getDay(): number {
    return this.wallClock.getUTCDay()
  }

  override getHours(): number {
    return this.wallClock.getUTCHours()
  }

  override getMinutes(): number {
    return this.wallClock.getUTCMinutes()
  }

  override getSeconds(): number {
    return this.wallClock.getUTCSeconds()
  }

  override getTimezoneOffset(): number {
    return -amsterdamOffset(this.getTime()) / 60_000
  }

  override setFullYear(...parts: Parameters<Date['setUTCFullYear']>): number {
    return this.change((wallClock) => wallClock.setUTCFullYear(...parts))
  }

  override setMonth(...parts: Parameters<Date['setUTCMonth']>): number {
    return this.change((wallClock) => wallClock.setUTCMonth(...parts))
  }

  override setDate(...parts: Parameters<Date['setUTCDate']>): number {
    return this.change((wallClock) => wallClock.setUTCDate(...parts))
  }

  override setHours(...parts: Parameters<Date['setUTCHours']>): number {
    return this.change((wallClock) => wallClock.setUTCHours(...parts))
  }

  override setMinutes(...parts: Parameters<Date['setUTCMinutes']>): number {
    return this.change((wallClock) => wallClock.setUTCMinutes(...parts))
  }

  override setSeconds(...parts: Parameters<Date['setUTCSeconds']>): number {
    return this.change((wallClock) => wallClock.setUTCSeconds(...parts))
  }
}

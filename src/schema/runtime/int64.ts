// A 64-bit value is a number wherever a number can hold it exactly, and a bigint beyond.

export type Int64 = number | bigint

const WHOLE_NUMBER = /^[+-]?\d+$/

export function fitInt64(bits: bigint, isUnsigned: boolean): Int64 {
  const value = isUnsigned ? BigInt.asUintN(64, bits) : BigInt.asIntN(64, bits)
  // The cast decides how the top bit reads: 64 set bits give 18446744073709551615n when unsigned,
  // but a plain -1 when signed.
  return Number.isSafeInteger(Number(value)) ? Number(value) : value
}

export function toInt64(value: unknown, isUnsigned: boolean): Int64 {
  if (typeof value === 'bigint') return fitInt64(value, isUnsigned)
  if (typeof value === 'string') return WHOLE_NUMBER.test(value) ? fitInt64(BigInt(value), isUnsigned) : 0
  if (typeof value === 'number' && Number.isFinite(value)) {
    // Past the safe range a finite number has no fraction left, so BigInt can't throw here.
    return Math.abs(value) <= Number.MAX_SAFE_INTEGER ? Math.trunc(value) : fitInt64(BigInt(value), isUnsigned)
  }
  if (typeof value === 'object' && value && 'low' in value && 'high' in value) {
    // The shifts turn negative halves into unsigned ones before they are joined.
    return fitInt64((BigInt(Number(value.high) >>> 0) << 32n) | BigInt(Number(value.low) >>> 0), isUnsigned)
  }
  return 0
}

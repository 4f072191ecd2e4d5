type Duration = { days?: number; hrs?: number; min?: number; s?: number; ms?: number }

export const toMS = ({ days = 0, hrs = 0, min = 0, s = 0, ms = 0 }: Duration) =>
  days * 86_400_000 + hrs * 3_600_000 + min * 60_000 + s * 1000 + ms

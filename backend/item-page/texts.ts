import { api } from '../../src/schema/api.ts'

const { Range, Typography, Link } = api.AttributedString

export const plain = (string: string) => new api.AttributedString({ string })

const rangeOf = (string: string, part: string) => new Range({ location: string.indexOf(part), length: part.length })

export const stressed = (string: string, part: string, typography: api.DesignSystem.Typography) =>
  new api.AttributedString({ string, typographies: [new Typography({ range: rangeOf(string, part), typography })] })

export const linked = (string: string, part: string, url: string) =>
  new api.AttributedString({ string, links: [new Link({ range: rangeOf(string, part), url })] })

import { api } from '../../src/schema/api.ts'

const { Range, Typography, Link } = api.AttributedString

export const plain = (string: string) => new api.AttributedString({ string })

const rangeOf = (string: string, part: string) => new Range({ location: string.indexOf(part), length: part.length })

export const stressed = (string: string, part: string, typography: api.DesignSystem.Typography) =>
  new api.AttributedString({ string, typographies: [new Typography({ range: rangeOf(string, part), typography })] })

export const linked = (string: string, part: string, url: string) =>
  new api.AttributedString({ string, links: [new Link({ range: rangeOf(string, part), url })] })

type NameIn<Enum, Prefix extends string> = {
  [Key in keyof Enum]: Key extends `${Prefix}_${infer Name}` ? Name : never
}[keyof Enum]

/** The whole text in one typography and color. */
export function styled(
  string: string,
  typography: NameIn<typeof api.DesignSystem.Typography, 'Typography'>,
  color: NameIn<typeof api.DesignSystem.Color, 'Color'> = 'DARK_GRAY',
) {
  const range = rangeOf(string, string)
  return new api.AttributedString({
    string,
    typographies: [new Typography({ range, typography: api.DesignSystem.Typography[`Typography_${typography}`] })],
    foregroundColors: [
      new api.AttributedString.ForegroundColor({ range, color: api.DesignSystem.Color[`Color_${color}`] }),
    ],
  })
}

/** "1 order", "3 orders". */
export const counted = (count: number, one: string, many = `${one}s`) =>
  `${count.toLocaleString('en-US')} ${count === 1 ? one : many}`

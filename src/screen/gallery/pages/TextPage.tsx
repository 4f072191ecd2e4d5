/*
 * Shows the text styles, links, error text and palette of the design system on one gallery page.
 * The typography and color samples are built from the design system's own maps, so an entry added
 * there turns up here without an edit. The notice stands for text styled by the backend: it is
 * built once, when the module loads, and its styles refer to the string by position. Both kinds of
 * link report to one state, which the line under them prints.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { AttributedString, colors, ErrorText, Link, spacings, Text, type TypographyKey, typographies } from '@/design'
import { api } from '@/schema/api'
import { Specimen } from '../Specimen'

const { Color, Typography } = api.DesignSystem
const string = 'Now $84.00, was $98.00. See the offer terms or ask the seller.'
/**
 * Finds the first occurrence only, and gives location -1 when the text is absent, so a change to
 * the string must keep these phrases. For '$98.00' the result is location 16, length 6.
 */
const rangeOf = (text: string) => ({ location: string.indexOf(text), length: text.length })

/**
 * '$84.00' is named in two lists, since size and color are separate runs over the same characters.
 */
const notice = api.AttributedString.fromObject({
  string,
  typographies: [{ range: rangeOf('$84.00'), typography: Typography.Typography_H5 }],
  foregroundColors: [
    { range: rangeOf('$84.00'), color: Color.Color_PRIMARY },
    { range: rangeOf('$98.00'), color: Color.Color_MEDIUM_GRAY },
  ],
  strikethroughs: [{ range: rangeOf('$98.00') }],
  links: [{ range: rangeOf('offer terms') }, { range: rangeOf('ask the seller') }],
})

export function TextPage() {
  // Holds the last link pressed, from either text; 'none' stands until the first press.
  const [pressedLink, setPressedLink] = useState('none')
  return (
    <>
      <Specimen title="Typographies" style={styles.tight}>
        {(Object.keys(typographies) as TypographyKey[]).map((typography) => (
          <Text key={typography} typography={typography}>
            {typography} Vintage jacket, $48
          </Text>
        ))}
      </Specimen>
      <Specimen title="Links and texts styled by the backend">
        <Text typography="p3" color="mediumGray">
          By continuing, you agree to our{' '}
          <Link color="none" onPress={() => setPressedLink('terms')}>
            Terms of service
          </Link>
          .
        </Text>
        <AttributedString
          value={notice}
          typography="p2"
          onLinkPress={(index, text) => setPressedLink(`${index} ${text}`)}
        />
        <Text typography="p4" color="mediumGray">
          Pressed link: {pressedLink}
        </Text>
      </Specimen>
      <Specimen title="ErrorText">
        <ErrorText>Enter a ZIP code with five digits.</ErrorText>
      </Specimen>
      <Specimen title="Colors" layout="row">
        {Object.entries(colors).map(([name, backgroundColor]) => (
          <View key={name} style={styles.color}>
            <View style={[styles.swatch, { backgroundColor }]} />
            <Text typography="p5" color="mediumGray" allowFontScaling={false}>
              {name}
            </Text>
          </View>
        ))}
      </Specimen>
    </>
  )
}

const styles = StyleSheet.create({
  tight: { gap: spacings.micro },
  color: { width: 80, gap: spacings.micro },
  swatch: { height: 40, borderRadius: 4, borderWidth: 1, borderColor: colors.ultraLightGray },
})

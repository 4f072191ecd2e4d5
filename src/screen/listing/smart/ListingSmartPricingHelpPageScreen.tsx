import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { FormScreen } from '@/core/ui/FormScreen'
import { Text } from '@/design'
import armchairArt from '@/design/art/spot-armchair.svg'
import bellArt from '@/design/art/spot-bell.svg'
import coinsArt from '@/design/art/spot-coins.svg'
import priceDropArt from '@/design/art/spot-price-drop.svg'
import switchArt from '@/design/art/spot-switch.svg'
import tagArt from '@/design/art/spot-tag.svg'
import { ListingSmartHeadline, ListingStartIconSubText } from './SmartSettingsParts'

const SECTIONS = [
  {
    heading: 'how-it-works',
    rows: [
      ['set-your-price', tagArt],
      ['well-adjust-for-you', priceDropArt],
      ['notify-your-likers', bellArt],
    ],
  },
  {
    heading: 'the-benefits',
    rows: [
      ['hassle-free', armchairArt],
      ['more-sales', coinsArt],
      ['turn-off-anytime', switchArt],
    ],
  },
] as const

export function ListingSmartPricingHelpPageScreen() {
  const { t } = useTranslation()
  const intro = `${t('listing:smart-pricing.set-it-forget-it')}\n\n${t('listing:smart-pricing.increase-sales-adjust-price')}`
  return (
    <FormScreen>
      <ListingSmartHeadline title={t('listing:smart-pricing.title')} subtext={intro} />
      {SECTIONS.map(({ heading, rows }) => (
        <Fragment key={heading}>
          <Text typography="h3" accessibilityRole="header">
            {t(`listing:smart-pricing.${heading}`)}
          </Text>
          {rows.map(([key, art]) => (
            <ListingStartIconSubText
              key={key}
              art={art}
              title={t(`listing:smart-pricing.${key}`)}
              subtext={t(`listing:smart-pricing.${key}-subtext`)}
            />
          ))}
        </Fragment>
      ))}
    </FormScreen>
  )
}

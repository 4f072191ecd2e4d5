import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { personalAttributeGender } from '@/core/api/endpoints/personalAttribute'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useSignInContext } from '../signInContext'

const CHOICES = ['FEMALE', 'MALE', 'OTHER'] as const

export function GenderSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { complete } = useSignInContext()
  const { isBusy, run } = useBusyAction()

  const choose = (gender: api.Gender) =>
    run(async () => {
      const attributes = new api.PersonalAttributeGender({ gender })
      await dispatch(personalAttributeGender({ request: new api.PersonalAttributeGenderRequest({ attributes }) }))
      complete()
    })

  return (
    <FormScreen isBusy={isBusy}>
      <View style={styles.group}>
        <Text typography="h1" accessibilityRole="header">
          {t('sign-in:gender.title')}
        </Text>
        <Text typography="p2">{t('sign-in:gender.description')}</Text>
      </View>
      <View style={styles.group}>
        {CHOICES.map((choice) => (
          <TextButton
            key={choice}
            kind="outlinedPrimary"
            title={t(`sign-in:gender.${choice}`)}
            onPress={() => choose(api.Gender[choice])}
          />
        ))}
        <TextButton kind="text" title={t('common:not-now')} onPress={() => complete()} />
      </View>
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  group: { gap: spacings.xxSmall },
})

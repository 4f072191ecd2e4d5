/*
 * Shows the form that creates or edits a goal, once both the running goal and the presets have
 * loaded. The running goal comes from the stack's context and the presets from the store through a
 * loadable. GoalForm mounts only when both are there, so useGoalForm starts from real values and
 * has no loading case to handle. That hook holds the amount, the checks and the actions; the form
 * here draws them.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getGoalPresets } from '@/core/api/endpoints/goal'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import {
  colors,
  ErrorText,
  Icon,
  Illustration,
  Pressable,
  spacings,
  Text,
  TextButton,
  useIsAccessibilityFontScale,
} from '@/design'
import savingsJar from '@/design/art/savings-jar.svg'
import type { api } from '@/schema/api'
import { useGoalsContext } from './goalsContext'
import { useGoalForm } from './useGoalForm'

export function GoalsCreationScreen() {
  const { running } = useGoalsContext()
  // With an endless freshFor, presets that have loaded don't go stale with age, so reopening the
  // form needs no new request on that account.
  const preset = useLoadable({
    select: (state) => state.goal.preset,
    load: getGoalPresets,
    freshFor: Number.POSITIVE_INFINITY,
  })

  // Asks again only for what failed. If the goal failed and the presets arrived, one press reloads
  // the goal and leaves the presets alone.
  function retry() {
    if (running.status === 'failed') running.refresh()
    if (preset.status === 'failed') preset.refresh()
  }

  // The outer view gets the joint retry, so when both requests fail one press repeats both. The
  // inner view is reached only with the goal settled, and refreshes the presets by itself.
  return (
    <LoadableView loadable={{ ...running, refresh: retry }}>
      {(goal) => <LoadableView loadable={preset}>{(types) => <GoalForm goal={goal} preset={types} />}</LoadableView>}
    </LoadableView>
  )
}

/**
 * A null goal means a new one: the same form is shown without the delete button.
 */
function GoalForm({ goal, preset }: { goal: api.Goal | null; preset: api.GoalStartPreset }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const hasLargeText = useIsAccessibilityFontScale()
  const form = useGoalForm(goal, preset)
  const earned = formatCurrency(form.progress)
  // Only for display. The color of the selector looks at form.purpose itself, so the fallback text
  // appears gray like a placeholder.
  const purpose = form.purpose || t('goals:select-goal')

  const buttons = (
    <>
      <TextButton kind="filledPrimary" title={t('goals:form.save')} disabled={!form.canSave} onPress={form.save} />
      {goal && <TextButton kind="text" title={t('goals:form.delete')} onPress={form.askToDelete} />}
    </>
  )

  // Large accessibility text drops the drawing to leave room for the fields. The purpose button
  // joins its heading and value in one label, for example 'purpose, then chosen goal', because an
  // accessibility label takes the place of the text inside.
  return (
    <FormScreen isBusy={form.isBusy} footer={buttons}>
      {!hasLargeText && <Illustration source={savingsJar} style={styles.art} />}
      <Text typography="p2" color="mediumGray" style={styles.centered}>
        {form.progress > 0 ? t('goals:form.earned-so-far', { earned }) : t('goals:form.every-sale-counts')}
      </Text>
      <View style={styles.field}>
        <Text typography="h6">{t('goals:form.amount')}</Text>
        <CurrencyInput
          typography="h1"
          placeholder="0"
          value={form.amount}
          accessibilityLabel={t('goals:form.amount')}
          style={[styles.underlined, form.isTooLow && styles.wrong]}
          onChangeValue={form.setAmount}
        />
        {form.isTooLow && <ErrorText typography="p4">{t('goals:form.too-low', { earned })}</ErrorText>}
      </View>
      <View style={styles.field}>
        <Text typography="h6">{t('goals:form.purpose')}</Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${t('goals:form.purpose')} ${purpose}`}
          style={[styles.underlined, styles.selector]}
          onPress={form.choosePurpose}
        >
          <Text typography="h1" color={form.purpose ? 'darkGray' : 'mediumGray'} style={styles.fill}>
            {purpose}
          </Text>
          <Icon kind="down_24" color={colors.mediumGray} />
        </Pressable>
      </View>
      <Text typography="p3" color="mediumGray">
        {t('goals:form.note')}
      </Text>
    </FormScreen>
  )
}

/**
 * In a style list the later entry wins, so wrong must follow underlined to turn the border to the
 * error color. The art keeps its proportions: a width of 225 gives a height of 181.
 */
const styles = StyleSheet.create({
  art: { width: 225, aspectRatio: 225 / 181, alignSelf: 'center' },
  centered: { textAlign: 'center' },
  field: { gap: spacings.micro },
  underlined: { minHeight: 44, paddingVertical: spacings.micro, borderBottomWidth: 1, borderColor: colors.lightGray },
  wrong: { borderColor: colors.negative },
  selector: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  fill: { flex: 1 },
})

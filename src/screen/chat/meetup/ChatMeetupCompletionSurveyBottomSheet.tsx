import { StackActions, useNavigationState } from '@react-navigation/native'
import { isFulfilled } from '@reduxjs/toolkit'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { postMeetupSurveyResponse } from '@/core/api/endpoints/meetup'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScreenBackButton } from '@/core/ui/sheet/BottomSheetScreenBackButton'
import { TextButton, useIsAccessibilityFontScale } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import {
  meetup_survey_transaction_complete_buyer_tap,
  meetup_survey_transaction_complete_seller_tap,
} from '../chatEvents'
import {
  ChatMeetupCompletionSurveyBottomSheetMet,
  ChatMeetupCompletionSurveyBottomSheetPending,
  ChatMeetupCompletionSurveyBottomSheetRoot,
  ChatMeetupCompletionSurveyContext,
  type SurveyAnswers,
} from './SurveyQuestions'
import { useCloseSheet } from './useCloseSheet'

const Stack = createStackNavigator()

const TEXTS = 'chat:meetup.completion-prompt-bottom-sheet'
const Status = api.MeetupSurveyStatus

/** Asks whether the two have met, then whether the item was sold or whether they still plan to. */
export function ChatMeetupCompletionSurveyBottomSheet() {
  const { t } = useTranslation()
  const { key, params } = useAppRoute('ChatMeetupCompletionSurveyBottomSheet')
  const { isSeller } = params
  const [answers, setAnswers] = useState<SurveyAnswers>({})
  const { isBusy, send } = useSendMeetupSurveyResponse(params)
  const stack = useNavigationState(({ routes }) => routes.find((route) => route.key === key)?.state)
  const isOnRoot = !stack?.index
  const isTextLarge = useIsAccessibilityFontScale()
  const { met, sold, plans } = answers

  function footerOf() {
    if (isOnRoot) {
      const next = `ChatMeetupCompletionSurveyBottomSheet${met ? 'Met' : 'Pending'}` as const
      return { answer: met, title: t('common:next'), onPress: () => openRoute(next) }
    }
    if (!met) {
      const status = plans ? Status.SURVEY_STATUS_PLAN_TO_MEET : Status.SURVEY_STATUS_NO_PLAN_TO_MEET
      return { answer: plans, title: t(`${TEXTS}.pending.next-button-title`), onPress: () => send(status) }
    }
    const status = sold ? Status.SURVEY_STATUS_TRANSACTION_COMPLETE : Status.SURVEY_STATUS_TRANSACTION_NOT_COMPLETE
    const title = t(`${TEXTS}.met.${isSeller && sold ? 'seller-yes-selected-' : ''}next-button-title`)
    return { answer: sold, title, onPress: () => send(status) }
  }

  const { answer, ...footer } = footerOf()
  const goToRoot = () => navigationContainerRef.dispatch({ ...StackActions.pop(), target: stack?.key })

  return (
    <BottomSheetScreen
      title={t(`${TEXTS}.title`)}
      expanded={isTextLarge}
      leftButton={!isOnRoot && <BottomSheetScreenBackButton onPress={goToRoot} />}
      isLoading={isBusy}
      footer={<TextButton kind="filledPrimary" disabled={answer === undefined} {...footer} />}
    >
      <ChatMeetupCompletionSurveyContext value={{ isSeller, answers, setAnswers }}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen
            name="ChatMeetupCompletionSurveyBottomSheetRoot"
            component={ChatMeetupCompletionSurveyBottomSheetRoot}
          />
          <Stack.Screen
            name="ChatMeetupCompletionSurveyBottomSheetMet"
            component={ChatMeetupCompletionSurveyBottomSheetMet}
          />
          <Stack.Screen
            name="ChatMeetupCompletionSurveyBottomSheetPending"
            component={ChatMeetupCompletionSurveyBottomSheetPending}
          />
        </Stack.Navigator>
      </ChatMeetupCompletionSurveyContext>
    </BottomSheetScreen>
  )
}

function useSendMeetupSurveyResponse({
  itemId,
  buyerId,
  isSeller,
}: {
  itemId: string
  buyerId: string
  isSeller: boolean
}) {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const close = useCloseSheet()
  const { isBusy, run } = useBusyAction()

  async function post(userStatus: api.MeetupSurveyStatus) {
    const request = new api.CreateOrUpdateMeetupSurveyRequest({ itemId, buyerId, userStatus })
    if (!isFulfilled(await dispatch(postMeetupSurveyResponse({ request }), showDialogOnError()))) return
    const sale = isSeller ? meetup_survey_transaction_complete_seller_tap : meetup_survey_transaction_complete_buyer_tap
    if (userStatus === Status.SURVEY_STATUS_TRANSACTION_COMPLETE) dispatch(sale.trackThunk())
    close()
  }

  return { isBusy, send: (userStatus: api.MeetupSurveyStatus) => void run(() => post(userStatus)) }
}

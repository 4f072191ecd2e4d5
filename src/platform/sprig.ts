import { createStandIn } from './stand-in/standIn'

export const SurveyState = { READY: 'READY', NO_SURVEY: 'NO_SURVEY' } as const
export type SurveyState = (typeof SurveyState)[keyof typeof SurveyState]

const standIn = createStandIn('sprig')

export const sprig = {
  // The token is not handed on, so it doesn't show up in the records that testers see.
  configure: (_token: string) => standIn.tell('configure'),

  setVisitorAttributes: (attributes: Record<string, unknown>) => standIn.tell('setVisitorAttributes', attributes),

  /** Answers whether the event has a survey waiting. */
  trackWithProperties: (name: string, userId: string | undefined, properties: Record<string, unknown>) =>
    standIn.ask<SurveyState>('trackWithProperties', { name, userId, properties }, { succeed: () => 'NO_SURVEY' }),

  presentSurvey: () => standIn.tell('presentSurvey'),
}

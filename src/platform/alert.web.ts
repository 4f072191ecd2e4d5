/*
 * On the web an alert joins the queue, behind those already waiting.
 */
import { queueAlert } from './alertQueue'

export const presentAlert = queueAlert

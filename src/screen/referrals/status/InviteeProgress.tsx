import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { Avatar } from '@/core/user/Avatar'
import {
  colors,
  Icon,
  PlatformPressable,
  spacings,
  Text,
  useHorizontalPadding,
  useIsAccessibilityFontScale,
} from '@/design'
import type { api } from '@/schema/api'

type Milestone = api.InvitationProgress.InviteeMilestone

type Props = {
  invitationProgress: api.InvitationProgress
  isExpanded: boolean
  onPress: (invitee: api.InvitationProgress) => void
}

export function InviteeProgress({ invitationProgress, isExpanded, onPress }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { inviteeDisplayName: name, inviteePhotoUrl, inviteeMilestones: milestones } = invitationProgress
  const reached = milestones.filter(({ completed }) => completed)
  const earned = reached.reduce((sum, { creditReward }) => sum + creditReward, 0)
  const latest = reached.at(-1)

  function spokenMilestone({ description, completed, creditReward }: Milestone, index: number) {
    const status = t('invite:accessibility.milestone-status', {
      milestoneNumber: index + 1,
      milestoneDescription: description,
      milestoneStatus: t(completed ? 'invite:accessibility.completed' : 'invite:accessibility.incomplete'),
    })
    const reward = t('invite:accessibility.credit-reward', { formattedCreditAmount: formatCurrency(creditReward) })
    return `${status} ${creditReward > 0 ? reward : ''}`
  }

  const spoken = [
    t('invite:accessibility.invitee', { inviteeName: name }),
    latest && t('invite:accessibility.latest-completed-milestone', { milestoneDescription: latest.description }),
    earned > 0 && t('invite:accessibility.total-credit-earned', { formattedCreditAmount: formatCurrency(earned) }),
    isExpanded && milestones.map(spokenMilestone).join(','),
  ]

  return (
    <PlatformPressable
      accessibilityLabel={spoken.filter(Boolean).join(' ')}
      aria-expanded={isExpanded}
      style={[styles.invitee, useHorizontalPadding()]}
      onPress={() => onPress(invitationProgress)}
    >
      <View style={styles.line}>
        <Avatar size="regular" userName={name} userPhotoUrl={inviteePhotoUrl} />
        <WithAmount>
          <View style={styles.texts}>
            <Text typography="p2" numberOfLines={2}>
              {name}
            </Text>
            {latest && (
              <Text typography="h7" color="mediumGray">
                {latest.description}
              </Text>
            )}
          </View>
          {earned > 0 && <Text typography="h5" color="primary">{`+ ${formatCurrency(earned)}`}</Text>}
        </WithAmount>
        <Icon kind={isExpanded ? 'up_24' : 'down_24'} color={colors.mediumGray} />
      </View>
      {isExpanded && milestones.map((milestone) => <InviteeMilestone key={milestone.kind} milestone={milestone} />)}
    </PlatformPressable>
  )
}

function InviteeMilestone({ milestone: { completed, description, creditReward } }: { milestone: Milestone }) {
  const formatCurrency = useFormatCurrency()
  return (
    <View style={[styles.line, styles.milestone]}>
      <Icon
        kind={completed ? 'checkmark_24' : 'lock_24'}
        color={completed ? colors.primary : colors.lightGray}
        style={styles.mark}
      />
      <WithAmount>
        <Text typography="p3" color={completed ? 'darkGray' : 'mediumGray'} style={styles.texts}>
          {description}
        </Text>
        {creditReward > 0 && (
          <Text
            typography="h5"
            color={completed ? 'primary' : 'mediumGray'}
          >{`+ ${formatCurrency(creditReward)}`}</Text>
        )}
      </WithAmount>
    </View>
  )
}

/** Large text leaves no room for the amount beside it. */
function WithAmount({ children }: { children: ReactNode }) {
  return <View style={[styles.rest, !useIsAccessibilityFontScale() && styles.beside]}>{children}</View>
}

const styles = StyleSheet.create({
  invitee: { gap: spacings.xxSmall, paddingVertical: spacings.xxSmall },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  rest: { flex: 1 },
  beside: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacings.xxSmall },
  texts: { flexShrink: 1 },
  // Marks stand under the avatar, amounts under the invitee's.
  mark: { marginHorizontal: spacings.xxSmall },
  milestone: { paddingEnd: 24 + spacings.xxSmall },
})

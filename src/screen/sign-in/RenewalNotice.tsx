import type { ComponentProps } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { FormScreen } from '@/core/ui/FormScreen'
import { useDismissScreenLayout } from '@/core/ui/useDismissScreenLayout'
import { Illustration, SuccessView, ZERO_STATE_TOP_SIZE } from '@/design'

type Props = Omit<ComponentProps<typeof SuccessView>, 'top'> & { art: number }

/** A page before or after a password's renewal. Its close button leads to the first screen of the sign-in. */
export function RenewalNotice({ art, ...props }: Props) {
  const navigation = useAppNavigation()
  useDismissScreenLayout(() => navigation.popToTop())

  return (
    <FormScreen contentStyle={{ paddingHorizontal: 0 }}>
      <SuccessView top={<Illustration source={art} size={ZERO_STATE_TOP_SIZE} />} {...props} />
    </FormScreen>
  )
}

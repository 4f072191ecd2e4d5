/*
 * Holds whether a list is being edited and which rows are chosen, and keeps the header's button in
 * step with that. The header is set again whenever the mode, the button's visibility or the
 * language changes.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { animateNextLayout } from '@/design'
import type { Selection } from './selection'

/** The edit state of a list, with its "Edit" button in the screen's header. */
export function useBulkActionsEdit({ mountEditButton = true }: { mountEditButton?: boolean } = {}) {
  const { t } = useTranslation()
  const navigation = useNavigation()
  const [isEditing, setIsEditing] = useState(false)
  const [showEditing, setShowEditing] = useState(mountEditButton)
  const [selectedItemIDs, setSelectedItemIDs] = useState<Selection>(new Set())

  // A change of `mountEditButton` overrides whatever `setShowEditing` has set before.
  useEffect(() => setShowEditing(mountEditButton), [mountEditButton])

  useLayoutEffect(() => {
    // Clears the selection on entering as well as on leaving. `setIsEditing` called from outside
    // does neither that nor the animation.
    function flip() {
      animateNextLayout()
      setIsEditing(!isEditing)
      setSelectedItemIDs(new Set())
    }
    const title = t(isEditing ? 'common:cancel' : 'common:edit')
    navigation.setOptions({
      // Hiding the button doesn't end edit mode.
      headerRight: () => showEditing && <HeaderButton kind="textSubtle" title={title} onPress={flip} />,
    })
  }, [navigation, isEditing, showEditing, t])

  return { isEditing, setIsEditing, selectedItemIDs, setSelectedItemIDs, setShowEditing }
}

import { Component, type ReactNode } from 'react'
import { Logger } from '@/util/logger'

type Props = {
  children: ReactNode
  /** A new value draws the children again. A recycled list row passes its item. */
  resetKey?: unknown
  fallback?: (retry: () => void) => ReactNode
}
type State = { hasFailed: boolean; resetKey?: unknown }

/** Keeps a failure while drawing to the place where it happened, which stays empty unless there is a fallback. */
export class Boundary extends Component<Props, State> {
  state: State = { hasFailed: false, resetKey: this.props.resetKey }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  static getDerivedStateFromProps = ({ resetKey }: Props, state: State) =>
    Object.is(resetKey, state.resetKey) ? null : { hasFailed: false, resetKey }

  componentDidCatch(error: unknown) {
    Logger.error(error)
  }

  retry = () => this.setState({ hasFailed: false })

  render() {
    return this.state.hasFailed ? this.props.fallback?.(this.retry) : this.props.children
  }
}

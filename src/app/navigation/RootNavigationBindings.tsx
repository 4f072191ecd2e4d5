import { GlobalExceptionBindings } from './GlobalExceptionBindings'

export const RootNavigationBindings = () => <GlobalExceptionBindings />

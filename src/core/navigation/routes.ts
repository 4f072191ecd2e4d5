export type TabName = 'HomeTab' | 'LikesTab' | 'SellTab' | 'InboxTab' | 'ProfileTab'

/** The parameters of a route that holds a navigator: which of its screens to show. */
export type NestedScreen<Name extends string = string> = { screen: Name; params?: object; initial?: boolean }

/** Every route with its parameters. Each feature adds its own from its `routes.ts`. */
export interface Routes extends Record<TabName, NestedScreen | undefined> {
  Tab: NestedScreen<TabName> | undefined
}

export type RouteName = keyof Routes
export type RouteParams = { [Name in RouteName]: Routes[Name] }
export type AppRoute<Name extends RouteName = RouteName> = Name extends RouteName
  ? { key: string; name: Name; params: Routes[Name] }
  : never

export type ParamsArgument<Name extends RouteName> = undefined extends Routes[Name]
  ? [params?: Routes[Name]]
  : [params: Routes[Name]]
export type OpenRoute = <Name extends RouteName>(name: Name, ...params: ParamsArgument<Name>) => void

export const isRouteOf = <Name extends RouteName>(name: Name, route: { name: string }): route is AppRoute<Name> =>
  route.name === name

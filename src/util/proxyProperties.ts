/**
 * Builds a proxy that answers chosen reads and writes with given functions and passes the rest to
 * its target. Functions read from the target can be bound to the proxy or to the target.
 */
type Options<T> = {
  getters?: { [name: string | symbol]: (target: T, name: string | symbol) => unknown }
  setters?: { [name: string | symbol]: (target: T, name: string | symbol, value: unknown) => boolean }
  bindThis?: 'proxy' | 'target' | false
}

/** Wraps the target so that reads and writes of the named properties go through the given functions. */
export function proxyProperties<T extends object | null | undefined>(
  target: T,
  { getters = {}, setters = {}, bindThis = false }: Options<NonNullable<T>>,
): T {
  if (!target) return target
  // With no getters, functions come back unbound, whatever `bindThis` says.
  const bindsFunctions = bindThis && Object.keys(getters).length > 0
  return new Proxy(target, {
    get(_, name, proxy) {
      // Looks at own properties only, so reading `toString` does not find the one that `getters`
      // inherits.
      if (Object.hasOwn(getters, name)) return getters[name]?.(target, name)
      // Without a receiver the target's accessors run on the target itself; the `size` of a `Map`
      // would throw on a proxy.
      const value: unknown = Reflect.get(target, name)
      return bindsFunctions && typeof value === 'function' ? value.bind(bindThis === 'proxy' ? proxy : target) : value
    },
    set(_, name, value) {
      const setter = Object.hasOwn(setters, name) ? setters[name] : undefined
      return setter ? setter(target, name, value) : Reflect.set(target, name, value)
    },
  })
}

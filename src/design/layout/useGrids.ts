/*
 * Hands the current grids to components and builds style sheets that depend on them. A factory
 * takes a grid and returns styles; `useStyleSheetWithGrids` reads the grid from context, runs the
 * factory and keeps the sheet for as long as the grid stays the same object.
 */
import { createContext, use } from 'react'
import { Dimensions, type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { FullBleedGrids, Grids } from './grids'

const { width, height, fontScale, scale } = Dimensions.get('window')

/**
 * The defaults are measured once, when the module loads. A later rotation reaches readers only
 * through a provider's value.
 */
export const GridsContext = createContext(new Grids(width, fontScale, scale))
export const FullBleedGridsContext = createContext(new FullBleedGrids(width, height))

export const useGrids = () => use(GridsContext)
export const useFullBleedGrids = () => use(FullBleedGridsContext)

type Styles = Record<string, ViewStyle | TextStyle | ImageStyle>
type Factory<G, S> = (grids: G) => S

export const createStyleSheetWithGridsFactory = <const S extends Styles, G extends Grids | FullBleedGrids = Grids>(
  factory: Factory<G, S>,
) => factory

// Shared by all users of a factory: a thousand tiles build one sheet.
const sheets = new WeakMap<object, { grids: object; sheet: Styles }>()

export function useStyleSheetWithGrids<S extends Styles>(factory: Factory<Grids, S>, isFullBleed?: false): S
export function useStyleSheetWithGrids<S extends Styles>(factory: Factory<FullBleedGrids, S>, isFullBleed: true): S
export function useStyleSheetWithGrids(factory: Factory<never, Styles>, isFullBleed = false) {
  const grids = isFullBleed ? use(FullBleedGridsContext) : use(GridsContext)
  const known = sheets.get(factory)
  // Compares by identity, and keeps one sheet per factory. Define factories outside components:
  // one created during render is a new key each time and never finds its sheet.
  if (known?.grids === grids) return known.sheet
  // The overloads pair each kind of factory with its grid.
  const sheet: Styles = StyleSheet.create(factory(grids as never))
  sheets.set(factory, { grids, sheet })
  return sheet
}

import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('rokt')

/** Other companies' offers, shown after a purchase. */
export const Rokt = {
  execute(viewName: string, attributes: Record<string, string>, _placeholders: object, onLoad: () => void) {
    standIn.tell('execute', { viewName, attributes })
    onLoad()
  },
}

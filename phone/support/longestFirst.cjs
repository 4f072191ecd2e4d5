const { default: Sequencer } = require('@jest/test-sequencer')

const isSweep = ({ path }) => path.endsWith('sweep.phone.ts')

/** Before a first run has left its times, Jest would start the longest test last. */
module.exports = class LongestFirst extends Sequencer {
  sort = (tests) => super.sort(tests).sort((a, b) => isSweep(b) - isSweep(a))
}

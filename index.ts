import { configure } from '@/app/configure'
import { launch } from '@/app/launch'

configure()
launch()

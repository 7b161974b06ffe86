import { Locale } from 'vant/es/locale'
import english from 'vant/es/locale/lang/en-US'
import { isEnglish } from '../locales'

// The kit speaks Chinese by itself.
if (isEnglish.value) Locale.use('en-US', english)

import { Locale } from 'vant/es/locale'
import english from 'vant/es/locale/lang/en-US'
import { isEnglish } from '../locales'

// Vant's default language is Chinese.
if (isEnglish.value) Locale.use('en-US', english)

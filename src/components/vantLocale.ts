import { Locale } from 'vant/es/locale'
import english from 'vant/es/locale/lang/en-US'
import { lang } from '../core/env'

// The kit speaks Chinese by itself.
if (lang === 'en') Locale.use('en-US', english)

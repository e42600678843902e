// First, whatever a page imports when: some of its rules have the same names and must give way.
import '@/compat/base.css'
import { appendFamily } from './append-rules'
import { readAtomicClass } from './atomic-grammar'

// No bundle lists these classes: servers name them too, and a first screen needs few of them.
appendFamily(readAtomicClass)

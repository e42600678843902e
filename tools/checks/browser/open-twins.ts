// The checks that are imported after this open the twins of their pages.
import { twin } from './preview'

twin.suffix = '-previous'

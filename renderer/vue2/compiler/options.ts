/** For the templates of files and for those that a page compiles itself. */
export const TEMPLATE_OPTIONS = {
  // Parts that never change are rendered once, and would keep what their first parent handed them.
  optimize: false,
  // A native view has attributes only.
  mustUseProp: () => false,
  whitespace: 'condense',
} as const

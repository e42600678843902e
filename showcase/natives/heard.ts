import { ref } from 'vue'

/** What the views of the sample on show have reported, oldest first. */
export const heard = ref<string[]>([])

export const hear = (text: string) => void heard.value.push(text)

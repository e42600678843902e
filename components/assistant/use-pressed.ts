import { computed, ref } from 'vue'

/** Dims an element under a finger; its gradient would cover a pressed background. */
export function usePressed() {
  const isPressed = ref(false)
  const release = () => (isPressed.value = false)
  return {
    pressedStyle: computed(() => ({ opacity: isPressed.value ? 0.8 : 1 })),
    touches: {
      touchstart: () => (isPressed.value = true),
      touchend: release,
      touchcancel: release,
    },
  }
}

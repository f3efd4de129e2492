import '@/platform/state/configure'

import { afterAll } from 'vitest'
import { closePhones } from './Phone.ts'

afterAll(closePhones)

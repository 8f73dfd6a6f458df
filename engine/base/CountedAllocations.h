#pragma once
#include <cstdint>
#include <cstdlib>
#include <new>

// For benchmarks: counts what their program allocates. Only one file of a program can include it.
static int64_t g_allocations = 0;

void* operator new(size_t size) {
    ++g_allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

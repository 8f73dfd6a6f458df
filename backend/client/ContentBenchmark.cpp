#include "backend/client/ContentCheck.h"
#include "engine/scene/ContentSource.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// All documents, from their files to the last name that they mention.
void LoadAndCheckContent(benchmark::State& state) {
    for (auto _ : state) {
        World world;
        UseContent(OpenContent());
        if (!ContentCheck().FindFaults().empty()) state.SkipWithError("the content has faults");
    }
}
BENCHMARK(LoadAndCheckContent)->Unit(benchmark::kMillisecond);

void LoadContent(benchmark::State& state) {
    for (auto _ : state) {
        World world;
        UseContent(OpenContent());
        benchmark::DoNotOptimize(ContentDocuments().All().size());
    }
}
BENCHMARK(LoadContent)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane

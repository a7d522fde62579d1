// What a save costs with the data of a finished game: all items, the whole map, 1,000 flags, and twelve saved objects
// in every level. "CPU" is the frame's work; "Time" adds the wait for the disk. Set DATA to a scratch folder.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/base/Log.h"
#include "engine/content/Scenes.h"
#include "engine/scene/Frame.h"
#include "levels/LevelManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"

static void SaveFinishedGame(benchmark::State& state) {
  for (auto _ : state) Core::Persistence->SaveGame(true);
}
BENCHMARK(SaveFinishedGame)->Unit(benchmark::kMillisecond)->Iterations(100);

int main(int count, char** arguments) {
  if (!std::getenv("DATA")) return std::puts("Set DATA to a scratch folder: this overwrites slot 0 there."), 1;
  engine::ListenToLog([](const engine::LogMessage&) {});
  engine::Scenes::Load("D01Z01S01_LOGIC");
  for (int frame = 0; frame < 120; ++frame) engine::Frame::Run();
  for (int flag = 0; flag < 1000; ++flag) Core::Events->SetFlag(Formatted("D01Z01S01_SOME_DEED_%04d", flag), true);
  Core::NewMapManager->RevealAllMap();
  const int levels = int(Core::LevelManager->DEBUG_GetAllLevelsName().size());
  Core::Persistence->DEBUG_SaveAllData(0, 0, 12 * 53 / levels);  // as many records as 53 levels have
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}

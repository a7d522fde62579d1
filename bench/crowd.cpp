// What a frame costs with so many awake nuns around the player. It should grow in proportion to their number.
#include <benchmark/benchmark.h>

#include "core/LogicManager.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/Scenes.h"
#include "engine/scene/Frame.h"
#include "player/Zerizazu.h"

static void RunFrames(int count) {
  for (int frame = 0; frame < count; ++frame) engine::Frame::Run();
}

static void Crowd(benchmark::State& state) {
  if (!Core::ready) {
    engine::Scenes::Load("D01Z01S01_LOGIC");
    while (!Core::ready || !Core::Logic->Zerizazu) RunFrames(1);
    RunFrames(300);
  }
  Zerizazu& player = *Core::Logic->Zerizazu;
  player.Status.Invulnerable = true;
  engine::Object& crowd = engine::Object::Create("crowd");
  const int count = int(state.range(0));
  for (int i = 0; i < count; ++i) {
    const float distance = 2 + 6.5f * float(i) / float(count);
    engine::Copy(*engine::Assets::Template("Enemies/Nun"),
                 player.Position() + glm::vec3(i % 2 ? distance : -distance, 0.2f, 0), 0, &crowd);
  }
  RunFrames(60);
  for (auto _ : state) engine::Frame::Run();
  crowd.Destroy();
  RunFrames(2);
}
BENCHMARK(Crowd)->Arg(0)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Iterations(900)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();

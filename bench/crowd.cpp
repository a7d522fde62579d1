// What a frame costs with so many awake nuns around the player. It should grow in proportion to their number.
#include <cstdio>

#include "Played.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/Scenes.h"
#include "player/Zerizazu.h"

int main() {
  const ScratchData data;
  engine::Scenes::Load("D01Z01S01_LOGIC");
  while (!Arrived()) RunFrames(1);
  RunFrames(300);
  Zerizazu& player = *Core::Logic->Zerizazu;
  player.Status.Invulnerable = true;
  for (const int count : {0, 25, 50, 100, 200}) {
    engine::Object& crowd = engine::Object::Create("crowd");
    for (int i = 0; i < count; ++i) {
      const float distance = 2 + 6.5f * float(i) / float(count);
      engine::Copy(*engine::Assets::Template("Enemies/Nun"),
                   player.Position() + glm::vec3(i % 2 ? distance : -distance, 0.2f, 0), 0, &crowd);
    }
    RunFrames(60);
    FrameCosts costs;
    MeasureFrames(900, costs);
    std::printf("%3d nuns: ", count);
    costs.Print();
    crowd.Destroy();
    RunFrames(2);
  }
}

// What a frame costs with so many awake enemies around the player. It should grow in proportion to their number.
//
//   build/release/bench-crowd                 nuns
//   build/release/bench-crowd Flagellant 100  another kind, and only that many
#include <cstdio>

#include "Played.h"
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/Scenes.h"
#include "player/Zerizazu.h"

int main(int given, char** arguments) {
  const std::string kind = given > 1 ? arguments[1] : "Nun";
  const std::vector<int> counts = given > 2 ? std::vector{std::atoi(arguments[2])} : std::vector{0, 25, 50, 100, 200};
  const ScratchData data;
  engine::Scenes::Load("D01Z01S01_LOGIC");
  while (!Arrived()) RunFrames(1);
  RunFrames(300);
  Zerizazu& player = *Core::Logic->Zerizazu;
  player.Status.Invulnerable = true;
  // A level's AudioLoader only knows the sounds of its own enemies.
  engine::Object::Create("sounds").Add<AudioLoader>()->AudioCatalogs = Core::Audio->EnemiesAudioCatalogs;
  for (const int count : counts) {
    engine::Object& crowd = engine::Object::Create("crowd");
    for (int i = 0; i < count; ++i) {
      const float distance = 2 + 6.5f * float(i) / float(count);
      engine::Copy(*engine::Assets::Template("Enemies/" + kind),
                   player.Position() + glm::vec3(i % 2 ? distance : -distance, 0.2f, 0), 0, &crowd);
    }
    RunFrames(60);
    FrameCosts costs;
    MeasureFrames(900, costs);
    std::printf("%3d x %s: ", count, kind.c_str());
    costs.Print();
    crowd.Destroy();
    RunFrames(2);
  }
}

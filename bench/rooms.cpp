// Visits every room, and tells what it costs: the logic of a frame in its heaviest second, how many frames in a row
// allocated memory, and the memory that the game holds after each round.
//
//   build/release/bench-rooms        one round
//   build/release/bench-rooms 4      four rounds with sound, for the memory: more than 200 changes of level
#include <malloc.h>
#include <sys/resource.h>

#include <algorithm>
#include <cstdio>

#include "Played.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Scenes.h"
#include "engine/picture/Window.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"

namespace {
// Also beside each enemy, where most are awake.
FrameCosts CostsOf(const std::string& level) {
  std::vector<glm::vec3> places = {Core::Logic->Zerizazu->Position()};
  for (const Enemy* enemy : engine::Scene::FindAll<Enemy>()) places.push_back(enemy->Position());
  FrameCosts costs;
  for (const glm::vec3& place : places) {
    if (Core::LevelManager->GetCurrentLevelName() != level || !Core::Logic->Zerizazu) break;  // a script led elsewhere
    Core::Logic->Zerizazu->Status.Invulnerable = true;
    Core::Logic->Zerizazu->Teleport(place);
    RunFrames(30);
    MeasureFrames(120, costs);
  }
  return costs;
}

void TellMemory(int changes) {
  const auto heap = mallinfo2();
  rusage most;
  getrusage(RUSAGE_SELF, &most);
  std::printf("%4d changes of level: %.1f MB on the heap, at most %.1f MB in all\n", changes,
              double(heap.uordblks + heap.hblkhd) / 1e6, double(most.ru_maxrss) / 1e3);
}
}  // namespace

int main(int count, char** arguments) {
  const ScratchData data;
  const int rounds = count > 1 ? std::atoi(arguments[1]) : 1;
  const bool sounds = rounds > 1;  // decoded music is the largest thing in memory, and its mixing would count as logic
  if (sounds) engine::Sounds::Record([](std::span<const float>) {});
  engine::Window::OpenOffscreen();
  engine::Scenes::Load("D07Z01S05_LOGIC");
  while (!Arrived()) RunFrames(1);
  Core::TutorialManager->TutorialsEnabled = false;

  std::vector<std::pair<std::string, FrameCosts>> rooms;
  int changes = 0;
  for (int round = 0; round < rounds; ++round) {
    for (const std::string& level : Core::LevelManager->DEBUG_GetAllLevelsName()) {
      if (!level.starts_with('D')) continue;
      Enter(level, [] { RunFrames(1); });
      ++changes;
      RunFrames(sounds ? 200 : 5);  // which load all that is drawn, and let the last zone's music fade out
      engine::Window::SetDrawing(false);
      if (round == 0) rooms.emplace_back(level, CostsOf(level));
      engine::Window::SetDrawing(true);
    }
    TellMemory(changes);
  }
  if (sounds) rooms.clear();
  std::ranges::sort(rooms, std::greater(), [](const auto& room) { return room.second.HeaviestSecond(); });
  for (const auto& [name, costs] : rooms) {
    std::printf("%s: ", name.c_str());
    costs.Print();
  }
  engine::Window::Close();
}

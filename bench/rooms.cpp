// Visits every room, and tells what it costs: the logic of a frame in its heaviest second, and the memory that the game
// holds after each round.
//
//   build/release/bench-rooms        one round
//   build/release/bench-rooms 4      four rounds: more than 200 changes of level
#include <malloc.h>
#include <sys/resource.h>

#include <algorithm>
#include <cstdio>

#include "Played.h"
#include "enemies/framework/Enemy.h"
#include "engine/base/LogEvent.h"
#include "engine/content/Scenes.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"

namespace {
constexpr int kSecond = 60;  // frames

struct Room {
  std::string name;
  double milliseconds;  // a frame, in its heaviest second
};

void RunFrames(int count) {
  while (count--) engine::Frame::Run();
}

double HeaviestSecond(int seconds) {
  double heaviest = 0;
  while (seconds--) {
    const double before = Worked();
    RunFrames(kSecond);
    heaviest = std::max(heaviest, (Worked() - before) / kSecond);
  }
  return heaviest;
}

// Also beside each enemy, where most are awake.
double CostOf(const std::string& level) {
  std::vector<glm::vec3> places = {Core::Logic->Zerizazu->Position()};
  for (const Enemy* enemy : engine::Scene::FindAll<Enemy>()) places.push_back(enemy->Position());
  double heaviest = 0;
  for (const glm::vec3& place : places) {
    if (Core::LevelManager->GetCurrentLevelName() != level || !Core::Logic->Zerizazu) break;  // a script led elsewhere
    Core::Logic->Zerizazu->Status.Invulnerable = true;
    Core::Logic->Zerizazu->Teleport(place);
    RunFrames(kSecond / 2);
    heaviest = std::max(heaviest, HeaviestSecond(2));
  }
  return heaviest;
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
  engine::ListenToLog([](const engine::LogMessage&) {});
  engine::Window::OpenUnseen();
  engine::Scenes::Load("D07Z01S05_LOGIC");
  while (!Arrived()) RunFrames(1);
  Core::TutorialManager->TutorialsEnabled = false;

  std::vector<Room> rooms;
  int changes = 0;
  for (int round = 0; round < rounds; ++round) {
    for (const std::string& level : Core::LevelManager->DEBUG_GetAllLevelsName()) {
      if (!level.starts_with('D')) continue;
      Enter(level, [] { RunFrames(1); });
      ++changes;
      RunFrames(5);  // which load all that is drawn
      engine::Window::SetDrawing(false);
      if (round == 0) rooms.push_back({level, CostOf(level)});
      engine::Window::SetDrawing(true);
    }
    TellMemory(changes);
  }
  std::ranges::sort(rooms, std::greater(), &Room::milliseconds);
  for (const Room& room : rooms) std::printf("%s %.3f ms\n", room.name.c_str(), room.milliseconds);
  engine::Window::Close();
}

// What a frame of the first level costs with shots in the air. Build the release, then: build/release/bench-shots
#include <cstdio>

#include "Played.h"
#include "core/PoolManager.h"
#include "engine/content/Assets.h"
#include "engine/content/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "player/Zerizazu.h"
#include "projectiles/CurvedProjectile.h"
#include "projectiles/SplineFollowingProjectile.h"

static engine::Spline& PathFrom(const glm::vec3& at) {
  engine::Object& path = engine::Object::Create("path");
  path.SetPosition(at);
  auto& spline = *path.Add<engine::Spline>();
  spline.points = {{0, 0, 0}, {10, 2, 0}, {20, -2, 0}, {30, 0, 0}};
  return spline;
}

static engine::Object& FloorBelow(const glm::vec3& at) {
  engine::Object& floor = engine::Object::Create("floor");
  floor.SetLayer(engine::Layers::Find("Floor"));
  floor.SetPosition(at + glm::vec3(0, -1, 0));
  floor.Add<engine::BoxCollider>()->SetSize({400, 0.5f});
  return floor;
}

// They fly high above the level, two units apart, where nothing ends them. What bounces or crawls gets a floor for each
// row.
static void Shoot(const char* name, int count) {
  // Compared as strings, since two char pointers would compare their addresses.
  const bool needsFloor = name == std::string("Coal") || name == std::string("Blaze");
  // A floor hangs 1 below its row. With rows 4 apart that leaves 3 units between it and the shots
  // of the row beneath.
  const int rowHeight = needsFloor ? 4 : 2;
  std::vector<engine::Object*> floors;
  const engine::Ref<engine::Object> prefab = engine::Assets::Template(std::string("Projectiles/") + name);
  PreparePool(prefab, count);
  std::vector<engine::Object*> shots;
  for (int i = 0; i < count; ++i) {
    // Rows of 25: shot 30 starts 10 units to the right and 62 up, or 64 up if there are floors.
    // 500 shots fill 20 rows.
    const glm::vec3 at = Core::Logic->Zerizazu->Position() + glm::vec3(i % 25 * 2, 60 + i / 25 * rowHeight, 0);
    // The first shot of a row brings the floor for all of it, before any of them is taken from the
    // pool.
    if (needsFloor && i % 25 == 0) floors.push_back(&FloorBelow(at));
    engine::Object& shot = *shots.emplace_back(TakeFromPool(prefab, at));
    // The templates differ in which projectile component they carry, so each is asked for. A shot
    // with none of the three flies as the pool hands it out.
    if (auto* straight = shot.Get<StraightProjectile>()) straight->Init({1, 0, 0}, 6);
    if (auto* wisp = shot.Get<SplineFollowingProjectile>()) wisp->Init(at, PathFrom(at), 5, engine::Curve::Linear());
    if (auto* curved = shot.Get<CurvedProjectile>()) curved->Init(at, at + glm::vec3(30, 0, 0), 6);
  }
  RunFrames(90);
  FrameCosts costs;
  MeasureFrames(120, costs);
  // Counts the shots that are still active after these 210 frames, which may be fewer than were
  // fired.
  std::printf("%3d %s: ", int(std::ranges::count_if(shots, &engine::Object::Active)), name);
  costs.Print();
  // Shots belong to the pool and are only switched off, for the pool to use again. The floors were
  // made here and are destroyed.
  for (engine::Object* shot : shots) shot->SetActive(false);
  for (engine::Object* floor : floors) floor->Destroy();
}

int main() {
  const ScratchData data;
  engine::Scenes::Load("D01Z01S01_LOGIC");
  RunFrames(1500);
  // Without any shots, this tells what the level costs by itself, to compare the others with.
  Shoot("Ember", 0);
  for (const char* name : {"Ember", "Nail", "Jar", "Moth", "Skull", "Coal", "Blaze", "Dagger", "Sickle", "Wisp"})
    Shoot(name, 500);
}

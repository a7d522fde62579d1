#include "trials/playthrough/Traveller.h"

#include <cstdio>
#include <sstream>

#include "core/Core.h"
#include "core/LogicManager.h"
#include "player/Zerizazu.h"

static Zerizazu& Pilgrim() { return *Core::Logic->Zerizazu; }

static glm::vec2 PlaceIn(const Fighter& fighter) { return glm::vec2(Pilgrim().Position()) - fighter.origin; }

void Traveller::OnFrame() {
  constexpr float kNear = 3.5f;
  if (_onFoot && !_fighting && ++_frame % 6 == 0 && Fighter::HasControl()) ClearWay(kNear);
}

// Fights whoever is near, and returns to where he stood.
void Traveller::ClearWay(float distance) {
  constexpr int kLongest = 15 * 60;  // frames
  constexpr float kChase = 6, kFloor = 1.5f;
  if (_fighting || !Pilgrim().Status.IsGrounded) return;
  const glm::vec2 place = Pilgrim().Position();
  const auto isNear = [&](const Enemy& enemy, float reach) {
    const glm::vec2 away = glm::vec2(enemy.GetPosition()) - place;
    return enemy.Host().Active() && !enemy.Status.Dead && std::abs(away.x) < reach && std::abs(away.y) < kFloor;
  };
  _fighting = true;
  bool fought = false;
  for (Enemy* found : engine::Scene::FindAll<Enemy>()) {
    const engine::Ref<Enemy> enemy = found;
    if (enemy->Host().GetAbove<BossArena>() || _spared.contains(enemy->SpawningId)) continue;
    int frame = 0;
    for (; frame < kLongest && enemy && isNear(*enemy, distance + 2 * (frame > 0)) &&
           std::abs(Pilgrim().Position().x - place.x) < kChase;
         ++frame)
      _fighter.Fight(*enemy);
    if (frame == 0) continue;
    fought = true;
    std::printf("   %s %d s %s\n", enemy ? enemy->EntityName.c_str() : "?", frame / 60, enemy && !enemy->Status.Dead ? "LIVES" : "");
    if (frame == kLongest) _spared.insert(enemy->SpawningId);
  }
  if (fought) {
    _fighter.Wait();
    _fighter.Do("walk " + std::to_string(place.x - _fighter.origin.x));
  }
  _fighting = false;
}

void Traveller::WalkNear(float x, float distance) {
  const float away = x - PlaceIn(_fighter).x;
  if (std::abs(away) < distance + 1) return;
  _onFoot = true;
  _fighter.Do("walk " + std::to_string(x - std::copysign(distance, away)));
  _onFoot = false;
}

void Traveller::Take(const std::string& step) {
  constexpr float kRunUp = 2.5f, kOutlook = 8;
  std::istringstream words(step);
  std::string verb;
  float x = 0, further = 0;
  words >> verb >> x;
  const bool runsUp = verb == "jump" && words >> further;
  if (runsUp || verb == "ledge" || verb == "climb" || verb == "descend") WalkNear(x, kRunUp);
  ClearWay(kOutlook);
  _onFoot = verb == "walk" || verb == "door";
  _fighter.Do(step);
  _onFoot = false;
}

void Traveller::Travel(const Steps& route) {
  constexpr int kPatience = 12;  // failures in a room
  constexpr float kSameFloor = 0.6f;
  std::vector<glm::vec2> starts(route.size());
  size_t step = 0, limit = route.size();
  for (int failures = 0; step < route.size();) {
    try {
      starts[step] = PlaceIn(_fighter);
      Take(route[step]);
      ++step;
    } catch (const std::runtime_error& failure) {
      _onFoot = _fighting = false;
      _fighter.Wait();
      std::printf("   %zu \"%s\": %s\n", step, route[step].c_str(), failure.what());
      if (++failures == kPatience) throw;
      const float height = PlaceIn(_fighter).y;
      limit = std::min(limit, step + 1);
      while (limit > 0 && std::abs(starts[limit - 1].y - height) > kSameFloor) --limit;
      if (limit == 0) throw;
      step = --limit;
      std::printf("   goes back to step %zu, at %f\n", step, starts[step].x);
      _fighter.RunUntil([] { return Pilgrim().Status.IsGrounded && Fighter::HasControl(); }, 5);
      WalkNear(starts[step].x, 0);
    }
  }
}

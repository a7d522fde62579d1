#include "trials/playthrough/Traveller.h"

#include <sstream>

#include "core/Core.h"
#include "core/LogicManager.h"
#include "enemies/kinds/goldencorpse/GoldenCorpse.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"

constexpr float kStep = 0.6f;  // a difference in height that makes no other floor

static Zerizazu& Pilgrim() { return *Core::Logic->Zerizazu; }
static glm::vec2 PlaceIn(const Fighter& fighter) { return glm::vec2(Pilgrim().Position()) - fighter.origin; }

// ---- fighting on the way

// Whoever has followed him into a doorway is left there: a fight would carry him through the door.
bool Traveller::IsInDoorway(const Enemy& enemy) const {
  constexpr float kDoorway = 3;
  return std::ranges::any_of(
      _doors, [&](glm::vec2 door) { return glm::distance(glm::vec2(enemy.GetPosition()), door) < kDoorway; });
}

static bool Sleeps(const Enemy& enemy) {
  const auto* corpse = enemy.Get<GoldenCorpseBehaviour>();
  return corpse && (!corpse->isAwake || corpse->isNapping);
}

bool Traveller::IsNear(const Enemy& enemy, glm::vec2 place, float distance) const {
  constexpr float kSameFloor = 1.5f;
  if (Sleeps(enemy)) return false;
  const glm::vec2 away = glm::abs(glm::vec2(enemy.GetPosition()) - place);
  return enemy.Host().Active() && !enemy.Status.Dead && away.x < distance && away.y < kSameFloor && !IsInDoorway(enemy);
}

Enemy* Traveller::EnemyNear(glm::vec2 place, float distance) const {
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
    if (IsNear(*enemy, place, distance) && !_spared.contains(enemy->SpawningId) && !enemy->Host().GetAbove<BossArena>())
      return enemy;
  return nullptr;
}

void Traveller::Fight(const engine::Ref<Enemy>& enemy, glm::vec2 place, float distance) {
  constexpr int kPatience = 12 * 60;  // frames without a stroke that hurts
  constexpr float kChase = 6;
  const int id = enemy->SpawningId;
  const auto leaves = [&] {
    return !enemy || !IsNear(*enemy, place, distance) || std::abs(Pilgrim().Position().x - place.x) > kChase;
  };
  float life = enemy->CurrentLife();
  for (int since = _fighter.Frames(); !leaves();) {
    if (_fighter.Frames() - since > kPatience) {
      std::printf("He can't hurt %s at %.0f.\n", enemy->EntityName.c_str(), enemy->GetPosition().x - _fighter.origin.x);
      return void(_spared.insert(id));
    }
    onEnemy ? onEnemy(*enemy, leaves) : _fighter.Fight(*enemy);
    if (enemy && std::exchange(life, enemy->CurrentLife()) > enemy->CurrentLife()) since = _fighter.Frames();
  }
}

// Returns to where he stood after each fight.
void Traveller::ClearWay(float distance) {
  constexpr int kFights = 12;
  constexpr float kChase = 2;
  if (_fighting || !Pilgrim().Status.IsGrounded) return;
  const glm::vec2 place = Pilgrim().Position();
  _fighting = true;
  const bool moved = std::exchange(_moves, false);
  for (int fight = 0; fight < kFights; ++fight) {
    const engine::Ref<Enemy> enemy = EnemyNear(place, distance);
    if (!enemy) break;
    Fight(enemy, place, distance + kChase);
    _fighter.Wait();
    if (std::abs(Pilgrim().Position().y - place.y) > kStep) throw std::runtime_error("a fight has led him elsewhere");
    _moves = true;
    _fighter.Do("walk " + std::to_string(place.x - _fighter.origin.x));
    _moves = false;
  }
  _fighting = false;
  _moves = moved;
}

void Traveller::OnFrame() {
  constexpr float kNear = 3.5f;
  constexpr int kGlance = 6, kPatience = 300;  // frames
  const glm::vec2 before = _place;
  const bool moves = _moves && Fighter::HasControl();
  if (moves) _place = Pilgrim().Position();
  _still = moves && (!_onFoot || _place == before) ? _still + 1 : 0;  // no jump takes so long
  if (_still > kPatience) throw std::runtime_error("he gets no further");
  if (_onFoot && !_fighting && ++_frame % kGlance == 0 && Fighter::HasControl()) ClearWay(kNear);
}

// ---- the route

void Traveller::WalkNear(float x, float distance) {
  const float away = x - PlaceIn(_fighter).x;
  if (std::abs(away) < distance + 1) return;
  _onFoot = _moves = true;
  _fighter.Do("walk " + std::to_string(x - std::copysign(distance, away)));
  _onFoot = _moves = false;
}

void Traveller::Take(const std::string& step) {
  constexpr float kRunUp = 2.5f, kOutlook = 8, kBeforeObstacle = 5;
  std::istringstream words(step);
  std::string verb;
  float x = 0, further = 0;
  words >> verb >> x;
  const bool runsUp = verb == "jump" && words >> further;
  if (runsUp || verb == "ledge" || verb == "climb" || verb == "descend") WalkNear(x, kRunUp);
  ClearWay(verb == "strike" ? kBeforeObstacle : kOutlook);
  _onFoot = verb == "walk" || verb == "door";
  _moves = _onFoot || verb == "jump";
  _still = 0;
  _fighter.Do(step);
  _onFoot = _moves = false;
}

// Back to where a step began, also down through the board that he stands on.
void Traveller::ReturnTo(glm::vec2 start) {
  WalkNear(start.x, 0);
  if (PlaceIn(_fighter).y > start.y + kStep) _fighter.Do("drop");
}

// How many steps there are up to the last one that began between two heights.
static size_t CountToLast(std::span<const glm::vec2> starts, float low, float high) {
  while (!starts.empty() && (starts.back().y < low || starts.back().y > high)) starts = starts.first(starts.size() - 1);
  return starts.size();
}

// After a failure he goes on from the last step that he has ever begun at the height at which he is now; after the next
// one, from one before it, and so on, and then from where one began lower: an enemy who was thrown there may hold a
// gate shut. Once he has come further than before, he begins anew with the last one. If he finds no way back, he
// repeats the step, and then tries the next one: he has fallen to where it leads.
void Traveller::Travel(const Steps& route) {
  constexpr int kPatience = 20;  // failures in a room
  _doors.clear();
  for (const Door* door : engine::Scene::FindAll<Door>()) _doors.emplace_back(door->Position());
  std::vector<glm::vec2> starts;  // of the steps that he has come to
  size_t step = 0, furthest = 0, earlier = route.size(), repeated = route.size();
  for (int failures = 0; step < route.size();) {
    try {
      if (step == starts.size()) starts.push_back(PlaceIn(_fighter));
      Take(route[step]);
      ++step;
    } catch (const std::runtime_error& failure) {
      std::printf("He fails to \"%s\" at %.1f, %.1f: %s\n", route[step].c_str(), PlaceIn(_fighter).x,
                  PlaceIn(_fighter).y, failure.what());
      _onFoot = _fighting = _moves = false;
      _spared.clear();
      _fighter.Wait();
      _fighter.RunUntil(
          [] {  // he may hang on a ladder or from a ledge
            const bool hangs = Pilgrim().IsClimbingLadder() || Pilgrim().IsGrabbingCliffLede();
            engine::Input::SetAxis(InputActions::Move_Vertical, hangs ? -1 : 0);
            return Pilgrim().Status.IsGrounded && !Pilgrim().IsClimbingLadder() && Fighter::HasControl();
          },
          10);
      _fighter.Wait();
      if (++failures == kPatience)
        throw std::runtime_error(Core::LevelManager->GetCurrentLevelName() + ", \"" + route[step] +
                                 "\": " + failure.what());
      if (step > furthest) furthest = step, earlier = route.size();
      const float height = PlaceIn(_fighter).y;
      const std::span untried(starts.data(), std::min(earlier, starts.size()));
      earlier = CountToLast(untried, height - kStep, height + kStep);
      if (earlier == 0) earlier = CountToLast(untried, -INFINITY, height - kStep);
      const size_t failed = step;
      try {
        if (earlier == 0) throw std::runtime_error("there is none");
        step = --earlier;
        ReturnTo(starts[step]);
      } catch (const std::runtime_error&) {  // or a wall lies between
        _onFoot = _fighting = _moves = false;
        _fighter.Wait();
        step = std::exchange(repeated, failed) == failed ? std::min(failed + 1, route.size() - 1) : failed;
        earlier = route.size();
      }
    }
  }
}

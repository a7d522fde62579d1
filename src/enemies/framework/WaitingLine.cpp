#include "enemies/framework/WaitingLine.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EnemySensors.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"

DESCRIBE(WaitingLine, FIELDS(room) CALLS(StepBack, IsSteppingBack, IsBehindFellow))

static std::vector<WaitingLine*> awake;

void WaitingLine::Wake() { _enemy = Get<Enemy>(); }
void WaitingLine::OnEnable() { awake.push_back(this); }
void WaitingLine::OnDisable() { std::erase(awake, this); }

bool WaitingLine::Waits() const {
  constexpr float kBlow = 1.5f;  // seconds
  return engine::Time::clock - _waited < kBlow && _enemy->Input->HorizontalInput == 0 && !_enemy->Status.Dead &&
         !_enemy->IsStunt;
}

float WaitingLine::Ahead(const WaitingLine& fellow) const {
  const float way = _enemy->Target->Position().x > Position().x ? 1 : -1;
  return (fellow.Position().x - Position().x) * way;
}

// It may come further than another kind. Where it has waited in vain itself, it makes room for that one, too, whatever
// it does there, until the player moves on.
bool WaitingLine::MakesRoomFor(const WaitingLine& fellow) const {
  constexpr float kMoved = 1;  // units
  if (fellow._enemy->Id == _enemy->Id) return fellow.Waits();
  return !fellow._enemy->Status.Dead && glm::distance(glm::vec2(_enemy->Target->Position()), _waitedFor) < kMoved;
}

const WaitingLine* WaitingLine::FellowAhead() {
  constexpr float kSameFloor = 0.6f, kBetweenSearches = 0.15f;  // seconds
  if (engine::Time::clock - _looked < kBetweenSearches)
    return _fellow && MakesRoomFor(*_fellow) ? _fellow.Get() : nullptr;
  _looked = engine::Time::clock;
  _fellow = nullptr;
  float nearest = room * 1.25f;  // more than he steps back, or he would come on again
  bool cameFirst = true;
  for (WaitingLine* other : awake) {
    if (other == this) cameFirst = false;
    if (other == this || !MakesRoomFor(*other)) continue;
    const bool waits = other->Waits();
    const float ahead = Ahead(*other);
    if (ahead < (waits ? 0 : -room / 2) || ahead >= nearest ||
        std::abs(other->Position().y - Position().y) > kSameFloor)
      continue;
    if (ahead == 0 && !cameFirst && waits) continue;  // one of the two goes
    nearest = ahead;
    _fellow = other;
  }
  return _fellow;
}

bool WaitingLine::IsBehindFellow(float reach) {
  if (!_enemy->Target) return false;
  const WaitingLine* fellow = FellowAhead();
  return fellow && glm::distance(glm::vec2(fellow->Position()), glm::vec2(_enemy->Target->Position())) > reach;
}

bool WaitingLine::HasRoomBehind(float way) const {
  constexpr float kKnee = 0.5f, kStep = 0.5f;
  static const engine::LayerMask traps = engine::LayerMask::Named("Trap");
  const glm::vec2 behind = glm::vec2(Position()) + glm::vec2(way * kStep, kKnee);
  return _enemy->EnemyBumper && _enemy->EnemyBumper->HasRoom(way) &&
         !engine::Physics::Segment(behind, behind - glm::vec2(0, 2 * kKnee), traps);
}

void WaitingLine::StepBack() {
  constexpr float kPace = 0.9f, kCrowded = 0.7f;  // units a second; the share of its room that it puts up with
  constexpr float kMoment = 0.1f, kStill = 0.1f;  // seconds; units
  constexpr float kPatience = 1;                  // seconds; the player may only be hopping
  if (!_enemy->Target || _enemy->Input->HorizontalInput != 0) return;
  const glm::vec2 player = _enemy->Target->Position();
  const double now = engine::Time::clock, pause = now - std::exchange(_waited, now);
  // After its last step it came on again, because it no longer saw the player from there. It would tread to and fro, so
  // it stays until he moves.
  const bool comesAnew = pause > 2 * engine::Time::delta;
  if (_steps && comesAnew && pause < kMoment) _staysFor = player;
  if (comesAnew) {
    _came = now;
    _steps = false;
  }
  if (now - _came < kPatience) return;
  _waitedFor = player;
  const WaitingLine* fellow = FellowAhead();
  const float ahead = fellow ? Ahead(*fellow) : room, way = player.x > Position().x ? -1 : 1;
  _steps = ahead < (_steps ? room : room * kCrowded) && glm::distance(player, _staysFor) > kStill && HasRoomBehind(way);
  if (!_steps) return;
  const glm::vec3 place = Position();
  const bool saw = _enemy->EnemyBehaviour->CanSeeTarget();
  Host().SetPosition(place + glm::vec3(way * kPace * engine::Time::delta, 0, 0));
  if (!saw || _enemy->EnemyBehaviour->CanSeeTarget()) return _enemy->AnimatorInyector->Walk();
  Host().SetPosition(place);
  _staysFor = player;
  _steps = false;
}

#include "enemies/framework/ElbowRoom.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

#include "core/UpdateOrder.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EnemySensors.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"

// Moves it before its controller, which then keeps it on the floor and out of walls.
DESCRIBE(ElbowRoom, FIELDS(room, lean, passesOthers) CALLS(StepBack, Reaches, MakeRoom, IsSteppingBack, IsBehindFellow,
                                                           IsUponPlayer) UPDATES(UpdateOrder::Moves))

static std::vector<ElbowRoom*> awake;
static constexpr float kSameFloor = 0.6f;   // units
static constexpr float kJustAhead = 1.25f;  // times their room: more than one steps back, or he would come on again

void ElbowRoom::Wake() { _enemy = Get<Enemy>(); }
void ElbowRoom::OnDisable() { std::erase(awake, this); }
void ElbowRoom::OnEnable() {
  awake.push_back(this);
  _looked = engine::Time::clock;
  _push = 0;
}

void ElbowRoom::Tick() {
  constexpr float kBetweenSearches = 0.15f;  // seconds
  _place = Position();
  if (!_enemy->Controller || !_enemy->Input) return;
  _speed = _enemy->Controller->PlatformCharacterPhysics().HSpeed();
  if (engine::Time::clock - _looked >= kBetweenSearches) {
    _looked = engine::Time::clock;
    _hasRoom[0].reset();
    _hasRoom[1].reset();
    _fellow = _enemy->Target ? FindFellowAhead() : nullptr;
    _leans.reset();
    _push = HidesPush() || WaitsToStrike() ? FindPush() : 0;
  }
  if (_push != 0 && !WaitsToStrike() && HidesPush() && !PushLeavesReach())
    Host().SetPosition(Position() + glm::vec3(_push * engine::Time::delta, 0, 0));
}

// ---- while it walks or strikes

// Who stands or lies would be seen to slide.
bool ElbowRoom::HidesPush() const {
  static const engine::AnimatorId idle = "Idle";
  if (_enemy->Status.Dead || _enemy->IsStunt || !_enemy->Controller->IsGrounded()) return false;
  if (_enemy->Input->HorizontalInput != 0) return true;
  const bool lies = _enemy->DamageArea && !_enemy->DamageArea->DamageAreaCollider()->Enabled();
  return !lies && !_enemy->Animator->IsName(idle);
}

float ElbowRoom::FindPush() {
  constexpr float kWalking = 1.2f, kStanding = 1.1f;  // units a second
  constexpr float kHeldBack = 0.75f;                  // the share of its speed; at 1 it would walk on the spot
  constexpr float kSoft = 0.35f;                      // the share of its room over which the push wanes
  constexpr float kNearPlayer = 1.25f;                // units; it doesn't come closer to him
  constexpr float kSlight = 0.25f;                    // the share of a push that isn't worth it
  constexpr int kCrowd = 8;                           // among more than these, there is no room to be found
  float left = 0, right = 0;                          // the push of the nearest fellow on either side
  int fellows = 0;
  bool cameFirst = true;
  for (const ElbowRoom* other : awake) {
    if (other == this) cameFirst = false;
    const glm::vec2 away = _place - other->_place;
    const float apart = std::abs(away.x), wanted = Apart(*other);
    if (other == this || apart >= wanted || std::abs(away.y) > kSameFloor || other->_enemy->Status.Dead) continue;
    float& push = GoesRight(*other, cameFirst) ? right : left;
    push = std::max(push, (1 - apart / wanted) / kSoft);
    if (++fellows > kCrowd) return 0;
  }
  const float push = right - left;
  if (std::abs(push) <= kSlight) return 0;
  const float way = push > 0 ? 1 : -1;
  const float player = _enemy->Target ? (_enemy->Target->Position().x - _place.x) * way : -1;
  if ((player > 0 && player < kNearPlayer) || !HasRoom(way)) return 0;
  const bool walks = _enemy->Input->HorizontalInput != 0;
  float pace = walks ? kWalking : kStanding;
  if (walks && _speed * way < 0) pace = std::min(pace, std::abs(_speed) * kHeldBack);
  return std::clamp(push, -1.f, 1.f) * pace;
}

// Who is faster passes, or the two would walk on inside each other. But who strikes from some way off stays behind one
// who stands before the player.
bool ElbowRoom::GoesRight(const ElbowRoom& other, bool cameFirst) const {
  constexpr float kOvertakes = 0.5f;  // units a second
  const float faster = _speed - other._speed, ahead = _place.x - other._place.x;
  const bool comes = std::abs(_speed) > std::abs(other._speed);
  const ElbowRoom &walker = comes ? *this : other, &stander = comes ? other : *this;
  const bool stays = std::isfinite(walker._reach) && stander.StandsBeforePlayer();
  if (std::abs(faster) > kOvertakes && !stays) return faster > 0;
  return ahead == 0 ? cameFirst : ahead > 0;
}

bool ElbowRoom::HasRoom(float way) {
  std::optional<bool>& found = _hasRoom[way > 0];
  if (!found) found = HasGround(way) && KeepsSight(way);
  return *found;
}

bool ElbowRoom::HasGround(float way) const {
  constexpr float kKnee = 0.5f, kStep = 0.5f;
  static const engine::LayerMask traps = engine::LayerMask::Named("Trap");
  const glm::vec2 beside = glm::vec2(Position()) + glm::vec2(way * kStep, kKnee);
  return _enemy->EnemyBumper && _enemy->EnemyBumper->HasRoom(way) &&
         !engine::Physics::Segment(beside, beside - glm::vec2(0, 2 * kKnee), traps);
}

// Further from the player it might no longer see him, and go away.
bool ElbowRoom::KeepsSight(float way) {
  constexpr float kStep = 0.2f;  // more than it goes between two searches
  const glm::vec3 place = Position();
  if (!_enemy->Target || (_enemy->Target->Position().x - place.x) * way > 0) return true;
  if (!_enemy->EnemyBehaviour->CanSeeTarget()) return true;
  Host().SetPosition(place + glm::vec3(way * kStep, 0, 0));
  const bool sees = _enemy->EnemyBehaviour->CanSeeTarget();
  Host().SetPosition(place);
  return sees;
}

// ---- within reach of the player

bool ElbowRoom::WaitsToStrike() const { return engine::Time::clock - _madeRoom < 2 * engine::Time::delta; }

void ElbowRoom::MakeRoom() {
  static const engine::AnimatorId idle = "Idle", walk = "Walk";
  constexpr float kPace = 0.9f;  // units a second
  _madeRoom = engine::Time::clock;
  if (_push == 0 || _enemy->Input->HorizontalInput != 0 || PushLeavesReach()) return;
  if (!_enemy->Animator->IsName(idle) && !_enemy->Animator->IsName(walk)) return;
  Host().SetPosition(Position() + glm::vec3(std::copysign(kPace, _push) * engine::Time::delta, 0, 0));
  _enemy->AnimatorInyector->Walk();
}

bool ElbowRoom::StandsBeforePlayer() const {
  constexpr float kClose = 2.2f;  // units
  return !_enemy->Status.Dead && !_enemy->IsStunt && _enemy->Target &&
         std::abs(_enemy->Target->Position().x - _place.x) < kClose;
}

bool ElbowRoom::Reaches(float distance) {
  _reach = distance;
  const float player = _enemy->EnemyBehaviour->DistanceToTarget();
  return player <= distance || (player <= distance + lean && Leans());
}

bool ElbowRoom::Leans() {
  const auto isAhead = [this](const ElbowRoom* other) {
    const float ahead = other == this || other->_enemy->Status.Dead ? 0 : Ahead(*other);
    return ahead > 0 && ahead < Apart(*other) * kJustAhead && std::abs(other->_place.y - _place.y) <= kSameFloor;
  };
  if (!_leans) _leans = lean > 0 && std::ranges::any_of(awake, isAhead);
  return *_leans;
}

// From there it would miss him, and come on again. Once he has gone away himself, that doesn't matter.
bool ElbowRoom::PushLeavesReach() {
  constexpr float kMargin = 0.05f, kGone = 0.9f;  // units
  if (!_enemy->Target) return false;
  const glm::vec2 player = _enemy->Target->Position() - Position();
  const float beyond = glm::length(player) - _reach + kMargin;
  return player.x * _push < 0 && beyond > 0 && beyond < kGone && beyond > (Leans() ? lean : 0);
}

// ---- where it can't reach him

bool ElbowRoom::IsUponPlayer() {
  constexpr float kTouches = 0.66f;  // units; from there the EnemyBumper lets it stand
  return _enemy->Target && std::abs(_enemy->Target->Position().x - Position().x) < kTouches;
}

bool ElbowRoom::Waits() const {
  constexpr float kBlow = 1.5f;  // seconds
  return engine::Time::clock - _waited < kBlow && _enemy->Input && _enemy->Input->HorizontalInput == 0 &&
         !_enemy->Status.Dead && !_enemy->IsStunt;
}

float ElbowRoom::Ahead(const ElbowRoom& fellow) const {
  const float way = _enemy->Target->Position().x > Position().x ? 1 : -1;
  return (fellow.Position().x - Position().x) * way;
}

// It may come further than another kind. Where it has waited in vain itself, it makes room for that one, too, whatever
// it does there, until the player moves on.
bool ElbowRoom::YieldsTo(const ElbowRoom& fellow) const {
  constexpr float kMoved = 1;  // units
  if (fellow._enemy->Id == _enemy->Id) return fellow.Waits();
  if (fellow._enemy->Status.Dead) return false;
  return !passesOthers || glm::distance(glm::vec2(_enemy->Target->Position()), _waitedFor) < kMoved;
}

const ElbowRoom* ElbowRoom::FellowAhead() const { return _fellow && YieldsTo(*_fellow) ? _fellow.Get() : nullptr; }

ElbowRoom* ElbowRoom::FindFellowAhead() const {
  ElbowRoom* found = nullptr;
  float nearest = std::numeric_limits<float>::max();
  bool cameFirst = true;
  for (ElbowRoom* other : awake) {
    if (other == this) cameFirst = false;
    if (other == this || std::abs(other->_place.y - _place.y) > kSameFloor ||
        std::abs(other->_place.x - _place.x) >= std::min(nearest, Apart(*other) * kJustAhead) || !YieldsTo(*other))
      continue;
    const bool waits = other->Waits();
    const float ahead = Ahead(*other);
    if (ahead < (waits ? 0 : -Apart(*other) / 2) || ahead >= nearest) continue;
    if (ahead == 0 && !cameFirst && waits) continue;  // one of the two goes
    nearest = ahead;
    found = other;
  }
  return found;
}

bool ElbowRoom::IsBehindFellow(float reach) {
  if (!_enemy->Target) return false;
  const ElbowRoom* fellow = FellowAhead();
  return fellow && glm::distance(glm::vec2(fellow->Position()), glm::vec2(_enemy->Target->Position())) > reach;
}

void ElbowRoom::StepBack() {
  constexpr float kPace = 0.9f, kCrowded = 0.38f;  // units a second; the units that its room may lack
  constexpr float kMoment = 0.1f, kStill = 0.1f;   // seconds; units
  constexpr float kPatience = 1;                   // seconds; the player may only be hopping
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
  const ElbowRoom* fellow = FellowAhead();
  const float wanted = fellow ? Apart(*fellow) : 0, ahead = fellow ? Ahead(*fellow) : 0;
  const float way = player.x > Position().x ? -1 : 1;
  _steps = ahead < (_steps ? wanted : wanted - kCrowded) && glm::distance(player, _staysFor) > kStill && HasRoom(way);
  if (!_steps) return;
  Host().SetPosition(Position() + glm::vec3(way * kPace * engine::Time::delta, 0, 0));
  _enemy->AnimatorInyector->Walk();
}

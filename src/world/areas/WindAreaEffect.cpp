/*
 * Runs the wind's force through pause, rise, gust and fall, and pushes the player with it. The
 * timers or outside commands start a tween that writes CurrentWindForce, and GetWindForce gives it
 * a direction. At each interval the force goes to the controllers in _blown, and in the air their
 * bodies turn dynamic and are pushed too. Whatever ends the push must hand the body back through
 * MakeKinematic, or it would stay dynamic.
 */
#include "world/areas/WindAreaEffect.h"

#include <algorithm>

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/abilities/ThrowBack.h"
#include "story/DialogManager.h"

DESCRIBE(WindAreaEffect, FIELDS(WindDirection, MaxWindForce, WindAccelerationTime, WindImpulse, useTimers, WindGustTime,
                                WindPauseTime) CALLS(SetMaxForce, SetMinForce))

static glm::vec3 RandomSide() { return {engine::Random::Chance(0.5f) ? -1 : 1, 0, 0}; }
static bool IsThrownBack(const Zerizazu* player) { return player && player->ThrowBack && player->ThrowBack->IsThrown; }

// ---- timers and force

void WindAreaEffect::OnStart() {
  CurrentRandomWindDirection = RandomSide();
  if (MaxWindForce <= 0) engine::WarnOnce(Host().name + ": a wind needs a MaxWindForce above 0");
}

void WindAreaEffect::OnUpdate() {
  // The base returns early when nobody is inside, but the timers run on, so the wind keeps its
  // rhythm in an empty or disabled area.
  AreaEffect::OnUpdate();
  if (useTimers && MaxWindForce > 0) RunTimers();
}

// With a pause of 2 seconds, a gust of 3 and a WindAccelerationTime of 1, a round lasts about 7
// seconds: 2 calm, 1 rising, 3 at full force, 1 falling. IsWindAcceleration keeps a running tween
// from being started again at each tick. The early returns mean that the music parameter is sent
// while the force changes, not during pause or gust.
void WindAreaEffect::RunTimers() {
  if (CurrentWindPauseTime < WindPauseTime) {
    CurrentWindPauseTime += engine::Time::delta;
    return;
  }
  if (CurrentWindForce < MaxWindForce && !IsWindAcceleration) SetMaxForce();
  if (CurrentWindGustTime < WindGustTime && CurrentWindForce >= MaxWindForce) {
    CurrentWindGustTime += engine::Time::delta;
    return;
  }
  if (CurrentWindForce > 0 && !IsWindAcceleration) SetMinForce();
  SetAmbientWindParam(NormalizedWindForce());
}

void WindAreaEffect::SetWindForce(float finalWindForce) {
  // Two tweens would both write CurrentWindForce. The new one sets out from the force reached so
  // far and takes the full WindAccelerationTime even for a small change.
  _change.Kill();
  _change = engine::Tween::Value(
      this, [this] { return CurrentWindForce; }, [this](float force) { CurrentWindForce = force; }, finalWindForce,
      WindAccelerationTime,
      {.ease = engine::Ease::OutSine,
       .onStart = {this, &WindAreaEffect::OnChangeStarted},
       .onComplete = {this, &WindAreaEffect::OnChangeCompleted}});
}

void WindAreaEffect::OnChangeCompleted() {
  IsWindAcceleration = false;
  // Only a fall to 0 ends the round. The direction turns here, while there is no force, so the
  // wind never flips in the middle of a gust.
  if (CurrentWindForce > 0) return;
  CurrentWindGustTime = CurrentWindPauseTime = 0;
  CurrentRandomWindDirection = RandomSide();
  CurrentAlternateWindDirection.x = -CurrentAlternateWindDirection.x;
}

glm::vec3 WindAreaEffect::GetWindForce() const {
  if (WindDirection == Direction::Random) return CurrentRandomWindDirection * CurrentWindForce;
  if (WindDirection == Direction::Alternate) return CurrentAlternateWindDirection * CurrentWindForce;
  return {WindDirection == Direction::Left ? -CurrentWindForce : CurrentWindForce, 0, 0};
}

void WindAreaEffect::SetAmbientWindParam(float value) {
  if (Core::ready && Core::Audio->Ambient) Core::Audio->Ambient->SetParameter("Wind", value);
}

// ---- pushing the player

void WindAreaEffect::Catch(const engine::Object& creature) {
  auto* controller = creature.GetBelow<PlatformCharacterController>();
  const auto listed = [&](const Blown& blown) { return blown.controller.Get() == controller; };
  if (controller && std::ranges::none_of(_blown, listed))
    _blown.push_back({controller, creature.GetBelow<engine::Body>()});
}

void WindAreaEffect::OnStayAreaEffect() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || IsThrownBack(player)) return;
  if (_blown.empty()) Catch(player->Host());  // he came in while it was switched off
  // While he holds on to something, is dead or is kept by a dialog, his body must not drift, so it
  // is made kinematic again at each interval and gets no push.
  if (player->IsGrabbingCliffLede() || player->IsClimbingCliffLede() || player->IsClimbingLadder() ||
      player->IsStickedOnWall() || player->Status.Dead || Core::Dialog->HoldsPlayer())
    return MakeKinematic(player->RigidBody);
  for (const Blown& blown : _blown)
    if (blown.controller) Blow(blown);
}

void WindAreaEffect::Blow(const Blown& blown) const {
  constexpr float kNoWind = 0.00001f;
  if (!blown.controller->Enabled()) return MakeKinematic(blown.body);  // the pushes would add up until it is on again
  const glm::vec3 wind = GetWindForce();
  blown.controller->PlatformCharacterPhysics().AddAcceleration(wind);
  engine::Body* body = blown.body;
  // On the ground the acceleration given to the controller is enough; the body is moved by force
  // only in the air.
  if (!body || blown.controller->IsGrounded()) return MakeKinematic(body);
  if (body->Type() != engine::BodyType::Dynamic) body->SetType(engine::BodyType::Dynamic);
  body->gravityScale = 0;
  body->mass = 1;
  // Normalizing a zero vector would divide by zero. Only the direction of the wind counts here: a
  // weak wind pushes the body with the same WindImpulse as a strong one.
  if (glm::length(wind) > kNoWind) body->AddForce(glm::normalize(glm::vec2(wind)) * WindImpulse);
  // Keeps the direction and cuts the length: a velocity of (3, 4) has speed 5 and becomes (2.1,
  // 2.8), which is 3.5.
  const float speed = glm::length(body->Velocity());
  if (speed > kTopSpeedInAir) body->SetVelocity(body->Velocity() * kTopSpeedInAir / speed);
}

// A body that a hit has thrown is left to ThrowBack.
void WindAreaEffect::MakeKinematic(engine::Body* body) {
  if (!body || IsThrownBack(body->Get<Zerizazu>())) return;
  body->mass = 10;
  body->gravityScale = 3;
  body->SetVelocity({});
  if (body->Type() != engine::BodyType::Kinematic) body->SetType(engine::BodyType::Kinematic);
}

void WindAreaEffect::OnExitAreaEffect(engine::Object& other) {
  MakeKinematic(other.GetBelow<engine::Body>());
  std::erase_if(_blown,
                [&](const Blown& blown) { return !blown.controller || blown.controller->Host().IsWithin(other); });
}

void WindAreaEffect::EnableEffect(bool enableEffect) {
  AreaEffect::EnableEffect(enableEffect);
  // A disabled area gets no OnExitAreaEffect, so a player who left later would keep a dynamic
  // body.
  if (IsDisabled) ReleaseAll();
}

void WindAreaEffect::OnDisable() {
  ReleaseAll();
  AreaEffect::OnDisable();
}

void WindAreaEffect::ReleaseAll() {
  for (const Blown& blown : _blown) MakeKinematic(blown.body);
  _blown.clear();
}

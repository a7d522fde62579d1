/*
 * Runs a puddle that acts as a weapon for a set time and then vanishes. A reuse resets its clock
 * and starts the bubbling, the update counts up and sets off the vanishing animation, and leaving
 * the animation state calls Dissappear.
 */
#include "enemies/tree/nun/OilPuddle.h"

#include "engine/scene/Time.h"
#include "presentation/FMODAudioManager.h"

DESCRIBE(OilPuddle, FIELDS(BoilingTime, Damage, HitSoundId, AppearSoundId, VanishSoundId))
DESCRIBE(OilPuddleBehaviour)

void OilPuddle::SetOwner(Entity* owner) {
  // The first owner stays: a later call doesn't replace him, but hands him to the areas again.
  if (!WeaponOwner) WeaponOwner = owner;
  for (const auto& area : AttackAreas) area->Entity = WeaponOwner;
}

void OilPuddle::OnStart() {
  Animator = Host().GetBelow<engine::Animator>();
  _oilPuddleHit = {.HitSoundId = HitSoundId, .AttackingEntity = &Host(), .Unnavoidable = true, .DamageAmount = Damage};
  for (const auto& area : AttackAreas) area->OnEnter.Add(this, &OilPuddle::Burn);
}

void OilPuddle::OnObjectReuse() {
  _vanish = false;
  _currentBoilingTime = 0;
  PlayBubbles();
}

void OilPuddle::OnUpdate() {
  _currentBoilingTime += engine::Time::delta;
  // The exchange is reached only when the time is up, and lets the first such frame through.
  // OnObjectReuse clears the flag for the next life.
  if (_currentBoilingTime < BoilingTime || std::exchange(_vanish, true)) return;
  if (Animator) Animator->SetTrigger("VANISH");
  if (!VanishSoundId.empty()) Core::Audio->PlayOneShot(VanishSoundId);
  StopBubbles();
}

void OilPuddle::PlayBubbles() {
  if (_oilPuddleBubble || AppearSoundId.empty()) return;
  _oilPuddleBubble = Core::Audio->CreateEvent(AppearSoundId, glm::vec3(0));
  _oilPuddleBubble.start();
}

void OilPuddle::StopBubbles() {
  _oilPuddleBubble.stop(engine::STOP_MODE::ALLOWFADEOUT);
  _oilPuddleBubble.release();
  _oilPuddleBubble.Clear();
}

void OilPuddleBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* puddle = animator.Host().GetAbove<OilPuddle>(engine::Search::All)) puddle->Dissappear();
}

/*
 * Times a burning puddle that is reused from a pool. Reuse resets the clock and starts the
 * bubbles; when BoilingTime is up the vanish animation is triggered, and leaving its state gives
 * the puddle back.
 */
#include "enemies/kinds/nun/OilPuddle.h"

#include "audio/FMODAudioManager.h"
#include "engine/scene/Time.h"

DESCRIBE(OilPuddle, FIELDS(BoilingTime, Damage, HitSoundId, AppearSoundId, VanishSoundId))
DESCRIBE(OilPuddleBehaviour)

void OilPuddle::SetOwner(Entity* owner) {
  if (!WeaponOwner) WeaponOwner = owner;
  // The areas get the owner that was kept, which is not the argument if one was set before.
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
  // The exchange marks the puddle as vanishing and returns the old value, so the steps below run
  // once per use.
  if (_currentBoilingTime < BoilingTime || std::exchange(_vanish, true)) return;
  if (Animator) Animator->SetTrigger("VANISH");
  Core::Audio->PlaySfx(VanishSoundId);
  StopBubbles();
}

void OilPuddle::PlayBubbles() {
  if (!AppearSoundId.empty()) Core::Audio->PlayEventNoCatalog(_oilPuddleBubble, AppearSoundId, glm::vec3(0));
}

void OilPuddle::StopBubbles() { FMODAudioManager::StopEvent(_oilPuddleBubble); }

void OilPuddleBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* puddle = animator.Host().GetAbove<OilPuddle>(engine::Search::All)) puddle->Dissappear();
}

/*
 * Plays a pooled shockwave once per reuse. OnObjectReuse clears what the last use left, then
 * starts sound and animation; OnUpdate counts the time and gives the object up after duration.
 */
#include "world/traps/ShockwaveArea.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "engine/scene/Time.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(ShockwaveArea, FIELDS(damageArea, radius, duration, shockwaveSound, maxAudioDistance, minAudioDistance)
                            CALLS(ShockwaveEffect, PlayAreaSound))

void ShockwaveArea::OnObjectReuse() {
  Weapon::OnObjectReuse();
  if (damageArea) damageArea->SetLocalScale({1, 1, 1});
  counter = 0;
  _animator = Host().GetBelow<engine::Animator>();
  Activate();
}

void ShockwaveArea::Activate() {
  PlayAreaSound();
  if (_animator) _animator->SetTrigger(ActivateParam);
}

void ShockwaveArea::PlayAreaSound() { Core::Audio->PlayOneShot(shockwaveSound, Position()); }

void ShockwaveArea::ShockwaveEffect() {
  constexpr float kFrom = 0.2f, kTo = 0.7f;  // shares of the screen's height
  if (const CameraManager* camera = CameraManager::Instance)
    camera->ShockwaveManager->Shockwave(Position(), duration, kFrom, kTo);
}

void ShockwaveArea::SetOwner(Entity* owner) {
  WeaponOwner = owner;
  // Looked up once and then kept. The owner goes to both the weapon and its area, so a new owner
  // must be set through here.
  if (!AttackArea) AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  if (AttackArea) AttackArea->Entity = owner;
}

void ShockwaveArea::Attack(Hit weapondHit) {
  GetDamageableEntities();
  AttackDamageableEntities(weapondHit);
}

void ShockwaveArea::OnUpdate() {
  counter += engine::Time::delta;
  // The slack keeps rounding in the summed frame times from costing an extra frame.
  if (counter >= duration - engine::Time::kSlack) Destroy();
}

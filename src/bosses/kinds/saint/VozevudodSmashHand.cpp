/*
 * Sends the hands up out of the floor and lets each one smash. The manager places a hand and
 * starts its rise; the end of the rise sets the attack trigger, the clip calls SmashAttack for the
 * damage, and leaving the attack state sends the hand down. Once down it fires the static
 * OnHandDown, on which the manager clears HandsUp and the IsRaised flag of all hands. The manager
 * goes on by its own timer and does not wait for a hand to finish.
 */
#include "bosses/kinds/saint/VozevudodSmashHand.h"

#include <algorithm>

#include "bosses/kinds/saint/VozevudodSaintBoss.h"
#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/RootMotionDriver.h"
#include "projectiles/Projectile.h"

DESCRIBE(VozevudodSmashHand, FIELDS(AppearingMoveCurve, MinHeight, MaxHeight, impactFx, impactTransform, HandSmashHitFx)
                                 CALLS(SmashAttack, PlaySmash, DoCameraShake))
DESCRIBE(BsSmashHandBehaviour)
DESCRIBE(VozevudodSmashHandManager, FIELDS(SmashHands, HandsSpawnPoint))

// ---- one hand

Core::SimpleEvent VozevudodSmashHand::OnHandDown;

void VozevudodSmashHand::OnAwake() {
  WeaponOwner = engine::Scene::FindAny<VozevudodSaintHead>();
  _impacts.Claim(impactFx, 1);
}

void VozevudodSmashHand::OnStart() {
  constexpr float kShareOfStrength = 0.5f;
  for (const auto& area : AttackAreas) area->Entity = WeaponOwner;
  // Half of the head's strength, so 40 gives 20. It is worked out once at the start, so a later
  // change of strength does not reach the hands.
  _smashHandHit = {.HitSoundId = HandSmashHitFx,
                   .AttackingEntity = &Host(),
                   .DamageAmount = WeaponOwner->Stats.Strength.Final() * kShareOfStrength};
}

void VozevudodSmashHand::SetSmoothYPos(float y, float time, engine::Callback<> callback) {
  engine::Tween::Kill(Host());
  engine::Tween::MoveLocalY(Host(), y, time,
                            {.ease = AppearingMoveCurve, .id = "VerticalMotion", .onComplete = callback});
}

void VozevudodSmashHand::AttackAppearing() {
  SetSmoothYPos(MaxHeight, 0.5f, {this, &VozevudodSmashHand::AnimatorAttack});
}

void VozevudodSmashHand::AnimatorAttack() { Need<engine::Animator>().SetTrigger("ATTACK"); }

void VozevudodSmashHand::SmashAttack() {
  Attack(_smashHandHit);
  TakeFromPool(impactFx, impactTransform->Position() + glm::vec3(0, 2, 0));
}

void VozevudodSmashHand::Attack(Hit hit) {
  GetDamageableEntities();
  AttackDamageableEntities(hit);
}

void VozevudodSmashHand::PlaySmash() {
  if (auto* head = dynamic_cast<VozevudodSaintHead*>(WeaponOwner.Get())) head->Sound("PlayHandStomp");
}

void VozevudodSmashHand::DoCameraShake() {
  // A hand whose sprite is not visible does not shake the camera.
  if (CameraManager::Instance && Need<engine::SpriteRenderer>().Visible())
    CameraManager::Instance->RigShake->Shake("PietyStomp");
}

void VozevudodSmashHand::Disappear() { SetSmoothYPos(MinHeight, 1, {this, &VozevudodSmashHand::OnDissapear}); }

void BsSmashHandBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  auto& hand = animator.Need<VozevudodSmashHand>();
  hand.IsRaised = false;
  hand.Disappear();
}

// ---- all of them

glm::vec3 VozevudodSmashHandManager::GetRandomSpawnPoint() {
  // Once all points have been used the list starts afresh: with 4 points the fifth draw may be any
  // of them, even the one just used. Otherwise the loop below would find no free index and never
  // end.
  if (_pickedUpPositions.size() >= HandsSpawnPoint.size()) _pickedUpPositions.clear();
  int index = 0;
  do index = engine::Random::Range(0, int(HandsSpawnPoint.size()));
  while (std::ranges::count(_pickedUpPositions, index));
  _pickedUpPositions.push_back(index);
  return HandsSpawnPoint.at(index)->Position();
}

engine::Sequence VozevudodSmashHandManager::RaiseAtRandom() {
  constexpr float kSecondsApart = 1;
  HandsUp = IsBusy = true;
  for (VozevudodSmashHand* hand : SmashHands) {
    // Only x comes from the spawn point; the hand keeps its own height, from which AttackAppearing
    // lifts it.
    Raise(*hand, {GetRandomSpawnPoint().x, hand->Position().y});
    co_await engine::Seconds(kSecondsApart);
  }
  // The wait follows the last hand too: 4 hands go up at 0, 1, 2 and 3 seconds, and IsBusy ends at
  // 4.
  EndAttack();
}

engine::Sequence VozevudodSmashHandManager::RaiseInLine(glm::vec2 origin, glm::vec2 dir) {
  constexpr float kUnitsApart = 2.5f, kSecondsApart = 0.4f;
  HandsUp = IsBusy = true;
  glm::vec2 along(0);
  for (VozevudodSmashHand* hand : SmashHands) {
    Raise(*hand, glm::vec2(origin.x, hand->Position().y) + along);
    // With dir (1, 0) the hands stand at origin.x, then 2.5 and 5 units further on, and so forth.
    along += Projectile::Unit(dir) * kUnitsApart;
    co_await engine::Seconds(kSecondsApart);
  }
  EndAttack();
}

void VozevudodSmashHandManager::Raise(VozevudodSmashHand& hand, glm::vec2 place) {
  hand.SetPosition({place, 0});
  hand.AttackAppearing();
  hand.IsRaised = true;
}

void VozevudodSmashHandManager::EndAttack() {
  IsBusy = false;
  // Lets the next attack draw from all the points again.
  _pickedUpPositions.clear();
}

void VozevudodSmashHandManager::OnHandDown() {
  for (const auto& hand : SmashHands) hand->IsRaised = false;
  HandsUp = false;
}

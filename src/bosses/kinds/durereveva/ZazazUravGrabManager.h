#pragma once
#include <array>
#include <optional>

#include "bosses/framework/PlayerHold.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"

class DurereVevaAudio;
class MasterShaderEffects;

// The blind baby that hangs over the worm's arena. It marks where the player stands, swoops down on the mark, and kills
// him if he is still there.
class ZazazUravGrabManager : public engine::Component {
  COMPONENT(ZazazUravGrabManager, engine::Component)
  // Authored.
  float anticipationDuration = 3;  // seconds; the mark follows the player for three quarters of it
  float movementDuration = 2;      // seconds of the swoop; the way back takes twice as long
  engine::ContactFilter contactFilter;
  engine::Ref<engine::Object> grabPointTransform;  // the mark
  engine::Ref<DurereVevaAudio> Audio;
  engine::Ref<engine::Animator> grabWarningAnimator;
  engine::Ref<MasterShaderEffects> babyEffects, motherEffects;
  float hiddenLerpValue = 0.7f;  // how far they fade into the background while they wait

  bool hasGrabbedZerizazu = false;

  void BabyIntro();
  void StartGrabAttack();
  bool HasGrabbedZerizazu() const { return hasGrabbedZerizazu; }
  void StartSway();
  void StopSway();
  void PlayWarning() { grabWarningAnimator->SetTrigger("ACTIVATE"); }
  void SetCry(bool shake);
  void ArmRipShake();
  void PlayDeath();

 protected:
  void Wake() override;
  void Begin() override;

 private:
  engine::Sequence Grab();
  engine::Sequence Seize();
  bool CanSeizePlayer();
  void Fade(float from, float to, float seconds);
  void PassBeforeWorm(bool before);

  engine::Ref<engine::Animator> babyAnimator;
  engine::Ref<engine::Collider> attackCollider;
  std::array<engine::Ref<engine::Collider>, 1> results;
  glm::vec2 originPoint{0};           // the top of its sway, to which it returns after a miss
  std::optional<PlayerHold> _corpse;  // keeps a killed player hidden until the level goes
};

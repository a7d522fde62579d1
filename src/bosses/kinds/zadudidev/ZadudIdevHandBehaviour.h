#pragma once
#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"

class BossHomingLaserAttack;
class BossStraightProjectileAttack;
class ZadudIdevRosaryManager;
namespace engine {
class SpriteRenderer;
}

// A floating hand of the burnt face, with its three weapons. The brain moves it and fires them.
class ZadudIdevHandBehaviour : public engine::Component {
  COMPONENT(ZadudIdevHandBehaviour, engine::Component)
  // Authored.
  engine::Ref<engine::SpriteRenderer> spr;
  engine::Ref<engine::Animator> muzzleFlashAnimator;
  engine::Ref<ZadudIdevRosaryManager> rosary;
  engine::Ref<BossHomingLaserAttack> targetedBeamAttack;  // the balls leave from its place too
  engine::Ref<BossStraightProjectileAttack> homingBallsLauncher;

  engine::Tween MoveToPosition(glm::vec2 pos, float seconds);
  void SetMuzzleFlash(bool on) { muzzleFlashAnimator->Set("ACTIVE", on); }
  void Hide(float seconds);
  void Show(float seconds);
  void SetFlipX(bool flip);
  void ClearAll();

  // Each lasts until its weapon has finished.
  engine::Sequence PlayPattern(std::string_view patternId);
  engine::Sequence FireLaser(engine::Ref<engine::Object> target, float warningSeconds, float seconds);

 protected:
  void Begin() override;

 private:
  bool _patternEnded = false, _laserFinished = false;
};

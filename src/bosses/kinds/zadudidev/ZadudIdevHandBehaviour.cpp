/*
 * Moves and fades one hand and turns the end signals of its weapons into something a sequence can
 * wait for. Begin subscribes to the rosary and the laser; their callbacks set flags, and
 * PlayPattern and FireLaser wait on those flags.
 */
#include "bosses/kinds/zadudidev/ZadudIdevHandBehaviour.h"

#include "bosses/kinds/zadudidev/ZadudIdevRosaryManager.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/picture/SpriteRenderer.h"
#include "projectiles/BossHomingLaserAttack.h"

DESCRIBE(ZadudIdevHandBehaviour,
         FIELDS(spr, muzzleFlashAnimator, rosary, targetedBeamAttack, homingBallsLauncher) CALLS(Hide, Show, SetFlipX))

void ZadudIdevHandBehaviour::Begin() {
  // The beads start out regenerated, ready for the first pattern.
  rosary->RegenerateAllBeads();
  rosary->OnPatternEnded.Add(this, [this](ZadudIdevRosaryManager&) { _patternEnded = true; });
  targetedBeamAttack->OnAttackFinished.Add(this, [this](BossHomingLaserAttack&) { _laserFinished = true; });
}

engine::Tween ZadudIdevHandBehaviour::MoveToPosition(glm::vec2 pos, float seconds) {
  return engine::Tween::Move(Host(), glm::vec3(pos, 0), seconds, {.ease = engine::Ease::InOutBack});
}

void ZadudIdevHandBehaviour::Hide(float seconds) {
  SetMuzzleFlash(false);
  // Ends a fade-in that is still running, which would otherwise pull the alpha the other way.
  engine::Tween::Kill(*spr);
  engine::Tween::Alpha(*spr, 0, seconds);
}

void ZadudIdevHandBehaviour::Show(float seconds) { engine::Tween::Alpha(*spr, 1, seconds); }

void ZadudIdevHandBehaviour::SetFlipX(bool flip) { spr->flipX = flip; }

void ZadudIdevHandBehaviour::ClearAll() {
  // Stops a move in progress, so the hand stays where it is when the boss dies.
  engine::Tween::Kill(Host());
  SetMuzzleFlash(false);
  rosary->EndPattern();
  homingBallsLauncher->Clear();
  targetedBeamAttack->Clear();
  for (engine::Object* weapon : {&rosary->Host(), &homingBallsLauncher->Host(), &targetedBeamAttack->Host()})
    weapon->SetActive(false);
}

engine::Sequence ZadudIdevHandBehaviour::PlayPattern(std::string_view patternId) {
  // Reset before the pattern starts: a flag left over from the last one would end the wait at
  // once, and resetting later could wipe out an end reported during the start.
  _patternEnded = false;
  rosary->SetPatternFromDatabase(patternId);
  co_await engine::Until([this] { return _patternEnded; });
}

engine::Sequence ZadudIdevHandBehaviour::FireLaser(engine::Ref<engine::Object> target, float warningSeconds,
                                                   float seconds) {
  _laserFinished = false;
  targetedBeamAttack->DelayedTargetedBeam(target, warningSeconds, seconds);
  co_await engine::Until([this] { return _laserFinished; });
}

/*
 * Carries out the ground attacks that do not depend on one weapon. A leap stores a callback and
 * starts the jump attack, whose landing event, hooked up once in Prepare, then calls whatever is
 * stored. Depending on the leap, this raises spikes and a shockwave or only plays a sound. The
 * launchers at the end start the shared stroke, blade and stomp actions with the values of each
 * attack.
 */
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"

DESCRIBE(VeduzorudeGroundAttacks, FIELDS(jumpAttack, shockwave, flameBladeAttack, noxiousBladeAttack, spikeTemplate,
                                         dustVFX) CALLS(DoDummyBackJump))

void VeduzorudeGroundAttacks::Prepare() {
  // Each wave needs up to twice its n, one set for each side: the small jump uses 20 spikes, and a
  // wave with an n of 14 uses 28.
  constexpr int kSpikes = 30;
  PreparePoolOnce(spikeTemplate, kSpikes);
  PreparePoolOnce(dustVFX, 2);
  jumpAttack->OnJumpLanded.Add(this, &VeduzorudeGroundAttacks::OnLanded);
}

void VeduzorudeGroundAttacks::SpikeWave(glm::vec2 center, float heightPercentage, int n, bool doShockWaves,
                                        float totalSeconds) {
  const engine::Rect& bounds = mind->battleBounds;
  for (const float side : {1.f, -1.f}) {
    if (doShockWaves) shockwave->SummonAreas(glm::vec3(center, 0), glm::vec3(side, 0, 0));
    for (int i = 0; i < n; ++i) {
      const float x = center.x + side * float(i + 1);
      // Spikes on or beyond the edge are left out, but the others keep their places and their
      // timing.
      if (x <= bounds.low.x || x >= bounds.high.x) continue;
      // The delay grows with the distance: with an n of 10 over 1 second, the first spike rises at
      // 0 and the tenth, 10 units out, at 0.9.
      if (auto* spike = SummonSpike({x, center.y}))
        spike->SpawnGeo(float(i) / float(n) * totalSeconds, heightPercentage);
    }
  }
}

BossSpawnedGeoAttack* VeduzorudeGroundAttacks::SummonSpike(glm::vec2 position) {
  engine::Object* spike = TakeFromPool(spikeTemplate, glm::vec3(position.x, position.y + 1, 0));
  // Null if the pool gave nothing or the object has no such attack; SpikeWave then goes on without
  // that spike.
  return spike ? spike->Get<BossSpawnedGeoAttack>() : nullptr;
}

// ---- leaps

void VeduzorudeGroundAttacks::Leap(glm::vec2 target, engine::Callback<> onLanded) {
  // Only one callback is held, so a new leap drops that of the leap before it.
  ClearJumpEvents();
  jumpAttack->Use(mind->Host(), glm::vec3(target, 0));
  _onLanded = onLanded;
}

void VeduzorudeGroundAttacks::OnLanded() {
  if (!mind->IsDead()) _onLanded();
}

void VeduzorudeGroundAttacks::DoSmallJumpSmashToPoint(glm::vec2 p, bool usePillars) {
  if (usePillars) return Leap(p, {this, &VeduzorudeGroundAttacks::OnSmallJumpSmashLanded});
  Leap(p, {&mind->Audio(), &VeduzorudeAudio::PlayGroundAttack_AUDIO});
}

void VeduzorudeGroundAttacks::DoSmallJumpSmash(bool usePillars) {
  DoSmallJumpSmashToPoint(mind->GetPointBelowZerizazu(false), usePillars);
}

void VeduzorudeGroundAttacks::OnSmallJumpSmashLanded() {
  mind->ShakeWave(false);
  // Ten spikes to each side at 80 percent of their height. The running shockwaves are off, since a
  // single one is summoned on the landing point below.
  SpikeWave(mind->Position(), 0.8f, 10, false, 1);
  mind->Audio().PlayGroundAttack_AUDIO();
  shockwave->SummonAreaOnPoint(mind->Position());
}

void VeduzorudeGroundAttacks::DoDummyBackJump() {
  engine::Note("<DUMMY ATTACK>");
  jumpAttack->Use(mind->Host(), mind->Position() - mind->Host().Right() * 4.f);
}

// ---- launchers

glm::vec2 VeduzorudeGroundAttacks::FootOfNearerWall() const {
  const engine::Rect& bounds = mind->battleBounds;
  // Exactly in the middle counts as the low side.
  return {mind->Position().x > bounds.Centre().x ? bounds.high.x : bounds.low.x, bounds.low.y - 0.2f};
}

EnemyAction& VeduzorudeGroundAttacks::LaunchAction_AxeMeleeAttack() {
  // Axe and falcata share this action and differ only in wind-up and sound. It may keep the
  // lambda, since it is a member and so does not outlive the object the lambda captures.
  return meleeAttack_EA.StartAction(
      *mind, 0.7f, [this] { mind->Audio().PlayAxeAttack_AUDIO(); }, false);
}

EnemyAction& VeduzorudeGroundAttacks::LaunchAction_FalcataMeleeAttack() {
  return meleeAttack_EA.StartAction(
      *mind, 0.5f, [this] { mind->Audio().PlaySwordAttack_AUDIO(); }, false);
}

EnemyAction& VeduzorudeGroundAttacks::LaunchAction_FlameBlade() {
  const auto sound = [this] { mind->Audio().PlayAxeAttack_AUDIO(); };
  return meleeProjectile_EA.StartAction(*mind, FootOfNearerWall(), 1.5f, sound, flameBladeAttack, mind->repetitions);
}

EnemyAction& VeduzorudeGroundAttacks::LaunchAction_NoxiousBlade() {
  const auto sound = [this] { mind->Audio().PlaySwordAttack_AUDIO(); };
  return meleeProjectile_EA.StartAction(*mind, FootOfNearerWall(), 1, sound, noxiousBladeAttack, mind->repetitions);
}

EnemyAction& VeduzorudeGroundAttacks::LaunchAction_StompSmash() {
  // No pause is set between the stomps, and as each one blinks first, the bounce is out of the
  // question.
  return multiStompAttack_EA.StartAction(
      *mind, {.n = mind->repetitions, .stomp = {.doBlinkBeforeJump = true, .doStompDamage = true, .usePillars = true}});
}

/*
 * Runs the four spells of the boss and the timed spawning of ash chargers. Each spell is a
 * sequence that first awaits BeginCast, which turns the boss to Zerizazu, raises the driver's cast
 * flag and starts the glow and the sign, and then fires through an attack of its own. Each spell
 * also lowers the cast flag itself, some of them while shots are still to come. The chargers are
 * independent of the spells and run on a counter.
 */
#include "bosses/kinds/ruvurizuvavod/RuvurizUvavod.h"
#include "bosses/kinds/ruvurizuvavod/RuvurizUvavodBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "engine/picture/Material.h"
#include "engine/scene/Time.h"
#include "projectiles/AcceleratedProjectile.h"
#include "world/areas/WindAreaEffect.h"

// The flag is still up when this ends, so each caller has to lower it. The sign is started and not
// awaited: its delay runs alongside kCastSeconds.
engine::Sequence RuvurizUvavodBehaviour::BeginCast(PONTIFF_SPELLS spellType, float signOffset) {
  LookAtZerizazu();
  Driver().Cast(true);
  CreateSpellFX(spellType, signOffset);
  co_await engine::Seconds(kCastSeconds);
}

void RuvurizUvavodBehaviour::CreateSpellFX(PONTIFF_SPELLS spellType, float signOffset) {
  // A spell without an entry in matsBySpell keeps the material of the spell before it.
  const auto glow = std::ranges::find(matsBySpell, spellType, &MaterialsBySpellType::spellType);
  if (glow != matsBySpell.end()) castLoopFx->material = glow->mat;
  castLoopFx->flipX = GetDirFromOrientation() < 0;
  Start(CreateSignDelayed(spellType, signOffset, 1.2f));
}

engine::Sequence RuvurizUvavodBehaviour::CreateSignDelayed(PONTIFF_SPELLS spellType, float signOffset, float delay) {
  co_await engine::Seconds(delay);
  // The boss may have died during the delay, and then no sign may appear.
  if (IsDead()) co_return;
  // Read after the delay, so the sign stands on the side that he faces by then. With a direction
  // of -1 and an offset of 1 it is one unit to the left of him and two up.
  const float side = GetDirFromOrientation();
  engine::Object* sign = PlaceSign(spellType, glm::vec2(Position()) + glm::vec2(side * signOffset, 2));
  if (auto* sprite = sign ? sign->GetBelow<engine::SpriteRenderer>() : nullptr) sprite->flipX = side < 0;
}

engine::Sequence RuvurizUvavodBehaviour::CastFire() {
  constexpr glm::vec3 kGunAbove{0, 8, 0};
  co_await BeginCast(PONTIFF_SPELLS::FIRE, castSignOffsetDistance);
  // Under the boss's own parent, the gun does not move or turn with him while it fires.
  fireMachineGun->Host().SetParent(Host().Parent());
  fireMachineGun->SetPosition(Position() + kGunAbove);
  fireMachineGun->StartAttack(GetTarget());
  co_await engine::Seconds(3);
  Driver().Cast(false);
}

engine::Sequence RuvurizUvavodBehaviour::CastLightning() {
  constexpr int kStrikes = 5;
  constexpr glm::vec3 kAside{2, 0, 0};
  co_await BeginCast(PONTIFF_SPELLS::LIGHTNING, castSignOffsetDistance);
  windArea->SetMaxForce();
  Entity->Sound("PlayWind_AUDIO");
  for (int strike = 0; strike < kStrikes; ++strike) {
    // Strikes 0, 2 and 4 fall on the player, and strikes 1 and 3 fall in pairs two units to either
    // side: seven areas in all.
    if (strike % 2 == 0) {
      lightningAttack->SummonAreaOnPoint(PlayerPosition());
    } else {
      lightningAttack->SummonAreaOnPoint(PlayerPosition() + kAside);
      lightningAttack->SummonAreaOnPoint(PlayerPosition() - kAside);
    }
    co_await engine::Seconds(engine::Random::Range(1.25f, 2.f));
    // First true for strike 3, as 6 > 5, so the pose ends before the last strike.
    if (strike * 2 > kStrikes) Driver().Cast(false);
  }
  windArea->SetMinForce();
  Entity->Sound("StopWind_AUDIO");
}

engine::Sequence RuvurizUvavodBehaviour::CastToxic() {
  constexpr int kOrbs = 10;
  constexpr float kAcceleration = 6;
  co_await BeginCast(PONTIFF_SPELLS::TOXIC, 1);
  for (int count = 0; count < kOrbs; ++count) {
    const engine::Object* point = bossfightPoints->GetRandomToxicPoint();
    // Without a point the volley ends early, but the cast flag is still lowered below.
    if (!point) break;
    if (AcceleratedProjectile* orb = ShootToxicOrb(point->Position(), kAcceleration)) {
      orb->bounceBackToTarget = true;  // the giant takes his orbs from the same pool, and switches this off
      orb->SetBouncebackData(&Host(), toxicOrbBounceBackOffset, kBouncebackDamage);
    }
    co_await engine::Seconds(0.8f);
  }
  Driver().Cast(false);
}

engine::Sequence RuvurizUvavodBehaviour::CastMagic() {
  constexpr int kShots = 8, kLastWhileCasting = 5;
  constexpr float kOffset = 0.7f;  // high and low in turn
  co_await BeginCast(PONTIFF_SPELLS::MAGIC, 1);
  // Taken once, so all eight shots fly the same way even if he turns meanwhile.
  const glm::vec2 dir(GetDirFromOrientation(), 0);
  for (int shot = 1; shot <= kShots; ++shot) {
    magicProjectileLauncher->Shoot(dir, glm::vec2(0, shot % 2 == 1 ? kOffset : -kOffset), 1);
    if (shot == kLastWhileCasting) Driver().Cast(false);
    co_await engine::Seconds(0.6f);
  }
}

// ---- ash chargers

void RuvurizUvavodBehaviour::CheckAshChargerSpawn() {
  _ashChargerSpawnCounter += engine::Time::delta;
  if (_ashChargerSpawnCounter < ashChargerSpawnLapse) return;
  // Set to zero and not lowered by the lapse: one long frame gives one charger, and the time left
  // over is dropped.
  _ashChargerSpawnCounter = 0;
  SpawnNewCharger();
}

void RuvurizUvavodBehaviour::SpawnNewCharger() {
  // Where no point is found this round has no charger, and the next try comes after a full lapse.
  if (const engine::Object* point = bossfightPoints->GetPointAwayOfZerizazu(PlayerPosition()))
    ashChargerSpawn->Spawn(point->Position(), GetDirToZerizazu(point->Position()), 0);
}

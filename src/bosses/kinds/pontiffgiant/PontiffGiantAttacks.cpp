/*
 * Holds the giant's attacks as coroutines: spells, beams and the moves of his sword. A spell or
 * beam pattern first awaits BeginCast, which shows a sign at both hands and waits, and then places
 * its areas or shots at the authored fight points. The attacks leave in restSeconds how long he is
 * to rest afterwards. The magic explosions and the mask attack share one launcher, so each moves
 * it before shooting. Sword attacks put the sword in MID_ACTION, and it must be sent back to
 * flying around when they are done.
 */
#include <glm/trigonometric.hpp>

#include "bosses/kinds/pontiffgiant/PontiffGiant.h"
#include "bosses/kinds/pontiffgiant/PontiffGiantBehaviour.h"
#include "bosses/kinds/pontiffgiant/PontiffSwordBehaviour.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "projectiles/AcceleratedProjectile.h"

using SwordState = PontiffSwordBehaviour::SWORD_STATES;

std::vector<glm::vec2> PontiffGiantBehaviour::PlacesOf(const Points& points, size_t first, size_t last) {
  if (last >= points.size()) engine::Warn("PontiffGiantBossfightPoints has too few points");
  std::vector<glm::vec2> places;
  // Both ends are included. If the list is too short, the places that exist are still returned:
  // asking for 3 to 4 of four points gives just point 3.
  for (size_t at = first; at <= last && at < points.size(); ++at) places.emplace_back(points[at]->Position());
  return places;
}

std::vector<glm::vec2> PontiffGiantBehaviour::Hands() const { return PlacesOf(bossfightPoints->magicPoints, 1, 2); }

// ---- spells

engine::Sequence PontiffGiantBehaviour::BeginCast(PONTIFF_SPELLS spellType, std::string_view sound) {
  for (const glm::vec2 hand : Hands()) PlaceSign(spellType, hand);
  if (!sound.empty()) Entity->Sound(sound);
  co_await engine::Seconds(kCastSeconds);
}

engine::Sequence PontiffGiantBehaviour::CastFire() {
  co_await BeginCast(PONTIFF_SPELLS::FIRE, "");
  for (const auto& gun : machineGuns) {
    gun->StartAttack(GetTarget());
    // The guns start a second apart, each asking for the target anew. With two guns the spell
    // lasts 2 + 5.5 seconds after the cast.
    co_await engine::Seconds(1);
  }
  co_await engine::Seconds(5.5f);
  restSeconds = 0.1f;
}

engine::Sequence PontiffGiantBehaviour::CastLightning() {
  restSeconds = 1;
  // This is a plain function that picks a coroutine, so the sword's state counts at the moment of
  // the call and not after the cast.
  return IsSwordDestroyed() ? SingleLightning() : LightningRows();
}

engine::Sequence PontiffGiantBehaviour::LightningRows() {
  co_await BeginCast(PONTIFF_SPELLS::LIGHTNING, "PlayBlueSpell_AUDIO");
  lightningAreas->SummonAreas(bossfightPoints->leftLimitTransform->Position(), {1, 0, 0});
  co_await engine::Seconds(3);
  lightningAreas->SummonAreas(bossfightPoints->rightLimitTransform->Position(), {-1, 0, 0});
  co_await engine::Seconds(1);
}

engine::Sequence PontiffGiantBehaviour::SingleLightning() {
  constexpr int kStrikes = 3;
  co_await BeginCast(PONTIFF_SPELLS::LIGHTNING, "PlayBlueSpell_AUDIO");
  for (int strike = 0; strike < kStrikes; ++strike) {
    if (strike > 0) co_await engine::Seconds(2);
    // The player's position is read anew for each strike, so the three strikes, at 0, 2 and 4
    // seconds after the cast, follow him.
    lightningAreas->SummonAreaOnPoint(glm::vec3(glm::vec2(PlayerPosition()), 0));
  }
}

engine::Sequence PontiffGiantBehaviour::CastToxic() {
  constexpr int kOrbs = 5;
  constexpr glm::vec2 kFirst{-9, 8.5f}, kStep{4.5f, 0};  // from the arena's centre
  constexpr float kAcceleration = 4;
  co_await BeginCast(PONTIFF_SPELLS::TOXIC, "PlayGreenSpell_AUDIO");
  for (int count = 0; count < kOrbs; ++count) {
    // The five orbs start 8.5 above the centre, at -9, -4.5, 0, 4.5 and 9 to its side.
    const glm::vec2 from = glm::vec2(bossfightPoints->fightCenterTransform->Position()) + kFirst + kStep * float(count);
    if (AcceleratedProjectile* orb = ShootToxicOrb(from, kAcceleration)) {
      // Asked for each orb, as the sword may change its state during the volley. An orb bounces
      // back to it only if it was flying around when that orb was shot.
      orb->bounceBackToTarget = sword->currentSwordState == SwordState::FLYING_AROUND;
      if (orb->bounceBackToTarget) orb->SetBouncebackData(&sword->Host(), {0, 0}, kBouncebackDamage);
    }
    co_await engine::Seconds(0.7f);
  }
  restSeconds = 2;
}

engine::Sequence PontiffGiantBehaviour::CastMagic() {
  co_await BeginCast(PONTIFF_SPELLS::MAGIC, "PlayPurpleSpell_AUDIO");
  // Started and not awaited, so both hands burst together and the spell itself ends before they
  // do.
  for (const glm::vec2 hand : Hands()) Start(MagicExplosion(hand, 0.8f));
  restSeconds = 2;
}

engine::Sequence PontiffGiantBehaviour::MagicExplosion(glm::vec2 point, float delay) {
  TakeFromPool(swordMagic, glm::vec3(point, 0));
  co_await engine::Seconds(delay);
  // He may have died during the delay.
  if (!IsDead()) MagicProyectileExplosion(point);
}

void PontiffGiantBehaviour::MagicProyectileExplosion(glm::vec2 point) {
  constexpr glm::vec2 kWays[] = {{-1, 0}, {1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
  magicProjectileLauncher->SetPosition(glm::vec3(point, 0));
  // Unit evens out the ways, as (1, 1) is longer than (1, 0).
  for (const glm::vec2 way : kWays) magicProjectileLauncher->Shoot(Projectile::Unit(way));
}

void PontiffGiantBehaviour::LaunchMaskOpenAttack() {
  constexpr int kPairs = 6;
  constexpr float kWidest = 170;  // degrees from straight up, which no pair reaches
  if (IsDead()) return;
  magicProjectileLauncher->SetPosition(Entity->DamageArea->Position());  // another spell may have moved it to a palm
  TakeFromPool(swordMagic, magicProjectileLauncher->Position());
  for (int pair = 0; pair < kPairs; ++pair) {
    // The pairs open at 0, 28.3, 56.7, 85, 113.3 and 141.7 degrees, mirrored left and right. Both
    // shots of the first pair go straight up.
    const float angle = glm::radians(kWidest * float(pair) / kPairs);
    magicProjectileLauncher->Shoot({-std::sin(angle), std::cos(angle)});
    magicProjectileLauncher->Shoot({std::sin(angle), std::cos(angle)});
  }
}

// ---- beams

void PontiffGiantBehaviour::SummonBeams(size_t first, size_t last) {
  for (const glm::vec2 place : PlacesOf(bossfightPoints->beamPoints, first, last))
    beamAttack->SummonAreaOnPoint(glm::vec3(place, 0));
}

engine::Sequence PontiffGiantBehaviour::BeamsOutwards() {
  constexpr float kBetween = 3;
  co_await BeginCast(PONTIFF_SPELLS::MAGIC, "PlayPurpleSpell_AUDIO");
  SummonBeams(0, 0);
  co_await engine::Seconds(kBetween);
  SummonBeams(1, 2);
  co_await engine::Seconds(kBetween);
  SummonBeams(3, 4);
  restSeconds = 2;
}

// The outward pattern in reverse and quicker: 4 seconds from first to last beam instead of 6.
engine::Sequence PontiffGiantBehaviour::BeamsInwards() {
  constexpr float kBetween = 2;
  co_await BeginCast(PONTIFF_SPELLS::MAGIC, "PlayPurpleSpell_AUDIO");
  SummonBeams(3, 4);
  co_await engine::Seconds(kBetween);
  SummonBeams(1, 2);
  co_await engine::Seconds(kBetween);
  SummonBeams(0, 0);
  restSeconds = 2;
}

// ---- the sword's attacks, which its destruction cuts short

engine::Sequence PontiffGiantBehaviour::Slashes(int count) {
  constexpr glm::vec2 kWindUpFromPlayer{4, 6};
  sword->ChangeSwordState(SwordState::MID_ACTION);
  for (; count > 0; --count) {
    // The sword winds up 6 above the player and 4 to the side. With him at (10, 0), a SideOfPlayer
    // of 1 gives (6, 6) and -1 gives (14, 6).
    const glm::vec2 place = glm::vec2(PlayerPosition()) + kWindUpFromPlayer * glm::vec2(-sword->SideOfPlayer(), 1);
    co_await sword->Move(place, 1.5f);
    // Raised before the slash begins; set afterwards, it could overwrite an early end and the loop
    // below would wait forever.
    _swordSlashes = true;
    sword->Slash();
    while (_swordSlashes) co_await engine::NextFrame();
  }
  sword->BackToFlyingAround();
  restSeconds = 0.5f;
}

engine::Sequence PontiffGiantBehaviour::Plunge() {
  sword->ChangeSwordState(SwordState::MID_ACTION);
  sword->Plunge();
  // A fixed wait, not tied to the landing. OnSwordPlungeFinished is what sends the sword back to
  // flying around.
  co_await engine::Seconds(6);
  restSeconds = 0.1f;
}

void PontiffGiantBehaviour::OnSwordPlungeFinished() {
  // One origin, a unit above the sword, serves both waves, which run left and right from it.
  const glm::vec3 origin(sword->Position().x, sword->Position().y + 1, 0);
  magicShockwave->SummonAreas(origin, {1, 0, 0});
  magicShockwave->SummonAreas(origin, {-1, 0, 0});
  Shake();
  sword->BackToFlyingAround();
}

/*
 * Carries out the attacks that the master orders. Spear volleys, mace throws and forced waits
 * share one coroutine handle, so a new order cuts off the last, while summoning has its own handle
 * and can run beside them. Each attack ends in ActionFinished, which frees the body and reports to
 * the master; for the mace that call comes from the projectile's path and not from the throwing
 * sequence.
 */
#include "bosses/framework/BossAttackWarning.h"
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/FloatingWeapon.h"
#include "bosses/kinds/anguish/SingleAnguishBehaviour.h"
#include "bosses/kinds/anguish/TrinityMinion.h"
#include "core/PoolManager.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/tween/Tween.h"

using WeaponState = FloatingWeapon::FLOATING_WEAPON_STATES;

// A stopped sequence never reaches its own ActionFinished, so the report is left to the one that
// replaces it.
void SingleAnguishBehaviour::SetCurrentCoroutine(engine::Sequence next) {
  if (currentCoroutine) engine::Note(">>>>STOPPING CURRENT COROUTINE");
  currentCoroutine.Stop();
  engine::Note(">>NEW COROUTINE");
  Start(std::move(next), currentCoroutine);
}

void SingleAnguishBehaviour::ForceWait(float seconds) {
  // By now ThrowMace has ended, so stopping the coroutine would not bring the mace back. It is
  // caught where it flies.
  if (auto* flying = maceAttack ? maceAttack->GetCurrentProjectile() : nullptr; flying && flying->IsFollowing()) {
    flying->Stop();
    flying->ForceDestroy();
    CatchMace(flying->Position());
  }
  currentState = BOSS_STATES::WAITING;
  SetCurrentCoroutine(WaitingPeriod(seconds));
}

engine::Sequence SingleAnguishBehaviour::WaitingPeriod(float seconds) {
  co_await engine::Seconds(seconds);
  ActionFinished();
}

// ---- the spear

void SingleAnguishBehaviour::IssueSpearAttack(int n, float delay) { SetCurrentCoroutine(Volley(n, delay)); }

engine::Sequence SingleAnguishBehaviour::Volley(int shots, float aimTime) {
  constexpr float kRecoverySeconds = 0.75f;
  // At least one shot is made, even for a count of 0. With an aimTime of 1, two shots take 2 ×
  // 2.37 = 4.74 seconds.
  do {
    co_await PreparingSpearAttack(aimTime);
    ShootSpear();
    co_await engine::Seconds(kRecoverySeconds);
  } while (--shots > 0);
  spear->ChangeState(WeaponState::FLOATING);
  spear->Show(true);
  ActionFinished();
}

engine::Sequence SingleAnguishBehaviour::PreparingSpearAttack(float aimTime) {
  spear->ChangeState(WeaponState::AIMING);
  // The previous shot of a volley has hidden it.
  if (spear->hidden) spear->Show(true);
  Entity->Sound("PlayLanceCharge");
  spear->AimToPlayer();
  co_await engine::Seconds(aimTime);
  // The angle freezes here, 0.62 seconds before the shot, so the line shown next marks the way the
  // shot will really take.
  spear->ChangeState(WeaponState::STOP);
  if (engine::Object* line = TakeFromPool(spearStartFx, spear->Position(), spear->Host().Rotation()))
    line->SetParent(&spear->Host());
  Entity->Sound("PlayLanceShot");
  co_await engine::Seconds(0.22f);
  attackWarning->ShowWarning(spear->Position());
  co_await engine::Seconds(0.4f);
}

void SingleAnguishBehaviour::ShootSpear() {
  engine::Note("SPEAR ATTACK");
  const glm::vec3 way = spear->Host().Right();
  spear->Hide(true);
  for (engine::Object* crashed : spearAttack->Shoot(spear->Position(), way))
    crashed->SetParent(Host().Parent());  // so that it goes with the level
  // Only the picture recoils: a tween of the body would keep it from rising with the shaft.
  engine::Object& picture = Entity->SpriteRenderer->Host();
  // An earlier recoil is finished first, so that the new one starts from the picture's resting
  // place.
  engine::Tween::Complete(picture);
  engine::Tween::PunchPosition(picture, -0.5f * way, 0.8f, 2, 1);
}

// ---- the mace

float SingleAnguishBehaviour::MaceWindUp() const {
  const auto found =
      std::ranges::find(attacksConfiguration, ANGUISH_ATTACKS::MACE, &SingleAnguishAttackConfig::attackType);
  // Without an entry for MACE the throw comes at once.
  return found == attacksConfiguration.end() ? 0 : found->preparationSeconds;
}

void SingleAnguishBehaviour::IssueMaceAttack() {
  const SplinePointInfo& path = bossfightConfig->GetMaceSplineInfo();
  const glm::vec2 way = path.spline->DirectionAt(0);
  // The weapon's own movement lasts exactly as long as the wait in ThrowMace.
  engine::Tween::PunchPosition(mace->Host(), {way, 0}, MaceWindUp(), 1, 1, {.ease = engine::Ease::InCubic});
  SetCurrentCoroutine(ThrowMace(&path));
}

void SingleAnguishBehaviour::IssueMaceSurroundAttack() { SetCurrentCoroutine(ThrowMace(&maceSurroundInfo)); }

// Only the address is kept across the wait, so the path info must outlive it. There is no report
// at the end: the body stays busy until OnProjectilePathFinished.
engine::Sequence SingleAnguishBehaviour::ThrowMace(const SplinePointInfo* path) {
  currentState = BOSS_STATES::MID_ACTION;
  attackWarning->ShowWarning(Position());
  co_await engine::Seconds(MaceWindUp());
  // Hidden without animation, because the projectile takes its place in the same moment.
  mace->Hide(false);
  maceAttack->Shoot(*path->spline, path->speedCurve, path->time, Position());
  Entity->Sound("PlayMace");
}

void SingleAnguishBehaviour::OnProjectilePathFinished(BossSplineFollowingProjectileAttack& attack) {
  CatchMace(attack.lastPosition);
  ActionFinished();
}

// Undoes Hide(false) from the throw, at the place where the projectile ended, so the weapon floats
// back from there.
void SingleAnguishBehaviour::CatchMace(glm::vec2 place) {
  Entity->Sound("StopMace");
  mace->SetPosition({place, 0});
  mace->Show(false);
}

// ---- the minions

void SingleAnguishBehaviour::IssueShieldAttack() {
  _summons.Stop();
  Start(SummonMinions(), _summons);
}

engine::Sequence SingleAnguishBehaviour::SummonMinions() {
  constexpr int kMinions = 3;
  constexpr float kAppearAfter = 1, kBetween = 0.5f;  // seconds
  const engine::Callback<> onSpawnFinished(this, &SingleAnguishBehaviour::ActionFinished);
  for (int i = 0; i < kMinions; ++i) {
    // A refused spawn still costs its half second, so the sequence reports after 1.5 seconds
    // however many minions came.
    if (Enemy* minion = shieldAttack->Spawn(Position(), Host().Right(), kAppearAfter, onSpawnFinished)) {
      Entity->Sound("PlaySpawn");
      minion->Need<TrinityMinionBehaviour>().SetTarget(GetTarget());
    } else {
      engine::Note("No minion is summoned: there are too many");
    }
    co_await engine::Seconds(kBetween);
  }
  ActionFinished();
}

// The sequence stops first, or it could summon another minion after the others are gone. Bodies
// without a shield attack pass through harmlessly.
void SingleAnguishBehaviour::EndSummons() {
  _summons.Stop();
  if (shieldAttack) shieldAttack->DestroyAllSpawned();
}

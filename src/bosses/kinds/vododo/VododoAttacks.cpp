/*
 * Runs the boss's attacks as coroutines, which await a preparation and then a movement, a
 * projectile or a fixed delay, and set the animator, sword, sounds and effects in between. Longer
 * attacks are chains of smaller coroutines, while explosions are started without being awaited and
 * so run alongside. The sword carries state from one attack to another: the toss leaves it in the
 * wall and ends in NO_SWORD, and the recovery begins where it hangs and ends in SWORD. Remaining
 * health alters the plunges and the recovery.
 */
#include <cmath>

#include "bosses/kinds/vododo/Vododo.h"
#include "bosses/kinds/vododo/VododoBehaviour.h"
#include "bosses/kinds/vododo/VododoBossFightPoints.h"
#include "bosses/kinds/vododo/VododoSwordBehaviour.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "screen/ScreenFreezeManager.h"

// ---- dashes

static constexpr float kShortOfWall = 0.5f;
static constexpr float kGlintHeight = 2.4f;

engine::Sequence VododoBehaviour::DashAttack() {
  constexpr float kDistance = 20;
  SetGhostTrails(true);
  Entity->Sound("PlayPreDash");
  Driver().BigDashPreparation();
  // The guard goes up before the wait, so it covers the preparation as well as the dash. It comes
  // down after the dash, or earlier in OnDashBlocked.
  Entity->IsGuarding = true;
  FaceTarget();
  _effects->ShowGlint(1.2f, kGlintHeight);
  co_await engine::Seconds(GetAttackConfig(DASH).preparationSeconds);
  engine::Note("Vododo: DASH ATTACK");
  Entity->Sound("PlayBigDash");
  co_await Dash(dashAttack, SignOf(Entity->Status.Orientation), kDistance, kShortOfWall);
  SetGhostTrails(false);
  Entity->IsGuarding = false;
}

void VododoBehaviour::OnDashBlocked(BossDashAttack&) {
  constexpr float kTimeScale = 0.1f, kSeconds = 1;
  ScreenFreezeManager::SlowTime(kTimeScale, kSeconds, BodyAs<Vododo>().slowTimeCurve);
  // Dropped here at once, since DashAttack lowers the guard only when its awaited dash has
  // returned.
  Entity->IsGuarding = false;
}

engine::Sequence VododoBehaviour::NDashAttack() {
  // The count is tested after a dash, so 3 gives three dashes, and 0 still gives one.
  dashRemainings = GetAttackConfig(MULTIDASH).multiAttackTimes;
  do co_await PreparingMultiDash();
  while (--dashRemainings >= 1);
}

engine::Sequence VododoBehaviour::PreparingMultiDash() {
  constexpr float kDistance = 8, kExplodingShare = 0.8f, kExplodingRadius = 0.6f;
  constexpr int kExplosions = 20;
  const VododoAttackConfig config = GetAttackConfig(MULTIDASH);
  FaceTarget();
  // The direction is fixed before the wait, so a player who crosses over during the preparation is
  // not followed.
  const float way = WayToTarget();
  // Not awaited: with a preparation of 1 second the explosions spread over the first 0.8, about
  // one every 0.04, and leave a short calm before the dash.
  Start(RandomExplosions(kExplodingShare * config.preparationSeconds, kExplosions, kExplodingRadius));
  ghostTrail->EnableGhostTrail = true;
  Entity->Sound("PlayPreDash");
  Driver().BigDashPreparation();
  _effects->ShowRedGlint(1.2f, kGlintHeight);
  co_await engine::Seconds(config.preparationSeconds);
  engine::Note("Vododo: NDASH ATTACK");
  Entity->Sound("PlaySwordlessDash");
  co_await Dash(multiDashAttack, way, kDistance, kShortOfWall);
  ghostTrail->EnableGhostTrail = false;
}

// ---- plunges

void VododoBehaviour::WarnOfPlunge() { _effects->ShowRedGlint(0, 0.2f); }

engine::Sequence VododoBehaviour::TeleportAttack() {
  constexpr float kAbove = 3.5f;
  // The sword stays hidden through the teleport and the plunge; PreparePlungeAttack shows it again
  // at its end, so the two belong together.
  sword->SetVisible(false);
  engine::Note("Vododo: Teleport OUT");
  Driver().TeleportOut();
  co_await Teleport(teleportAttack, Entity->Target, kAbove);
  SetReversed(false);
  Driver().TeleportIn();
  co_await PreparePlungeAttack();
}

engine::Sequence VododoBehaviour::PreparePlungeAttack() {
  WarnOfPlunge();
  co_await engine::Seconds(GetAttackConfig(TELEPORT).preparationSeconds);
  engine::Note("Vododo: PLUNGE ATTACK");
  Entity->Sound("PlayPlunge");
  co_await Plunge(plungeAttack);
  AllowBothSides();
  sword->SetVisible(true);
}

engine::Sequence VododoBehaviour::MultiTeleportAttack() {
  const VododoAttackConfig config = GetAttackConfig(MULTI_TELEPORT);
  Driver().TeleportOut();
  co_await engine::Seconds(config.preparationSeconds);
  const float life = GetHealthPercentage();
  // Each comparison adds 0 or 1: with 3 configured, a life of 0.5 gives 4 plunges and 0.2 gives 5.
  // Health is read once for the count, but afresh in each round for speed and aim.
  multiTeleportAttackNumber = config.multiAttackTimes + (life < 0.75f) + (life < 0.25f);
  do {
    co_await PreparingMultiTeleport();
    co_await MultiPlungeAttack();
  } while (--multiTeleportAttackNumber >= 1);
}

// Below half life he is quicker; below a quarter he no longer aims at the player.
engine::Sequence VododoBehaviour::PreparingMultiTeleport() {
  constexpr float kOnFloorSeconds = 0.1f, kHoverSeconds = 0.3f, kAbove = 4;
  co_await engine::Seconds(kOnFloorSeconds);
  Driver().TeleportOut();
  const float goneSeconds = GetHealthPercentage() >= 0.5f ? 1.2f : 0.9f;
  co_await engine::Seconds(goneSeconds);

  engine::Ref<engine::Object> target = GetHealthPercentage() < 0.25f ? Points().GetTeleportPlungeTransform() : nullptr;
  // The player is the fallback too when the fight points offer no place.
  if (!target) target = Entity->Target;
  co_await Teleport(multiTeleportAttack, target, kAbove);
  engine::Note("Vododo: MULTI Teleport IN");
  Driver().ResetTeleport();
  Driver().TeleportIn();
  WarnOfPlunge();
  co_await engine::Seconds(kHoverSeconds);
}

engine::Sequence VododoBehaviour::MultiPlungeAttack() {
  engine::Note("Vododo: MULTI PLUNGE ATTACK");
  Entity->Sound("PlayPlunge");
  co_await Plunge(multiPlungeAttack);
  OnMultiPlungeAttackFinished();
}

// Below half life each landing raises the melt.
void VododoBehaviour::OnMultiPlungeAttackFinished() {
  // The number counts down, because the loop lowers it after this call: four plunges are noted as
  // 4, 3, 2, 1.
  engine::Note("Vododo: PLUNGE ATTACK FINISHED NUMBER:" + std::to_string(multiTeleportAttackNumber));
  if (GetHealthPercentage() >= 0.5f) return;
  // One row runs to each side of the landing.
  landingAreaSummon->SummonAreas({1, 0, 0});
  landingAreaSummon->SummonAreas({-1, 0, 0});
}

// ---- the throw from the ceiling

engine::Sequence VododoBehaviour::PathThrowAttack() {
  const SplinePointInfo hang = Points().GetHangPointInfo(currentHang);
  // Leaving here, before the sword spins or sounds, means there is nothing to undo.
  if (!hang.spline) co_return engine::Warn("Vododo hangs at no point with a spline");
  // He looks against the course of the spline: at x 0, with a spline from x 2 to x 6, the point
  // looked at is x -4.
  LookAtTarget(Position() - (hang.spline->PointAt(1) - hang.spline->PointAt(0)));
  sword->SetSpinning(true);
  Entity->Sound("PlaySpinSword");
  co_await PreparingPathThrow();
}

engine::Sequence VododoBehaviour::PreparingPathThrow() {
  constexpr float kThrowSeconds = 0.6f;
  co_await engine::Seconds(GetAttackConfig(PATH_THROW).preparationSeconds);
  Driver().Throw();
  co_await engine::Seconds(kThrowSeconds);

  // The spline is used without a test, relying on the one in PathThrowAttack, so currentHang must
  // keep its value during the waits above.
  const SplinePointInfo hang = Points().GetHangPointInfo(currentHang);
  splineThrowAttack->Shoot(*hang.spline, hang.speedCurve, hang.time, sword->Position(), hang.spline->PointAt(1));
  splineThrowAttack->OnPathAdvanced.Add(this, &VododoBehaviour::OnProjectilePathAdvanced);
  ToggleShowSword(false);
  // The projectile may vanish, be deactivated or finish its path, and any of the three ends the
  // wait and gives him the sword back.
  const engine::Ref<SplineFollowingProjectile> flying = splineThrowAttack->GetCurrentProjectile();
  while (flying && flying->Host().Active() && flying->IsFollowing()) co_await engine::NextFrame();
  sword->SetSpinning(false);
  ToggleShowSword(true);
}

void VododoBehaviour::OnProjectilePathAdvanced(BossSplineFollowingProjectileAttack&, float maxS, float elapS) {
  constexpr float kEndingSeconds = 1;
  if (maxS - elapS >= kEndingSeconds) return;
  // Removing the handler lets the ending be triggered once per throw: on a path of 4 seconds, the
  // first call after 3 does it and later advances are no longer heard.
  splineThrowAttack->OnPathAdvanced.Remove(this, &VododoBehaviour::OnProjectilePathAdvanced);
  Entity->Sound("EndSwordSpinSound");
}

// ---- into the wall, and out of it

static constexpr float kBackSeconds = 0.4f;  // from appearing in the centre to the waiting period

// After the preparation the delays add up to 4.55 seconds, and the state changes only after the
// last of them. The order matters for the sword: it follows him to the wall, is released in
// TossAttackAnticipation, and is then placed by SetSwordOnWall.
engine::Sequence VododoBehaviour::TossAttack() {
  constexpr float timeBeforeReappear = 0.4f, timeBeforeGrabsSword = 0.4f, timeGrabLoopAnticipation = 0.6f;
  constexpr float timeProjectileAppears = 0.25f, timeTrailAppears = 0.5f, timeVododoBackToCenter = 2;
  constexpr float kLineSeconds = 0.8f;
  constexpr int kExplosionsInLine = 10;
  co_await engine::Seconds(GetAttackConfig(SWORD_TOSS).preparationSeconds);
  Driver().TeleportOutSword();
  Driver().SetToss(true);
  sword->SetVisible(false);
  co_await engine::Seconds(timeBeforeReappear);

  sword->doFollow = true;
  BeforeTossTeleportInWall();
  co_await engine::Seconds(timeBeforeGrabsSword);
  TossAttackAnticipation();
  co_await engine::Seconds(timeGrabLoopAnticipation);
  Driver().Throw();
  Entity->Sound("PlayToss");
  co_await engine::Seconds(timeProjectileAppears);

  const glm::vec2 origin = glm::vec2(Position()) + glm::vec2(-1, 0.5f);
  const SplinePointInfo spiral = Points().spiralPointInfo;
  // Without a spiral spline just this projectile is left out; the rest of the toss goes on.
  if (spiral.spline) splineThrowAttack->Shoot(*spiral.spline, spiral.speedCurve, spiral.time);
  // The line takes 0.8 seconds and the shot comes after 0.5, so explosions still appear for about
  // 0.3 seconds after the sword is in the wall.
  Start(EffectsInLine(origin, Points().GetSwordWallPoint().Position(), kExplosionsInLine, kLineSeconds));
  co_await engine::Seconds(timeTrailAppears);
  instantProjectileAttack->Shoot(origin, {SignOf(Entity->Status.Orientation), 0});
  Entity->Sound("PlayHitWall");
  SetSwordOnWall();
  co_await engine::Seconds(timeVododoBackToCenter);

  AfterTossReposition();
  co_await engine::Seconds(kBackSeconds);
  SetVododoState(VODODO_STATE::NO_SWORD);
}

void VododoBehaviour::BeforeTossTeleportInWall() {
  SetReversed(false);
  // With no toss point he reappears where he already is.
  AppearAt(Points().GetTossPoint().value_or(Position()));
  Driver().TeleportInSword();
  Turn(EntityOrientation::Left);
}

void VododoBehaviour::TossAttackAnticipation() {
  ToggleShowSword(false);
  sword->doFollow = false;
}

void VododoBehaviour::AfterTossReposition() {
  AppearAt(Points().GetCenter());
  Driver().TeleportIn();
  Driver().SetToss(false);
}

void VododoBehaviour::SetSwordOnWall() {
  const engine::Object& wall = Points().GetSwordWallPoint();
  sword->SetSpinning(false);
  Points().ActivateWallMask(true);
  // Following must be off by now, or the sword could be drawn away from the wall to him.
  sword->SetPosition(wall.Position());
  sword->Host().SetTurn(wall.Turn());
  sword->SetReversed(false);
  sword->SetVisible(true);
  ToggleShowSword(true);
}

engine::Sequence VododoBehaviour::SwordRecoveryAttack() {
  constexpr float kGoneSeconds = 1.6f, kPullingSeconds = 1.4f, kRowSeconds = 1.6f;
  Driver().TeleportOutSword();
  co_await engine::Seconds(kGoneSeconds);

  // The sword's own place is used, so it must not have moved since SetSwordOnWall put it there.
  AppearAt(sword->Position());
  Driver().TeleportInSword();
  Turn(EntityOrientation::Right);
  ToggleShowSword(false);
  sword->doFollow = false;
  co_await engine::Seconds(kPullingSeconds);

  ToggleShowSword(true);
  sword->SetVisible(false);
  // Must come before SummonAreas, so that the row is made with the new number of areas.
  SetAreaAttackValuesFromHP();
  Entity->Sound("PlayToss");
  areaSummonAttack->SummonAreas({SignOf(Entity->Status.Orientation), 0, 0});
  Points().ActivateWallMask(false);
  engine::Note("Vododo: SWORD RECOVERY ATTACK");
  co_await engine::Seconds(kRowSeconds);

  AppearAt(Points().GetCenter());
  Driver().TeleportIn();
  // Following resumes 0.4 seconds before the sword is shown, so its way back to him is not seen.
  sword->doFollow = true;
  co_await engine::Seconds(kBackSeconds);
  sword->SetVisible(true);
  SetVododoState(VODODO_STATE::SWORD);
}

void VododoBehaviour::SetAreaAttackValuesFromHP() {
  constexpr float kAtFullLife = 5;
  // The number runs from 5 at full life to _originAreas at none. With an origin of 10, half life
  // gives 7.5 and so 8 areas; with an origin of 8 it gives 6.5 and so 6.
  const float areas = engine::Lerp(kAtFullLife, float(_originAreas), 1 - GetHealthPercentage());
  areaSummonAttack->totalAreas = int(std::nearbyint(areas));  // a half goes to the even neighbour
}

// ---- explosions, which hurt nobody; at most one in a frame

engine::Sequence VododoBehaviour::RandomExplosions(float seconds, int totalExplosions, float radius) {
  int count = 0;
  for (float elapsed = 0; elapsed < seconds;) {
    elapsed += engine::Time::delta;
    // An explosion is due when the elapsed share passes count / totalExplosions, so the first
    // comes in the first frame that takes any time. A long frame still makes one: if a quarter of
    // 20 is due at once, the others follow in later frames, and those left when time runs out are
    // dropped. With 0 seconds the loop is never entered, so nothing is divided by zero.
    if (elapsed / seconds > float(count) / float(totalExplosions)) {
      ++count;
      const float x = engine::Random::Range(-radius, radius), y = engine::Random::Range(-radius, radius);
      // His position is read for each explosion, so the cloud goes with him if he moves.
      CreateExplosion(glm::vec2(Position()) + glm::vec2(x, y));
    }
    co_await engine::NextFrame();
  }
}

engine::Sequence VododoBehaviour::EffectsInLine(glm::vec2 origin, glm::vec2 end, int explosions, float seconds) {
  int count = 0;
  for (float elapsed = 0; elapsed < seconds;) {
    elapsed += engine::Time::delta;
    if (elapsed / seconds > float(count) / float(explosions)) {
      ++count;
      // The place depends on elapsed time and not on the count, so a slow frame leaves a gap in
      // the line instead of holding it back.
      CreateExplosion(engine::Lerp(origin, end, elapsed / seconds));
    }
    co_await engine::NextFrame();
  }
}

void VododoBehaviour::CreateExplosion(glm::vec2 p) { TakeFromPool(vFXExplosion, {p, 0}); }

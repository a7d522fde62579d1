/*
 * Runs Vododo's fight around his attacks: it registers a coroutine for each, brings him in,
 * teleports him to where an attack starts, and tidies up when he dies. RepositionFor chooses the
 * place and PrepareAndReposition carries him there, ending in OnRepositionFinished. Meanwhile the
 * teleport clips switch his colliders and shadow off and on again. Hanging upside down is kept in
 * the sprite's flipY, from which LateTick derives the sprite's offset.
 */
#include "bosses/kinds/vododo/VododoBehaviour.h"

#include "bosses/kinds/vododo/Vododo.h"
#include "bosses/kinds/vododo/VododoBossFightPoints.h"
#include "bosses/kinds/vododo/VododoSwordBehaviour.h"
#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "progression/GameModeManager.h"

DESCRIBE(VododoBehaviour,
         FIELDS(reversedLocalPositionOffset, sword, multiPlungeAttack, splineThrowAttack, areaSummonAttack,
                landingAreaSummon, instantProjectileAttack, ngPlusAttacksConfiguration, vFXExplosion)
             CALLS(LaunchTossAction, LaunchRecoverAction, GetActionsCounter, ResetActionsCounter, GetVododoState,
                   GetVODODO_STATE, SetVododoState))

void VododoBehaviour::OnAwake() {
  constexpr int kExplosions = 16;
  SwordBossBrain::OnAwake();
  ghostTrail = Host().GetBelow<GhostTrailGenerator>();
  _effects = Host().GetBelow<ClipEffects>();
  PreparePoolOnce(vFXExplosion, kExplosions);
  dashAttack->OnDashBlockedEvent.Add(this, &VododoBehaviour::OnDashBlocked);

  AddAttack(DASH, &VododoBehaviour::DashAttack);
  AddAttack(MULTIDASH, &VododoBehaviour::NDashAttack);
  AddAttack(TELEPORT, &VododoBehaviour::TeleportAttack);
  AddAttack(PATH_THROW, &VododoBehaviour::PathThrowAttack);
  AddAttack(SWORD_TOSS, &VododoBehaviour::TossAttack);
  AddAttack(MULTI_TELEPORT, &VododoBehaviour::MultiTeleportAttack);
  AddAttack(SWORD_RECOVERY, &VododoBehaviour::SwordRecoveryAttack);
}

void VododoBehaviour::SetAttacksConfiguration() {
  // The list is replaced as a whole, not merged. In other modes the ordinary one stays.
  if (Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS))
    attacksConfiguration = ngPlusAttacksConfiguration;
}

void VododoBehaviour::OnStart() {
  SetAttacksConfiguration();
  // Before a first point has been drawn, either side will do. With no side allowed, a draw would
  // find nothing.
  AllowBothSides();
  _originAreas = areaSummonAttack->totalAreas;
}

VododoAnimatorInyector& VododoBehaviour::Driver() const {
  // The cast is not checked, so the driver on his object must be of this type.
  return static_cast<VododoAnimatorInyector&>(SwordBossBrain::Driver());
}

VododoBossFightPoints& VododoBehaviour::Points() const { return *BodyAs<Vododo>().BossFightPoints; }

// ---- from the intro to the death

// His sword appears above him and comes whirling down to his side.
engine::Sequence VododoBehaviour::Intro() {
  constexpr glm::vec3 kAbove{0, 5, 0};
  const glm::vec3 side = sword->Position();
  // The authored place is both the goal and the base of the start: a sword placed at height 2
  // begins at 7 and comes down to 2.
  sword->SetPosition(side + kAbove);
  sword->SetVisible(true);
  sword->SetSpinning(true);
  // This must follow SetSpinning, which also changes the sword's state. The other way round, the
  // drift would be replaced at once by plain following.
  sword->GoToPoint(side);
  co_await SwordBossBrain::Intro();
  sword->SetSpinning(false);
  StartBehaviour();
}

engine::Sequence VododoBehaviour::WaitingPeriod(float seconds) {
  FaceTarget();
  co_await SwordBossBrain::WaitingPeriod(seconds);
}

void VododoBehaviour::LaunchRandomAction() {
  // Only draws are counted here. A toss or a recovery goes straight to LaunchAction and leaves the
  // counter alone.
  ++actionsCounter;
  SwordBossBrain::LaunchRandomAction();
}

void VododoBehaviour::StartAttackAction() {
  Driver().ResetHurt();
  SwordBossBrain::StartAttackAction();
}

void VododoBehaviour::Idle() {
  engine::Note("Vododo: IDLE");
  StopMovement();
}

void VododoBehaviour::Damage() {
  // A hit in the middle of an action still counts but shows no hurt clip, and StartAttackAction
  // withdraws a request made just before the attack.
  if (currentState != BOSS_STATES::MID_ACTION) Driver().Hurt();
}

void VododoBehaviour::Death() {
  engine::Note("DEATH REACHED");
  // Death can break off an attack halfway, so whatever one may have left on is undone here: the
  // trails, the upside-down pose and the shown sword.
  SetGhostTrails(false);
  SetReversed(false);
  ToggleShowSword(false);
  Entity->Sound("StopAll");
  // A thrown sword may still be on its path. It flies on, but with a damage of 0.
  if (SplineFollowingProjectile* flying = splineThrowAttack->GetCurrentProjectile())
    splineThrowAttack->SetProjectileWeaponDamage(*flying, 0);
  SwordBossBrain::Death();
}

// ---- going elsewhere

bool VododoBehaviour::RepositionFor(VODODO_ATTACKS atk) {
  // Attacks other than these three start where he stands, and so get false. A hang or dash point
  // also replaces currentPoint: if the drawn one allows only RIGHT next, the following draw is
  // held to the right. A toss leaves currentPoint as it was.
  std::optional<glm::vec3> point;
  if (atk == SWORD_TOSS) point = Points().GetTossPoint();
  // Assigns and tests in one go. If no ceiling point fits, currentHang becomes null and he does
  // not move.
  if (atk == PATH_THROW && (currentHang = Points().GetHangTransform(currentPoint.nextValidPoints))) {
    currentPoint = Points().GetHangPointInfo(currentHang);
    point = currentHang->Position();
  }
  if (engine::Object* start = atk == DASH ? Points().GetDashPointTransform(currentPoint.nextValidPoints) : nullptr) {
    currentPoint = Points().GetDashPointInfo(start);
    point = start->Position();
  }
  if (point) Reposition(*point);
  return point.has_value();
}

void VododoBehaviour::Reposition(glm::vec3 point) {
  LookAtTarget(point);
  engine::Note("Vododo: REPOSITION");
  Start(PrepareAndReposition(point));
}

engine::Sequence VododoBehaviour::PrepareAndReposition(glm::vec3 point) {
  constexpr float kOutSeconds = 0.8f, kInSeconds = 0.4f;
  sword->SetVisible(false);
  Driver().TeleportOut();
  co_await engine::Seconds(kOutSeconds);
  // He turns over while he is gone, 0.8 seconds after the start, so nobody sees the flip. The
  // configuration of the coming attack must be in _lastAttackConfig by then.
  SetReversed(_lastAttackConfig.invertedReposition);
  AppearAt(point);
  Driver().TeleportIn();
  // Facing depends on where he stands, so it has to wait until he has been moved.
  FaceTarget();
  co_await engine::Seconds(kInSeconds);
  Driver().Landing();
  sword->SetVisible(true);
  OnRepositionFinished();
}

void VododoBehaviour::AppearAt(glm::vec3 point) {
  SetPosition({point.x, point.y, 0});
  Entity->Sound("PlayTeleportIn");
}

void VododoBehaviour::OnTeleportOutAnimationStarts() {
  // The colliders stay off until OnTeleportInAnimationFinished, so the graph must reach both calls
  // in turn.
  BodyAs<Vododo>().ActivateColliders(false);
  Entity->Sound("PlayTeleportOut");
  Entity->Status.CastShadow = false;
}

void VododoBehaviour::OnTeleportInAnimationFinished() {
  Entity->Status.CastShadow = true;
  BodyAs<Vododo>().ActivateColliders(true);
}

// ---- how he is shown

void VododoBehaviour::SetReversed(bool reversed) {
  Entity->SpriteRenderer->flipY = reversed;
  sword->SetReversed(reversed);
}

void VododoBehaviour::LateTick() {
  engine::SpriteRenderer& sprite = *Entity->SpriteRenderer;
  // Read from the sprite itself, so that the offset agrees with what is drawn, whoever flipped it.
  // It is written only when it differs.
  const glm::vec3 offset(sprite.flipY ? reversedLocalPositionOffset : glm::vec2(0), 0);
  if (sprite.Host().LocalPosition() != offset) sprite.Host().SetLocalPosition(offset);
}

// Switches the whole object, whereas SetVisible only sets a flag in the sword's animator.
void VododoBehaviour::ToggleShowSword(bool show) { sword->Host().SetActive(show); }

void VododoBehaviour::SetGhostTrails(bool on) {
  ghostTrail->EnableGhostTrail = on;
  sword->SetGhostTrail(on);
}

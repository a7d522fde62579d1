/*
 * Moves the sword by two means that must not overlap: steering in OnUpdate while it is
 * FLYING_AROUND, and tweens for everything else. A slash runs from Slash to Swing to
 * OnMeleeAttackFinished, a plunge from Plunge to Fall to PlungeFinished, each step started by the
 * end of the tween before it. Slash, Plunge and Move don't change the state themselves, so the
 * caller has to take the sword out of FLYING_AROUND first, or the steering would work against the
 * tweens. Each new action begins by killing the old tweens.
 */
#include "bosses/kinds/pontiffgiant/PontiffSwordBehaviour.h"

#include <glm/geometric.hpp>

#include "bosses/kinds/pontiffgiant/PontiffGiant.h"
#include "bosses/kinds/pontiffgiant/PontiffSword.h"
#include "core/LogicManager.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"

using engine::Ease;
using engine::Tween;

DESCRIBE(PontiffSwordBehaviour,
         FIELDS(parentOfTrails, eyeTransform, meleeAttack, bossfightPoints, motionChecker, preSlashAngle,
                anticipationDuration, attackDuration, plungeDuration, anticipationEasing, attackEasing, slashXMovement,
                slashYMovement, filter, rotatingFreq, maxAngle, rotationDampFactor, normalHeight, accel, maxSpeed,
                chasingOffset))

void PontiffSwordBehaviour::OnStart() {
  _effects = Host().GetBelow<ClipEffects>();
  meleeAttack->OnMeleeAttackGuarded.Add(this, &PontiffSwordBehaviour::OnMeleeAttackGuarded);
}

void PontiffSwordBehaviour::ChangeSwordState(SWORD_STATES state) {
  currentSwordState = state;
  // The tilt follows a sine of this counter, so each drift begins swaying from upright.
  if (state == SWORD_STATES::FLYING_AROUND) _flyAroundCounter = 0;
}

glm::vec2 PontiffSwordBehaviour::GetDirToZerizazu(glm::vec2 from) const {
  // Without a player the way is zero, which SideOfPlayer turns into 1.
  return Core::Logic->Zerizazu ? glm::vec2(Core::Logic->Zerizazu->Position()) - from : glm::vec2(0);
}

float PontiffSwordBehaviour::SideOfPlayer() const { return GetDirToZerizazu(Position()).x >= 0 ? 1 : -1; }

float PontiffSwordBehaviour::GetBaseHeight() const {
  return bossfightPoints->fightCenterTransform->Position().y + normalHeight;
}

// ---- flying

void PontiffSwordBehaviour::OnUpdate() {
  const float delta = engine::Time::delta;
  if (currentSwordState != SWORD_STATES::FLYING_AROUND || !HasTarget() || delta == 0) return;
  _flyAroundCounter += delta;
  const float tilt = maxAngle * std::sin(_flyAroundCounter * rotatingFreq);
  // The remainder picks the shorter way round: from a turn of 350 to a tilt of 10 it gives 20, not
  // -340, and a damp factor of 0.05 turns the sword by 1 degree in this frame.
  Host().SetTurn(Host().Turn() + std::remainder(tilt - Host().Turn(), 360.f) * rotationDampFactor);

  // It heads for a point beside the player, not for him. With an offset of (4, 2) and the sword on
  // his left, that point lies 4 to his left and 2 above him, so the sword needn't cross over.
  const glm::vec2 way = GetDirToZerizazu(Position()) + chasingOffset * glm::vec2(-SideOfPlayer(), 1);
  // Flying away from its goal sideways doubles the acceleration, which shortens the turn.
  const bool turnsBack = (velocity.x >= 0) != (way.x >= 0);
  if (glm::length(way) < kBrakingDistance)
    velocity -= velocity * 0.5f * delta;
  else
    velocity += Projectile::Unit(way) * accel * delta * (turnsBack ? 2.f : 1.f);
  if (glm::length(velocity) > maxSpeed) velocity = Projectile::Unit(velocity) * maxSpeed;
  SetPosition(Position() + glm::vec3(velocity * delta, 0));
}

void PontiffSwordBehaviour::Damage() {
  constexpr float kKnockBack = 3;
  // A hit during an attack or an earlier knock-back doesn't push it, so an attack under way isn't
  // broken off.
  if (currentSwordState != SWORD_STATES::FLYING_AROUND) return;
  KillTweens();
  ChangeSwordState(SWORD_STATES::STUN);
  // Otherwise the drift would resume after the knock-back with the speed it had before the hit.
  velocity = {0, 0};
  const glm::vec2 to = glm::vec2(Position()) - Projectile::Unit(GetDirToZerizazu(Position())) * kKnockBack;
  Tween::Move(Host(), to, 0.4f, {.ease = Ease::OutQuad, .onComplete = {this, &PontiffSwordBehaviour::FlyAround}});
}

Tween PontiffSwordBehaviour::Move(glm::vec2 position, float duration) {
  KillTweens();  // a knock-back or a flight back would end in FLYING_AROUND
  Tween::Turn(Host(), 0, 0.5f);
  return Tween::Move(Host(), position, duration, {.ease = Ease::InOutQuad});
}

void PontiffSwordBehaviour::BackToFlyingAround() {
  KillTweens();
  // Only the height is restored, and the steering takes care of the rest. The state changes when
  // the climb ends, so OnUpdate leaves the sword alone for these 2.5 seconds.
  Tween::MoveY(Host(), GetBaseHeight(), 2.5f,
               {.ease = Ease::InQuint, .onComplete = {this, &PontiffSwordBehaviour::FlyAround}});
  Tween::Turn(Host(), 0, 0.5f);
}

// ---- the slash

void PontiffSwordBehaviour::Slash() {
  // Taken once and handed on to Swing, so the slash keeps its direction even if the player runs
  // past the sword.
  const float side = SideOfPlayer();
  KillTweens();
  Entity->SetOrientation(side > 0 ? EntityOrientation::Right : EntityOrientation::Left, false);
  _effects->ShowGlint(0, 0);
  // With the default durations the travel takes 1.5 + 1.4 * 0.5 = 2.2 seconds. It is kept in a
  // field so that CheckWall can end it alone, while the dip and the turning go on.
  currentXTween = Tween::MoveX(Host(), Position().x + slashXMovement * side, TravelSeconds(),
                               {.ease = Ease::InBack, .onStep = {this, &PontiffSwordBehaviour::CheckWall}});
  // The second yoyo loop brings the sword back up to the height it started from.
  Tween::MoveY(Host(), Position().y + slashYMovement, anticipationDuration + attackDuration * 0.25f,
               {.ease = Ease::InOutQuad, .loops = 2, .loopType = engine::LoopType::Yoyo});
  TurnBy(preSlashAngle * side, anticipationDuration, anticipationEasing, {this, [this, side] { Swing(side); }});
}

void PontiffSwordBehaviour::CheckWall() {
  // The field is emptied before the tween completes, so a further step finds no travel left to
  // end.
  if (motionChecker->HitsBlock) std::exchange(currentXTween, {}).Complete();
}

void PontiffSwordBehaviour::Swing(float side) {
  Entity->Sound("PlaySlash_AUDIO");
  SetSharp(true);
  _swinging = true;
  // Wind-up and swing add up to one full turn: with -120 and the player on the right, the sword
  // turns by -120 and then by 360 + 120 = 480, which is 360 in all and leaves it at its starting
  // angle.
  TurnBy((360 - preSlashAngle) * side, attackDuration, attackEasing,
         {this, &PontiffSwordBehaviour::OnMeleeAttackFinished});
}

void PontiffSwordBehaviour::OnMeleeAttackGuarded() {
  // Only the first guard of a swing counts. A guarded plunge does nothing here, since Swing alone
  // sets the flag.
  if (!std::exchange(_swinging, false)) return;
  const float side = SideOfPlayer();
  // Also drops the swing's own ending, so the slash is reported once, by the recoil below.
  KillTweens();
  Tween::MoveX(Host(), Position().x - slashXMovement * side, TravelSeconds(), {.ease = Ease::InBack});
  // The slash counts as finished after this 0.3 second turn, though the retreat above takes
  // longer.
  TurnBy(-90 * side, 0.3f, Ease::OutBack, {this, &PontiffSwordBehaviour::OnMeleeAttackFinished});
}

void PontiffSwordBehaviour::OnMeleeAttackFinished() {
  // Blunt first, so that listeners can order the next move without this call undoing it.
  SetSharp(false);
  OnSlashFinished();
}

// ---- the plunge

void PontiffSwordBehaviour::Plunge() {
  KillTweens();
  _effects->ShowRedGlint(0, 0);
  Tween::Turn(Host(), 0, 0.5f);
  Tween::MoveY(Host(), Position().y + kPlungeRise, anticipationDuration,
               {.ease = Ease::InOutQuad, .onComplete = {this, &PontiffSwordBehaviour::Fall}});
}

void PontiffSwordBehaviour::Fall() {
  SetSharp(true);
  Entity->Sound("PlayPlunge_AUDIO");
  const float depth = engine::Physics::Ray(Position(), {0, -1}, kPlungeReach, filter).distance;  // 0 without ground
  // It stops kPlungeGap short of the ground: with ground 10 below, it falls 8.5.
  Tween::MoveY(Host(), Position().y - (depth - kPlungeGap), plungeDuration,
               {.ease = Ease::InExpo, .onComplete = {this, &PontiffSwordBehaviour::PlungeFinished}});
}

void PontiffSwordBehaviour::PlungeFinished() {
  SetSharp(false);
  OnPlungeFinished();
}

// ---- destroyed and revived

void PontiffSwordBehaviour::Death() {
  // Listeners run while the state still has its old value, so they can't tell the destruction from
  // currentSwordState yet.
  OnSwordDestroyed();
  ChangeSwordState(SWORD_STATES::DESTROYED);
  eyeTransform->SetActive(false);
  SetSharp(false);
  // Ends a flight back that is still waiting in FlyBackSoon. Together with KillTweens it keeps
  // anything from setting FLYING_AROUND on a destroyed sword.
  StopSequences();
  KillTweens();
  // Has to follow KillTweens, which would remove it too. The sword is upright before it is shown
  // as gone.
  Tween::Turn(Host(), 0, 0.3f, {.onComplete = {this, [this] { ShowAlive(false); }}});
}

void PontiffSwordBehaviour::Revive() {
  ShowAlive(true);
  // The flight back starts after 1 second and takes 2.5, so after a destruction the sword counts
  // as destroyed for another 3.5.
  Start(FlyBackSoon());
  eyeTransform->SetActive(true);
}

engine::Sequence PontiffSwordBehaviour::FlyBackSoon() {
  co_await engine::Seconds(1);
  BackToFlyingAround();
}

void PontiffSwordBehaviour::ShowAlive(bool alive) {
  static_cast<PontiffSwordAnimatorInyector&>(*Entity->AnimatorInyector).Alive(alive);
}

// ---- shared by all

void PontiffSwordBehaviour::SetSharp(bool sharp) {
  meleeAttack->damageOnEnterArea = sharp;
  parentOfTrails->SetActive(sharp);
  // A guard that is reported after the blade has gone blunt finds no swing to throw back.
  if (!sharp) _swinging = false;
}

void PontiffSwordBehaviour::TurnBy(float degrees, float seconds, Ease ease, engine::Callback<> then) {
  const auto get = [this] { return Host().Turn(); };
  const auto set = [this](float turn) { Host().SetTurn(turn); };
  // The end value is a plain sum, so a turn of 480 degrees really goes round more than once. The
  // tween belongs to this component, not to the host.
  Tween::Value(this, get, set, get() + degrees, seconds, {.ease = ease, .onComplete = then});
}

void PontiffSwordBehaviour::KillTweens() {
  // Both owners are needed: moves and plain turns belong to the host, and those of TurnBy to this
  // component.
  Tween::Kill(Host());
  Tween::Kill(*this);
}

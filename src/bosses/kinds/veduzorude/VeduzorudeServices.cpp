/*
 * Gives the boss's attacks the tools they share: floating, facing, aiming, finding floor and room,
 * melee windows, beams and screen effects. Many of them work from battleBounds, the player's
 * position and the orientation in the boss's Status, so a change to one of these alters several
 * results. OnAwake looks up the components that the floating relies on. Helpers that search for a
 * place return a usable point or offset even when the search fails, so callers get no sign of
 * failure.
 */
#include "bosses/kinds/veduzorude/VeduzorudeServices.h"

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeMeleeAttack.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/math/Spline.h"
#include "entities/motion/SplineFollower.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"
#include "projectiles/TileableBeamLauncher.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(VeduzorudeServices,
         FIELDS(floatingConfig, actionConfig, keepDistanceConfig, minFloatingPointCD, maxFloatingPointCD, floorMask,
                floorNOneWayDownMask, lanceRotationDiference, falcataRotationDiference, bowAngleDifference,
                centerBodyOffset, meleeAxeAttack, meleeFalcataAttack, meleeStompAttack, beamLauncher, splineTemplate))

void VeduzorudeServices::OnAwake() {
  Veduzorude = Get<::Veduzorude>();
  agent = Get<Tolvan::SteeringBehaviors::AutonomousAgent>();
  arrive = Get<Tolvan::SteeringBehaviors::Arrive>();
  splineFollower = Get<SplineFollower>();
}

VeduzorudeAnimatorInyector& VeduzorudeServices::Animator() const { return *Veduzorude->AnimatorInyector; }
VeduzorudeAudio& VeduzorudeServices::Audio() const { return *Veduzorude->Audio; }
Zerizazu& VeduzorudeServices::Player() { return *Core::Logic->Zerizazu; }

// ---- floating

void VeduzorudeServices::ActivateFloating(bool active) {
  // Both directions load a configuration, so a later user of the agent finds actionConfig and not
  // the floating values.
  agent->SetConfig(active ? floatingConfig : actionConfig);
  agent->SetEnabled(active);
}

void VeduzorudeServices::UpdateFloatingCounter() {
  // Counts down by frame time and draws a new random pause each time it runs out, so it has to be
  // called every frame while the boss floats.
  floatingCounter -= engine::Time::delta;
  if (floatingCounter >= 0) return;
  floatingCounter = engine::Random::Range(minFloatingPointCD, maxFloatingPointCD);
  ChangeFloatingPoint(GetNewValidFloatPoint());
}

glm::vec2 VeduzorudeServices::GetNewValidFloatPoint() const {
  // Measured from the present target and not from the boss, so that successive targets lie clearly
  // apart.
  return RandomPointAwayFrom(arrive->target, std::sqrt(2.f));
}

glm::vec2 VeduzorudeServices::RandomPointInsideRect(const engine::Rect& r) {
  const float x = engine::Random::Range(r.low.x, r.high.x), y = engine::Random::Range(r.low.y, r.high.y);
  return {x, y};
}

// Draws points until one is far enough. The number of tries is limited because small bounds may
// hold no such point.
glm::vec2 VeduzorudeServices::RandomPointAwayFrom(glm::vec2 point, float distance) const {
  constexpr int kMostDraws = 32;
  for (int draw = 0; draw < kMostDraws; ++draw)
    if (const glm::vec2 drawn = RandomPointInsideRect(battleBounds); glm::distance(drawn, point) > distance)
      return drawn;
  // Picks the corner opposite the point, axis by axis. With bounds from (0, 0) to (10, 6) and the
  // point (2, 5), x is left of the middle and gives 10, y is above it and gives 0.
  return glm::mix(battleBounds.low, battleBounds.high, glm::lessThan(point, battleBounds.Centre()));
}

bool VeduzorudeServices::IsFarEnoughToTurn() const { return glm::distance(Position(), arrive->target) > 4; }

// ---- facing

void VeduzorudeServices::LookAtZerizazu(bool instant) { LookAtTarget(Player().Position(), instant); }

void VeduzorudeServices::LookAtTarget(glm::vec3 targetPos, bool instant) {
  // Turns only if the side of the target and the facing disagree. A target at exactly the same x
  // counts as left.
  if ((targetPos.x > Position().x) != (GetDirFromOrientation() > 0)) ForceTurnAround(instant);
}

void VeduzorudeServices::LookAtTarget(glm::vec3 targetPos) {
  EnemyBehaviour::LookAtTarget(targetPos);
  engine::Error(
      "You really really didn't mean to use this method. Look at the one below: that is the one you are looking for.");
}

void VeduzorudeServices::ForceTurnAround(bool instant) {
  engine::Note(
      "<color=red> !!! <<TURNING>> Orientation before: " + std::string(engine::NameOf(Veduzorude->Status.Orientation)) +
      ". myX:" + std::to_string(Position().x) + " zerizazuX:" + std::to_string(Player().Position().x) + " </color>");
  // Only the animation is started here; the orientation is not written by this method.
  Animator().PlayTurnAround(instant);
}

void VeduzorudeServices::LookAtDirUsingOrientation(glm::vec2 v) {
  // A vector with an x of 0 turns it to the left.
  Veduzorude->SetOrientation(v.x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
}

// Writes the value it already has. ClearRotationAndFlip needs this to bring the figure back in
// line after aiming has flipped it.
void VeduzorudeServices::ReapplyOrientation() { Veduzorude->SetOrientation(Veduzorude->Status.Orientation); }
float VeduzorudeServices::GetDirFromOrientation() const { return SignOf(Veduzorude->Status.Orientation); }
// The vector is not normalised; its length is the distance to the player.
glm::vec2 VeduzorudeServices::GetDirToZerizazu(glm::vec2 point) { return glm::vec2(Player().Position()) - point; }

// Picks a random point in a box around a spot one unit above the player's position. With an error
// of 0 the box shrinks to that spot.
glm::vec2 VeduzorudeServices::GetTargetPosition(float error) {
  return RandomPointInsideRect(
      engine::Rect::Around(glm::vec2(Player().Position()) + glm::vec2(0, 1), glm::vec2(2 * error)));
}

// ---- aiming

float VeduzorudeServices::GetAngleDifference() const {
  // Every weapon but the sword uses the lance's value.
  return currentWeapon == VEDUZORUDE_WEAPON::SWORD ? falcataRotationDiference : lanceRotationDiference;
}

void VeduzorudeServices::AimMeleeDirection(glm::vec2 dir, float difference) {
  // Brings negative angles into the range from 0 up to 360: -90 becomes 270, and 90 passes through
  // 450 back to 90.
  const float angle = std::fmod(engine::AngleOf(dir) + 360, 360.f);
  Animator().FlipSpriteWithAngle(angle);
  Animator().SetSpriteRotation(angle, difference);
}

void VeduzorudeServices::ClearRotationAndFlip() {
  Animator().ClearRotationAndFlip();
  // Must follow the clearing, so that the orientation is applied to an unturned figure.
  ReapplyOrientation();
}

// ---- floor and space

engine::Hit VeduzorudeServices::ThrowRay(glm::vec2 startPoint, glm::vec2 direction, engine::LayerMask mask) {
  return engine::Physics::Ray(startPoint, direction, 100, mask);
}

bool VeduzorudeServices::IsInsideGround(glm::vec2 p, engine::LayerMask m) {
  if (!ProbeGround(p, 0.1f, m)) return false;
  engine::Note("IS INSIDE GROUND");
  return true;
}

glm::vec2 VeduzorudeServices::GetPointBelow(glm::vec2 p, bool stopOnOneWayDowns, float maxDistance) const {
  constexpr glm::vec2 kHover{0, 0.4f};
  const engine::Hit floor = ProbeGround(p, maxDistance, stopOnOneWayDowns ? floorNOneWayDownMask : floorMask);
  // The point hovers 0.4 above the floor: a floor at a height of 2 gives 2.4. Without a floor in
  // reach the starting point comes back unchanged.
  return floor ? floor.point + kHover : p;
}

glm::vec2 VeduzorudeServices::GetPointBelowMe(bool stopOnOneWayDowns, float maxDistance) const {
  glm::vec2 start = Position();
  // Starts 2 units higher when the boss is sunk in the ground, so that the probe can meet the
  // surface from above.
  if (IsInsideGround(start, stopOnOneWayDowns ? floorNOneWayDownMask : floorMask)) start.y += 2;
  return GetPointBelow(start, stopOnOneWayDowns, maxDistance);
}

glm::vec2 VeduzorudeServices::GetPointBelowZerizazu(bool stopOnOneWayDowns) const {
  return GetPointBelow(glm::vec2(Player().Position()) + glm::vec2(0, 0.25f), stopOnOneWayDowns, 100);
}

// Returns a signed offset from the player and changes sides if the wanted one lies over 1 unit
// outside the battle area. With the centre at 0, a width of 20 and the player at 8, a distance of
// 4 reaches 12, beyond 11, and becomes -4. The other side is not tested.
float VeduzorudeServices::BesideZerizazu(float distance) const {
  constexpr float kStillSeen = 1;
  const float fromMiddle = Player().Position().x + distance - battleBounds.Centre().x;
  return std::abs(fromMiddle) > battleBounds.Size().x / 2 + kStillSeen ? -distance : distance;
}

bool VeduzorudeServices::HasSolidFloorBelow(bool checkOneWayDowns) const {
  return bool(ProbeGround(Position(), 0.9f, checkOneWayDowns ? floorNOneWayDownMask : floorMask));
}

glm::vec2 VeduzorudeServices::GetValidPointInDirection(glm::vec2 dir, float amount) const {
  const glm::vec2 from = Position(), way = Projectile::Unit(dir);
  // Without a direction there is nothing to cast along, so the boss's own position is the answer.
  if (way == glm::vec2(0)) return from;
  const engine::Hit wall = engine::Physics::Ray(from, way, amount, BlockLayerMask);
  // Stops at the wall's distance if one is hit, otherwise goes the full amount.
  return from + way * (wall ? wall.distance : amount);
}

float VeduzorudeServices::SideAwayFromPlayer(const engine::Rect& bounds, float tie) {
  // Positive when the player is left of the middle, so the result points to the side with more
  // room. In the exact middle the caller's tie decides.
  const float way = bounds.Centre().x - Player().GetPosition().x;
  return way == 0 ? tie : std::copysign(1.f, way);
}

void VeduzorudeServices::ApplyStuckOffset() {
  // Moves it backwards and up: facing right, by -0.15 and 0.5.
  SetPosition(Position() + glm::vec3(-0.15f * GetDirFromOrientation(), 0.5f, 0));
}

// Changes the stored bounds for every later user. The centre stays and the width grows by twice
// the amount; the same amount negated undoes it.
void VeduzorudeServices::WidenBattleBounds(float eachSide) {
  battleBounds.low.x -= eachSide;
  battleBounds.high.x += eachSide;
}

// ---- its body

void VeduzorudeServices::OnMeleeAttackStarts() {
  // Set before the blow, so the area already answers to newcomers when the first strike is made.
  // An attack must be current by now.
  currentMeleeAttack->damageOnEnterArea = true;
  currentMeleeAttack->CurrentWeaponAttack();
}

// All three, since another one may have become current while the window was open.
void VeduzorudeServices::OnMeleeAttackFinished() {
  for (const auto& attack : {meleeAxeAttack, meleeFalcataAttack, meleeStompAttack}) attack->damageOnEnterArea = false;
}

// A late request from an animation cannot switch the collider back on once the boss is dead.
void VeduzorudeServices::DoActivateCollisions(bool b) { Veduzorude->DamageArea->EnableCollider(b && !IsDead()); }

void VeduzorudeServices::DoSpinAnimation(bool spin, bool doDamage) {
  Animator().SetMeleeHold(spin);
  // Ending the spin only releases the hold; no animation is started for it.
  if (spin) Animator().PlayStompAttack(doDamage);
}

void VeduzorudeServices::ShowSprites(bool show) { Animator().ShowSprites(show); }
void VeduzorudeServices::SetGhostTrail(bool active) { Veduzorude->GhostTrail->EnableGhostTrail = active; }

// ---- effects

void VeduzorudeServices::ShowGlint(bool canBeGuarded) const {
  ClipEffects& effects = Animator().bodyAnimator->Need<ClipEffects>();
  // Taken relative to the effects' own position, and only the height is passed on.
  const glm::vec3 at = Position() + glm::vec3(centerBodyOffset, 0) - effects.Position();  // an aimed figure is turned
  canBeGuarded ? effects.ShowGlint(0, at.y) : effects.ShowRedGlint(0, at.y);
}

void VeduzorudeServices::ActivateBeam() {
  // A hide still pending from the last beam would otherwise switch the new one off.
  _beamFading.Stop();
  beamLauncher->Host().SetActive(true);
  beamLauncher->ActivateDelayedBeam(0, true);
  engine::Note("ACTIVATING BEAM");
}

void VeduzorudeServices::DeactivateBeam(float delay) {
  engine::Note("DEACTIVATING BEAM");
  beamLauncher->ActivateBeamAnimation(false);
  // Cancels an earlier countdown, so the latest delay is the one that counts.
  _beamFading.Stop();
  // The object stays active for the delay, which leaves the closing animation time to play.
  Start(HideBeamAfter(delay), _beamFading);
}

engine::Sequence VeduzorudeServices::HideBeamAfter(float delay) {
  co_await engine::Seconds(delay);
  beamLauncher->Host().SetActive(false);
}

engine::Spline& VeduzorudeServices::CopySplineFrom(const engine::Spline& spline) {
  const engine::Ref<engine::Object> object = TakeFromPool(splineTemplate, spline.Position(), spline.Host().Rotation());
  // A pooled object may still have the scale of its last use. The source's own scale is not
  // carried over.
  object->SetLocalScale(glm::vec3(1));
  engine::Spline& copy = object->Need<engine::Spline>();
  copy.points = spline.points;
  return copy;
}

void VeduzorudeServices::SmallDistortion() const {
  CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.2f, 0.1f, 0.5f);
}

void VeduzorudeServices::ShakeWorld(const glm::vec3& at, float timeScale, float freezeSeconds, float shakeSeconds,
                                    bool shockwave) {
  ScreenFreezeManager::SlowTime(timeScale, freezeSeconds);
  // The shake runs in real time, so the slowed clock set just before does not stretch it.
  CameraManager::Instance->RigShake->Shake({.seconds = shakeSeconds,
                                            .strength = {0, -0.5f},
                                            .vibrato = 12,
                                            .randomness = 0.2f,
                                            .angle = 0.01f,
                                            .realTime = true});
  if (shockwave) CameraManager::Instance->ShockwaveManager->Shockwave(at, 0.5f, 0.3f, 2);
}

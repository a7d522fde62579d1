#pragma once
#include "bosses/framework/StockActions.h"
#include "bosses/kinds/veduzorude/VeduzorudeNames.h"
#include "engine/math/Rect.h"
#include "entities/motion/Steering.h"

class SplineFollower;
class TileableBeamLauncher;
class Veduzorude;
class VeduzorudeAnimatorInyector;
class VeduzorudeAudio;
class VeduzorudeMeleeAttack;
namespace engine {
class Spline;
}

// What all attacks of the boss use: it floats, faces, aims, finds the floor, strikes and shows effects.
class VeduzorudeServices : public ActionBehaviour {
  COMPONENT(VeduzorudeServices, EnemyBehaviour)
  using AgentConfig = Tolvan::SteeringBehaviors::AutonomousAgentConfig;

  // Authored: moving and aiming.
  AgentConfig floatingConfig, actionConfig, keepDistanceConfig;
  float minFloatingPointCD = 1, maxFloatingPointCD = 3;  // seconds between two floating targets
  engine::LayerMask floorMask, floorNOneWayDownMask;
  // Degrees by which its poses point below the horizontal.
  float lanceRotationDiference = 40, falcataRotationDiference = 30, bowAngleDifference = 40;
  glm::vec2 centerBodyOffset{0};

  // Authored: its parts.
  engine::Ref<VeduzorudeMeleeAttack> meleeAxeAttack, meleeFalcataAttack, meleeStompAttack;
  engine::Ref<TileableBeamLauncher> beamLauncher;
  engine::Ref<engine::Object> splineTemplate;

  engine::Ref<::Veduzorude> Veduzorude;
  engine::Ref<Tolvan::SteeringBehaviors::AutonomousAgent> agent;
  engine::Ref<Tolvan::SteeringBehaviors::Arrive> arrive;
  engine::Ref<SplineFollower> splineFollower;

  engine::Rect battleBounds;  // set by the arena
  VEDUZORUDE_WEAPON currentWeapon{};
  engine::Ref<VeduzorudeMeleeAttack> currentMeleeAttack;  // what the animation strikes with

  VeduzorudeAnimatorInyector& Animator() const;
  VeduzorudeAudio& Audio() const;
  static Zerizazu& Player();

  // ---- floating
  void ActivateFloating(bool active);
  void UpdateFloatingCounter();
  glm::vec2 GetNewValidFloatPoint() const;
  void ChangeFloatingPoint(glm::vec2 newPoint) { arrive->target = glm::vec3(newPoint, 0); }
  static glm::vec2 RandomPointInsideRect(const engine::Rect& r);
  // In the battle area. If 32 draws find no such point, it is the corner that is farthest away.
  glm::vec2 RandomPointAwayFrom(glm::vec2 point, float distance) const;
  bool IsFarEnoughToTurn() const;

  // ---- facing and aiming
  void LookAtTarget(glm::vec3 targetPos) override;  // not for this boss: logs an error
  void LookAtZerizazu(bool instant);  // these three play the turn; an instant one too takes a frame or two
  void LookAtTarget(glm::vec3 targetPos, bool instant);
  void ForceTurnAround(bool instant);
  void LookAtZerizazuUsingOrientation() { LookAtDirUsingOrientation(GetDirToZerizazu()); }
  void LookAtPointUsingOrientation(glm::vec2 p) { LookAtDirUsingOrientation(p - glm::vec2(Position())); }
  void LookAtDirUsingOrientation(glm::vec2 v);
  void ReapplyOrientation();
  float GetDirFromOrientation() const;
  glm::vec2 GetDirToZerizazu() const { return GetDirToZerizazu(Position()); }
  static glm::vec2 GetDirToZerizazu(glm::vec2 point);
  static glm::vec2 GetTargetPosition(float error);  // at the player's chest

  float GetAngleDifference() const;
  void AimMeleeDirection(glm::vec2 dir, float difference);
  void AimToPointWithBow(glm::vec2 point) { AimMeleeDirection(point - glm::vec2(Position()), bowAngleDifference); }
  void AimToZerizazuWithBow() { AimMeleeDirection(GetDirToZerizazu(), bowAngleDifference); }
  void ClearRotationAndFlip();

  // ---- floor and space
  static engine::Hit ThrowRay(glm::vec2 startPoint, glm::vec2 direction, engine::LayerMask mask);  // 100 units long
  static bool IsInsideGround(glm::vec2 p, engine::LayerMask m);
  // A little above the floor; without a floor, the point where the search began.
  glm::vec2 GetPointBelow(glm::vec2 p, bool stopOnOneWayDowns, float maxDistance) const;
  glm::vec2 GetPointBelowMe(bool stopOnOneWayDowns, float maxDistance) const;
  glm::vec2 GetPointBelowZerizazu(bool stopOnOneWayDowns) const;
  float BesideZerizazu(float distance) const;  // turned to his other side where a wall leaves no room to see her
  bool HasSolidFloorBelow(bool checkOneWayDowns) const;
  glm::vec2 GetValidPointInDirection(glm::vec2 dir, float amount) const;  // it stops at a wall
  // 1 for the right wall, -1 for the left one; `tie` if the player is exactly in the middle.
  static float SideAwayFromPlayer(const engine::Rect& bounds, float tie);
  void ApplyStuckOffset();
  void CenterBattleAreaHere() { battleBounds = engine::Rect::Around(Position(), battleBounds.Size()); }
  void DecreaseBattleBoundsWidth() { WidenBattleBounds(-1); }
  void IncreaseBattleBoundsWidth() { WidenBattleBounds(1); }

  // ---- its body, and effects
  void OnMeleeAttackStarts();
  void OnMeleeAttackFinished();
  void DoActivateCollisions(bool b);
  void DoSpinAnimation(bool spin, bool doDamage);
  void ShowSprites(bool show);
  void SetGhostTrail(bool active);
  void ShowGlint(bool canBeGuarded) const;  // white or red
  void ActivateBeam();
  void DeactivateBeam(float delay);
  engine::Spline& CopySplineFrom(const engine::Spline& spline);  // from a pool of two
  void SmallDistortion() const;
  void ShakeWave(bool doShockwave) const { ShakeWorld(Position(), 0.05f, 0.2f, 0.35f, doShockwave); }
  static void ShakeWorld(const glm::vec3& at, float timeScale, float freezeSeconds, float shakeSeconds, bool shockwave);

 protected:
  void OnAwake() override;

 private:
  void WidenBattleBounds(float eachSide);
  engine::Sequence HideBeamAfter(float delay);

  engine::SequenceHandle _beamFading;
  float floatingCounter = 0;  // seconds until the next floating target
};

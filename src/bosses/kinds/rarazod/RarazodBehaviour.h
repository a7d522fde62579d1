#pragma once
#include "bosses/framework/ActionLoopBrain.h"
#include "bosses/kinds/rarazod/RarazodAnimation.h"
#include "bosses/kinds/rarazod/RarazodAudio.h"
#include "core/PoolClaim.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Rect.h"

class BossAreaSummonAttack;
class GhostTrailGenerator;
class HomingBonfireAttack;
class HomingBonfireBehaviour;
namespace engine {
class Particles;
}

enum class RARAZOD_ATTACKS {
  AUDIO_TEST,
  ATTACK_TEST,
  FIRST_COMBO,
  SECOND_COMBO,
  PHASE_SWITCH_ATTACK,
  HOMING_PROJECTILES_ATTACK,
  BONFIRE_PROJECTILES_ATTACK,
  BONFIRE_INFINITE_PROJECTILES_ATTACK,
  HORIZONTAL_DASH,
  BLASTS_ATTACK,
  THIRD_COMBO,
  SYNC_COMBO_1,  // the fade slashes
  INVISIBLE_HORIZONTAL_DASH,
  CHARGED_BLASTS_ATTACK,
  DUMMY = 999
};

enum class RARAZOD_SLASHES { SLASH, RISING_SLASH };

// The seconds of one of her two dashes.
struct HorizontalDashConfig {
  RECORD(HorizontalDashConfig)
  float anticipationBeforeDash = 1, dashDuration = 1;
  float shoryukenDuration = 0.5f, floatingDownDuration = 1;  // the uppercut, and the way back down
};

class RarazodScriptableConfig : public ActionLoopConfig {
  DESCRIBED(RarazodScriptableConfig, ActionLoopConfig)
  HorizontalDashConfig horDashConfig, invisibleHorDashConfig;
};

struct RarazodFightParameters {
  RECORD(RarazodFightParameters)
  float hpPercentageBeforeApply = 1;             // they apply below this share of her life
  glm::vec2 minMaxWaitingTimeBetweenActions{1};  // seconds
  bool advancePhase = false;
  bool waitsInVanish = false;  // she rests unseen
};

// Chooses Rarazod's attacks, and performs them in time with her music. The combos are in RarazodCombos.cpp, the fade
// slashes and the dashes in RarazodDashes.cpp, and all that she sings and casts in RarazodFire.cpp.
class RarazodBehaviour : public ActionLoopBrain {
  COMPONENT(RarazodBehaviour, ActionLoopBrain)
  // Authored.
  glm::vec2 battleSize{18, 4};  // units; she starts at the middle of its bottom edge, and may draw back 1.5 out of it
  std::vector<RarazodFightParameters> allFightParameters;  // by falling threshold
  engine::Ref<RarazodScriptableConfig> attackConfigData;
  engine::Ref<RarazodMeleeAttack> preSlashAttack, slashAttack, preRisingAttack, holdRisingAttack, risingAttack,
      twirlAttack, fadeSlashAttack;
  engine::Ref<HomingBonfireAttack> homingBonfireAttack;
  engine::Ref<BossAreaSummonAttack> blastAttack;
  engine::Ref<engine::Object> orbCollectible;  // the template of what she leaves at her death

  // Authored: effects.
  engine::Ref<engine::Particles> floorSparksParticlesToRight, floorSparksParticlesToLeft, flameParticles,
      sparksParticles;
  engine::Ref<engine::Object> floorSparksMaskToRight, floorSparksMaskToLeft;
  engine::Ref<engine::Object> singleSparkSimpleVFX, attackAnticipationWarningSimpleVFX, slashLineSimpleVFX;
  glm::vec2 singleSparkOffset{0};
  engine::Ref<engine::SpriteRenderer> absorbSpriteRenderer;
  engine::Ref<GhostTrailGenerator> ghostTrail;

  engine::Ref<::Rarazod> Rarazod;
  engine::Ref<HomingBonfireBehaviour> homingBonfireBehavior;
  engine::Rect battleBounds;
  RarazodFightParameters currentFightParameters;
  RARAZOD_PHASES currentPhase = RARAZOD_PHASES::FIRST;
  bool bonfireMaskIsEnlarged = false;  // the brazier burns for good
  int numberOfCharges = 0;             // fireballs that she has absorbed for the charged blasts

  void LaunchAction(RARAZOD_ATTACKS action) { LaunchAttack(int(action)); }  // at once, whatever she does
  bool IsAnimatorInState(engine::AnimatorId state) const { return Pose().mainAnimator->IsName(state); }
  using BossBrain::Damage;
  void Damage(const Hit& hit);  // after a hit that she survives
  void Death() override;
  void ProjectileAbsortion(glm::vec2 projectilePosition, glm::vec2 projectileDirection);

  // ---- for her animation and for scripts
  void SetWeapon(RARAZOD_WEAPONS weapon);
  void OnMeleeAttackStarts();
  void OnMeleeAttackFinished();
  void FlipCurrentWeaponCollider();
  void DoActivateCollisions(bool b);
  void SpawnOrb();
  void VoiceShockwave() { Start(Shockwaves()); }

 protected:
  static constexpr float kBar = RarazodAudio::kBar;

  void OnAwake() override;
  void OnStart() override;
  const ActionLoopConfig& Config() const override { return *attackConfigData; }
  glm::vec2 WaitingTime() const override { return currentFightParameters.minMaxWaitingTimeBetweenActions; }
  void FilterBySituation(Attacks& attacks) const override;
  int Fallback() const override { return int(RARAZOD_ATTACKS::THIRD_COMBO); }
  float DrawWait() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  void OnInterrupted() override;

 private:
  using Ease = engine::Ease;

  void AppearSinging();  // rings of sound leave her mouth

  struct Swing {
    RARAZOD_SLASHES slashType;
    float slashTime, holdTime, twirlTime;  // seconds
    bool endsWithTwirlActive;
  };
  struct Blast {
    float anticipationTime, activeTime;  // seconds
    float delay = 0;
    bool screenshake = false;
  };
  struct DashWay {
    float dir;
    glm::vec2 start, end;
  };

  bool SwapFightParametersIfNeeded();
  void CheckCurrentPhase();
  bool CheckToAdvancePhase() const;
  engine::Sequence Shockwaves();
  engine::Sequence BlinkAbsorption();
  void Colorize(float playerFrom, float playerTo, float ownFrom, float ownTo, float seconds);

  // ---- places and moves
  RarazodAnimatorInyector& Pose() const { return *Rarazod->AnimatorInyector; }
  RarazodAudio& Music() const { return *Rarazod->Audio; }
  glm::vec2 At() const { return Position(); }
  glm::vec2 PlayerAt() const;
  glm::vec2 GetDirToZerizazu() const { return PlayerAt() - At(); }
  float SideOfPlayer() const { return GetDirToZerizazu().x >= 0 ? 1 : -1; }
  float HalfOfPlayer() const { return PlayerAt().x > battleBounds.Centre().x ? 1 : -1; }
  float OwnHalf() const { return IsRarazodOnTheRightSide() ? 1 : -1; }
  bool IsRarazodOnTheRightSide() const { return At().x > battleBounds.Centre().x; }
  float GetDirFromOrientation() const { return SignOf(Entity->Status.Orientation); }
  void LookAtDirUsingOrientation(float x);
  glm::vec2 FromWall(float side, float inwards, float up = 0) const;  // from the bottom corner on that side
  glm::vec2 ArenaGetBotFarRandomPoint() const;
  glm::vec2 ClampInsideBoundaries(glm::vec2 point) const;  // only its x
  void PlaceAt(glm::vec2 point) { SetPosition(glm::vec3(point, 0)); }
  engine::Tween MoveTo(glm::vec2 point, float seconds, Ease ease);
  engine::Tween MoveBy(float x, float y, float seconds, Ease ease);     // within the arena's width
  engine::Tween MoveInTime(glm::vec2 point, float seconds, Ease ease);  // like the music, it ignores hit-stops
  engine::Sequence WaitUntilAnimationState(engine::AnimatorId state);
  engine::Sequence Vanish();
  engine::Sequence Teleport(glm::vec2 targetPosition, float timeInvisible);  // she comes back twirling

  // ---- combos
  engine::Sequence FirstCombo();
  engine::Sequence SecondCombo();
  engine::Sequence ThirdCombo();
  engine::Sequence OpenCombo();
  engine::Sequence StrikeOnTheBar(float distance, float leastSeconds, bool backStepLeavesArena, float twirlTime,
                                  float twirlDistance);
  engine::Sequence MeleeAttack(float attackDir, Swing swing);
  void OnAttackGuarded();
  engine::Sequence AudioSyncTest();
  engine::Sequence AttackSyncTest();

  // ---- dashes
  engine::Sequence FadeSlashCombo1();
  engine::Sequence WindUpFadeSlash();
  engine::Sequence FadeSlash(float warningSeconds);
  engine::Sequence HorizontalDash();
  engine::Sequence InvisibleHorizontalDash();
  DashWay WayOfDash() const;
  void WindUpDash(float dir);
  engine::Sequence Uppercut(glm::vec2 end, float dir, HorizontalDashConfig config);
  void CheckIfNearZerizazuToAppear();
  void StartFloorSparks(float dir, float seconds);
  void StopFloorSparks();

  // ---- fire
  engine::Sequence BlastsAttack();
  engine::Sequence ChargedBlastsAttack();
  engine::Sequence BonfireChargeRarazod(float timeToMaxRate, float activeTime);
  void StartSweep(glm::vec2 top);
  engine::Sequence HomingProjectilesAttack();
  engine::Sequence BonfireProjectilesAttack();
  engine::Sequence BonfireInfiniteProjectilesAttack();
  engine::Sequence PhaseSwitchAttack();
  engine::Sequence RollRows();
  void SummonRow(glm::vec2 startingPos, float direction, int totalAreas, float distanceBetweenAreas);
  void SummonBlast(glm::vec2 point, Blast blast) { Start(SingleBlast(point, blast)); }
  void SummonThree(glm::vec2 middle, float seconds);
  engine::Sequence SingleBlast(glm::vec2 point, Blast blast);
  void PlayFlameParticles();
  void StopFlameParticles();
  static void Shake(glm::vec2 strength, int vibrato);

  engine::Ref<RarazodMeleeAttack> currentMeleeAttack;
  bool orbSpawned = false;
  glm::vec2 endPosition{0};  // of the invisible dash
  engine::Tween _move;       // the one that a guarded slash or her appearing cuts short
  bool _guardStopsMove = false;
  float _openingSide = 1;  // of the player, when a combo's first slash began
  engine::SequenceHandle _swing, _blink;
  std::array<PoolClaim, 3> _effects;
};

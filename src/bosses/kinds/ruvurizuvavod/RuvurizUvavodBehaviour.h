#pragma once
#include "bosses/framework/Flinching.h"
#include "bosses/framework/SpellBossBrain.h"

class BossAreaSummonAttack;
class BossEnemySpawn;
class BossMachinegunShooter;
class GhostTrailGenerator;
class RuvurizUvavodAnimatorInyector;
class RuvurizUvavodBossfightPoints;
class WindAreaEffect;
namespace engine {
class Material;
class Particles;
class SpriteRenderer;
}  // namespace engine

// The caster casts four spells, vanishes to other places of his arena, and sends ash chargers. A hit that gets past
// his guard breaks the spell; the third in a row makes him vanish.
class RuvurizUvavodBehaviour : public SpellBossBrain, public Flinching {
  COMPONENT(RuvurizUvavodBehaviour, SpellBossBrain)
  enum RuvurizUvavod_ATTACKS {
    COMBO_REST,
    REPOSITION,
    CAST_FIRE,
    CAST_TOXIC,
    CAST_LIGHTNING,
    CAST_MAGIC,
    REPOSITION_MID,
    COMBO_MAGIC_A,
    COMBO_MAGIC_B
  };
  struct RuvurizUvavodAttackConfig {
    RECORD(RuvurizUvavodAttackConfig)
    RuvurizUvavod_ATTACKS attackType = COMBO_REST;
    float waitingSecondsAfterAttack = 0;
  };
  struct MaterialsBySpellType {
    RECORD(MaterialsBySpellType)
    PONTIFF_SPELLS spellType = PONTIFF_SPELLS::FIRE;
    engine::Ref<engine::Material> mat;
  };

  // Authored: what he commands.
  engine::Ref<BossAreaSummonAttack> lightningAttack;
  engine::Ref<BossMachinegunShooter> fireMachineGun;
  engine::Ref<RuvurizUvavodBossfightPoints> bossfightPoints;
  engine::Ref<WindAreaEffect> windArea;
  engine::Ref<BossEnemySpawn> ashChargerSpawn;

  // Authored: what is seen.
  engine::Ref<engine::SpriteRenderer> castLoopFx, endingPanel;
  std::vector<MaterialsBySpellType> matsBySpell;  // of castLoopFx
  engine::Ref<engine::Particles> endingParticles;
  float castSignOffsetDistance = 3;  // units before him, for fire and lightning

  // Authored: his rhythm, in seconds.
  std::vector<RuvurizUvavodAttackConfig> attackLapses;
  float ashChargerSpawnLapse = 10, vanishSeconds = 0.5f;
  glm::vec2 toxicOrbBounceBackOffset{0};

  void CheckAshChargerSpawn();  // once a frame
  void StopAllMachineGuns();
  void CancelCombo() override;
  void Damage() override;

  // For his clips and states.
  void AttackDisplacement(float duration, float displacement, bool trail);
  void OnEnterCast();
  void OnExitCast();
  void OnVanishEnds() { _waitingForAnimationFinish = false; }
  void OnHitReactionAnimationCompleted() override;

 protected:
  void OnAwake() override;
  void OnStart() override { ClaimSigns(1); }
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  std::vector<int> Candidates() override;
  float DrawWait() override;
  void OnComboMode(bool on) override;
  void OnInterrupted() override;  // a lightning may leave the wind blowing
  void Narrate(const std::string& line) const override { engine::Note(line); }

 private:
  RuvurizUvavodAnimatorInyector& Driver() const;
  void LookAtZerizazu() { LookAtTarget(PlayerPosition()); }
  void BackDisplacement(float duration, float displacement) { AttackDisplacement(duration, -displacement, true); }
  void AfterDisplacement();
  void SetGhostTrail(bool on);
  engine::Sequence Reposition();
  engine::Sequence RepositionMid();
  engine::Sequence Disappear();
  void MoveTo(engine::Object* point);
  void EndReposition();

  // RuvurizUvavodSpells.cpp
  engine::Sequence CastFire();
  engine::Sequence CastLightning();
  engine::Sequence CastToxic();
  engine::Sequence CastMagic();
  engine::Sequence BeginCast(PONTIFF_SPELLS spellType, float signOffset);
  void CreateSpellFX(PONTIFF_SPELLS spellType, float signOffset);
  engine::Sequence CreateSignDelayed(PONTIFF_SPELLS spellType, float signOffset, float delay);
  void SpawnNewCharger();

  engine::Ref<GhostTrailGenerator> _ghostTrail;
  engine::Ref<engine::Object> _lastRepositionPoint;
  float _ashChargerSpawnCounter = 0;
  bool _waitingForAnimationFinish = false;
};

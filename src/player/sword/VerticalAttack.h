#pragma once
#include "entities/Ability.h"
#include "entities/combat/Hit.h"

class AttackArea;
class GhostTrailGenerator;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// The plunge. With down and attack held high in the air the player stops, falls fast with the blade down, and strikes
// what he meets on the way and around the place where he lands.
class VerticalAttack : public Ability {
  COMPONENT(VerticalAttack, Ability)
  struct AttackAreaDimensions {
    RECORD(AttackAreaDimensions)
    glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};
  };

  // Authored.
  float DamageFactor = 2;               // times the player's strength
  float AttackButtonHoldTime = 0.185f;  // seconds
  float DistanceThreshold = 2;          // units above the ground that it needs
  float BeamAttackRequiredHeight = 5;   // units above the ground that the beam of VERTICAL_3 needs
  engine::Ref<AttackArea> VerticalAttackArea;
  std::vector<AttackAreaDimensions> AttackAreaDimension;  // of the landing: from VERTICAL_2 on, and with the beam
  engine::Ref<engine::Object> LandingEffect, UpgradedLandingEffect, BeamEffect;
  engine::Ref<::GhostTrailGenerator> GhostTrailGenerator;
  engine::Ref<PlatformCharacterController> CharacterController;
  engine::Ref<PlatformCharacterInput> CharacterInput;
  std::string VerticalLandingFxLevel1, VerticalLandingFxLevel2, VerticalLandingFxLevel3, EnemyImpactSound;

  bool BeamRequiredHeightReached = false;  // when the attack began

  void EnableVerticalAttackCollider(bool enable);
  void TriggerVerticalAttack(bool instantiateExplosion);  // strikes everything in the area, then switches it off
  void SetAttackAreaDimensionsBySkill();
  void SetDefaultAttackAreaDimensions() { SetAttackArea(_defaultAttackArea); }
  std::string GetLandingFxEventKey() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  static constexpr glm::vec3 _defaultGravity{0, -9.8f, 0};
  static constexpr float kGravityFactor = 5;  // during the fall

  bool IsWanted() const;
  void BeginPlunge(const UnlockableSkill& skill);
  void StopInTheAir();
  void Fall();
  void Land();
  void EndIfOver();
  void ShowGhostTrail(bool show);
  void OnEnterAttackArea();
  void AttackDamageableEntities();
  void InstantiateExplosion();
  void SetAttackArea(const AttackAreaDimensions& dimensions);

  engine::Ref<Zerizazu> _zerizazu;
  AttackAreaDimensions _defaultAttackArea;
  std::vector<engine::Ref<IDamageable>> _damageableEntities;
  float _initialHorPosition = 0;  // the fall is held at this x
  bool _ghostTrailTrigered = false;
  bool _instantiateExplosion = false;  // this cast has made its landing hit
};

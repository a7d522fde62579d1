#pragma once
#include "engine/sound/Sound.h"
#include "entities/Entity.h"
#include "entities/combat/DamageArea.h"

// The hurt box of somebody who doesn't fight. Every blow counts in full: nothing protects him but his defence.
class NpcDamage : public DamageArea {
  COMPONENT(NpcDamage, DamageArea)
  void TakeDamage(Hit hit, bool force = false) override;
  void PlayHurtAnim();
  void PlayDeathAnim();
  bool ContainsParam(const std::string& name) const;

 protected:
  void OnStart() override;

 private:
  void OnOwnerDeath();
};

// A bystander, who may be struck or not. His graph has a state "Hurt" and, if he shows his death, a trigger "DEATH".
class NPC : public Entity, public IDamageable {
  COMPONENT(NPC, Entity)
  bool CanTakeDamage = false;  // authored

  static Core::ObjectEvent SCreated;
  static Core::SimpleEvent SAttacked;  // somebody struck one of them

  engine::Ref<NpcDamage> DamageArea;

  void Damage(Hit hit) override;
  using Entity::Damage;
  glm::vec3 GetPosition() const override { return Position(); }
  bool BleedOnImpact() const override { return Entity::BleedOnImpact(); }
  bool SparkOnImpact() const override { return Entity::SparkOnImpact(); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
};

// Plays sounds by the paths of their events, for the calls of clips and scripts: one that goes on, and short ones.
class NPCAudio : public engine::Component {
  COMPONENT(NPCAudio, engine::Component)
  bool stopOnDisable = false;  // authored

  void PlayEvent(const std::string& eventKey);  // instead of the one that plays
  void PlayEventOneShot(const std::string& eventKey);
  void StopEvent();

 protected:
  void OnDisable() override;

 private:
  engine::EventInstance eventInstance;
};

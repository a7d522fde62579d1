#pragma once
#include "engine/sound/Sound.h"
#include "entities/Entity.h"
#include "entities/combat/DamageArea.h"

// The hurt box of an NPC. Only his Defense reduces a hit's damage.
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

// A character who doesn't fight. His animation graph needs a state "Hurt", and a trigger "DEATH" if he is seen to die.
class NPC : public Entity, public IDamageable {
  COMPONENT(NPC, Entity)
  bool CanTakeDamage = false;  // authored

  static Core::ObjectEvent SCreated;
  static Core::SimpleEvent SAttacked;  // raised when any NPC is hit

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

// Lets clip events and level scripts play sound events by path: one running sound, and any number of one-shots.
class NPCAudio : public engine::Component {
  COMPONENT(NPCAudio, engine::Component)
  bool stopOnDisable = false;  // authored

  void PlayEvent(const std::string& eventKey);  // replaces the running sound
  void PlayEventOneShot(const std::string& eventKey);
  void StopEvent();

 protected:
  void OnDisable() override;

 private:
  engine::EventInstance eventInstance;
};

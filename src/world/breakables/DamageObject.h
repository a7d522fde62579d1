#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class ColorFlash;

// A prop that hurts whoever enters its trigger, until it is cut down. It is back at the next visit.
class DamageObject : public engine::Component, public IDamageable {
  COMPONENT(DamageObject, engine::Component)
  // Authored.
  float ObjectLife = 0;
  float DamageAmount = 0;  // of its own hit
  std::string HitSoundFx, DamageSoundFx, DestroySoundFx;
  engine::LayerMask AffectedEntities;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<engine::Animator> Animator;  // has the trigger "DESTROY"
  bool IsDestroyed = false;
  Hit ObjectHit;

  bool SparkOnImpact() const override { return false; }
  void Damage(Hit hit) override { TakeDamage(hit); }
  glm::vec3 GetPosition() const override { return Position(); }
  virtual void Attack(IDamageable& damageable) { damageable.Damage(ObjectHit); }
  virtual void SetDestroyAnimation();
  virtual void TakeDamage(const Hit& hit);
  virtual void DisableDamageObject() { Host().SetActive(false); }

 protected:
  virtual void OnAwake() {}
  void Wake() final;
  void ContactEnter(engine::Collider& other) override;
};

// One that flashes when it is hit.
class BushDamageObject : public DamageObject {
  COMPONENT(BushDamageObject, DamageObject)
  engine::Ref<::ColorFlash> ColorFlash;

  void Damage(Hit hit) override;
  void Destroy() {}  // a clip may call it

 protected:
  void OnAwake() override;
};

// Switches the prop off when its animator leaves the state that shows its end.
class DestroyDamageObjectBehaviour : public engine::StateBehaviour {
  DESCRIBED(DestroyDamageObjectBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override { animator.Host().SetActive(false); }
};

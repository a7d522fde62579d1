#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

class Zerizazu;

// What grows in a level and moves when it is touched.
class Vegetation : public engine::Component {
  COMPONENT(Vegetation, engine::Component)

 protected:
  virtual void Shaking(float timeShaking) = 0;

  engine::Ref<engine::Animator> plantAnimator;
  engine::Ref<engine::BoxCollider> plantCollider;
  bool isShaking = false;
};

// Sways for a while when the player walks through it.
class Bush : public Vegetation {
  COMPONENT(Bush, Vegetation)
  float timeShakingEntityPassing = 1;

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override { Touch(other); }
  void ContactExit(engine::Collider& other) override { Touch(other); }

 private:
  void Shaking(float timeShaking) override;
  void Touch(const engine::Collider& other);

  float deltaPlayTime = 0;
};

// Holds an emitter of snow above the player for as long as that lives.
class SnowDropper : public engine::Component {
  COMPONENT(SnowDropper, engine::Component)
  bool isAtPlayerPosition = false;  // from the start

 protected:
  void Begin() override;
  void LateTick() override;

 private:
  void keepPosition(const glm::vec3& playerPosition) { SetPosition(playerPosition); }

  engine::Ref<Zerizazu> _zerizazu;
};

// Something that was dropped: it appears once it lies still.
class ItemSprite : public engine::Component {
  COMPONENT(ItemSprite, engine::Component)
  void Hide() { touched = false; }

 protected:
  void Begin() override;
  void Tick() override;
  void ContactStay(engine::Collider& other) override { Touch(other); }
  void BumpStay(engine::Collider& other) override { Touch(other); }

 private:
  void Touch(const engine::Collider& other);

  engine::Ref<engine::Collider> trigger;
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
  engine::Ref<engine::Body> rb;
  bool touched = false, show = false;
};

#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

// A dropped object; its sprite is shown once its body has come to rest. Unused so far.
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

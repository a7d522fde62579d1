#pragma once
#include "core/Trait.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"

class EntityShadow;

// The soft shadow under an entity. It tilts with the floor, shrinks when the entity stands half over a ledge, and is
// hidden while the entity is in the air.
class BlobShadow : public engine::Component {
  COMPONENT(BlobShadow, engine::Component)
  engine::LayerMask floorLayer;           // authored
  bool ManuallyControllingAlpha = false;  // other code sets the alpha

  Entity* Owner() const { return _entity; }
  void SetEntity(Entity& entity);  // ignored while it has a living entity
  void Release();                  // detaches it from its entity
  float GetShadowAlpha() const { return blobSpriteRenderer->colour.a; }
  void SetShadowAlpha(float alpha);
  void SetLevelColor(const engine::Colour& color);
  void SetHidden(bool hidden) { blobSpriteRenderer->SetEnabled(!hidden); }

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void LateTick() override;

 private:
  static constexpr float ShadowRotation = 10;  // degrees

  void OnEntityDeath();
  bool IsOnFloor() const;
  void Tilt();

  engine::Ref<engine::SpriteRenderer> blobSpriteRenderer;
  engine::Ref<Entity> _entity;
  engine::Ref<engine::Collider> _entityCollider;  // the hurt box
  engine::Ref<EntityShadow> _entityShadow;
  float _blobHeight = 0;  // half the sprite's height
  bool _isOnFloor = true;
};

// The pool of a level's blob shadows. Shadows of dead entities are reused.
class BlobShadowManager : public engine::Component {
  COMPONENT(BlobShadowManager, engine::Component)
  engine::Ref<engine::Object> blobShadow;  // authored: the template

  engine::Object& GetBlowShadow(const glm::vec3& position);
  void StoreBlobShadow(engine::Object& shadow);

 private:
  std::vector<engine::Ref<engine::Object>> blobShadowList;  // free ones
};

// Gives its entity a shadow.
class EntityShadow : public Trait {
  COMPONENT(EntityShadow, Trait)
  // Authored: where the floor probes start, in units inward from the hurt box's sides and above its bottom.
  float ShadowXOffset = 0.15f, ShadowYOffset = 0.15f;

  engine::Ref<::BlobShadow> BlobShadow;

  void AssignBlobShadow();
  void RemoveBlobShadow();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void Gone() override { RemoveBlobShadow(); }

 private:
  static constexpr const char* kHideFlag = "HIDE_SHADOW";

  bool HasShadow() const;
  void OnFlagChanged(const std::string& flag, bool active);
  void ShowOrHide();

  bool _wanted = false;  // true between AssignBlobShadow and RemoveBlobShadow
};

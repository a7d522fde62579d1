#pragma once
#include "core/Core.h"
#include "engine/scene/Layers.h"
#include "entities/senses/CollisionEmitter.h"

class Entity;

// Lists the objects and entities inside its trigger and raises events when they enter and leave. Interactables,
// enemies' sight and hearing, platforms and sound areas use it.
class CollisionSensor : public engine::Component {
  COMPONENT(CollisionSensor, engine::Component)
  using CollisionEvent = engine::Event<engine::Collider&>;
  using EntityCollisionEvent = engine::Event<Entity&>;

  engine::LayerMask sensorLayerDetection{32};  // authored

  // Colliders tagged "Sensor" raise the exit event but not the enter event.
  CollisionEvent SensorTriggerEnter, SensorTriggerExit, SensorTriggerStay;
  EntityCollisionEvent OnEntityEnter, OnEntityExit;
  Core::SimpleEvent OnZerizazuEnter, OnZerizazuExit;

  engine::Ref<engine::Collider> SensorCollider2D;

  bool IsColliding() const { return !objectList.empty(); }
  bool HoldsZerizazu() const;  // by the colliders that raise OnZerizazuEnter
  std::vector<engine::Ref<Entity>> GetTouchedEntities() const { return entityList; }

 protected:
  void Wake() override;
  void OnDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
  engine::LayerMask ContactLayers() const override { return sensorLayerDetection; }

 private:
  std::vector<engine::Ref<engine::Object>> objectList;  // an object is listed once for each collider inside
  std::vector<engine::Ref<Entity>> entityList;
};

// The sensor of traps. It can be limited to colliders with one tag.
class TriggerSensor : public engine::Component, public ICollisionEmitter {
  COMPONENT(TriggerSensor, engine::Component)
  using ColliderTriggerEvent = engine::Event<engine::Collider&>;
  using EntityTriggerEvent = engine::Event<Entity&>;

  // Authored.
  engine::LayerMask sensorLayerDetection;
  std::string targetTag;  // none: any

  ColliderTriggerEvent OnColliderEnter, OnColliderExit;
  EntityTriggerEvent OnEntityEnter, OnEntityExit;  // the player and those tagged "NPC"

  engine::Ref<engine::Collider> SensorCollider2D;
  bool PlayerInside = false;

  const std::vector<engine::Ref<engine::Object>>& GetObjectsInside() const { return objectList; }
  const std::vector<engine::Ref<Entity>>& GetEntitiesInside() const { return entityList; }
  bool ObjectsInside() const { return !objectList.empty(); }
  bool EntitiesInside() const { return !entityList.empty(); }

 protected:
  void Wake() override;
  void OnDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  bool Minds(const engine::Collider& other) const;
  bool IsWanted(const engine::Collider& other) const;

  std::vector<engine::Ref<engine::Object>> objectList;
  std::vector<engine::Ref<Entity>> entityList;
};

/*
 * Tracks who is inside a sensor's collider and tells subclasses through hooks. Contacts are
 * filtered by layer, listed as objects, and listed again as entities when one is found on the
 * object or above it. CollisionSensor takes in every tag but treats sensors apart, while
 * TriggerSensor can also demand a tag, counts only certain tags as actors and raises the emitter's
 * events. The lists are updated before the entity hooks run, so these see the new state.
 */
#include "entities/senses/CollisionSensor.h"

#include <algorithm>

#include "core/util/Text.h"
#include "entities/Entity.h"
#include "world/interactables/Door.h"

DESCRIBE(CollisionSensor, FIELDS(sensorLayerDetection))
DESCRIBE(TriggerSensor, FIELDS(sensorLayerDetection, targetTag))

template <class T>
static void RemoveOne(std::vector<engine::Ref<T>>& list, const T* one) {
  std::erase_if(list, [](const engine::Ref<T>& item) { return !item; });  // destroyed inside the trigger
  // Takes off one entry, not all equal ones: every collider that entered added its own, so an
  // entity with two colliders inside stays listed when the first leaves.
  if (const auto found = std::ranges::find(list, one, &engine::Ref<T>::Get); found != list.end()) list.erase(found);
}

// Not Object::GetAbove: that skips an entity that was destroyed in this frame, and OnEntityExit would never be raised.
static Entity* EntityOf(const engine::Object& who) {
  for (const engine::Object* object = &who; object; object = object->Parent())
    if (auto* entity = object->Get<Entity>()) return entity;
  return nullptr;
}

// ---- CollisionSensor

void CollisionSensor::Wake() {
  SensorCollider2D = Get<engine::Collider>();
  constexpr int kUsuallyInside = 8;  // the player alone has several colliders
  objectList.reserve(kUsuallyInside);
  entityList.reserve(kUsuallyInside);
  // A door's tall sensor must reach the player's whole height.
  constexpr glm::vec2 kBeforeDoor{0.75f, 4};
  auto* box = dynamic_cast<engine::BoxCollider*>(SensorCollider2D.Get());
  // Only a box that is taller than wide and belongs to a door is changed: 0.5 by 2 becomes 0.75 by
  // 4, while a width of 1 would stay.
  if (box && box->Size().y > box->Size().x && Host().GetAbove<Door>(engine::Search::All))
    box->SetSize({std::max(box->Size().x, kBeforeDoor.x), kBeforeDoor.y});
}

bool CollisionSensor::HoldsZerizazu() const {
  // Entries of destroyed objects stay until the next exit cleans them up, so each must be checked
  // for null.
  return std::ranges::any_of(objectList, [](const engine::Object* one) { return one && one->tag == "Zerizazu"; });
}

void CollisionSensor::OnDisable() {
  objectList.clear();
  entityList.clear();
}

void CollisionSensor::ContactEnter(engine::Collider& other) {
  const engine::Object& who = other.Host();
  if (!sensorLayerDetection.Has(who.Layer())) return;
  const bool isSensor = who.tag == "Sensor";
  objectList.emplace_back(&other.Host());
  // Another sensor is kept in objectList but raises no enter hook and never counts as an entity
  // here.
  if (!isSensor) SensorTriggerEnter(other);
  if (who.tag == "Zerizazu") OnZerizazuEnter();
  auto* entity = isSensor ? nullptr : who.GetAbove<Entity>();
  if (!entity) return;
  entityList.emplace_back(entity);
  OnEntityEnter(*entity);
}

void CollisionSensor::ContactExit(engine::Collider& other) {
  const engine::Object& who = other.Host();
  // The same filter as on entry, so an object must keep its layer while it is inside for its entry
  // to be removed.
  if (!sensorLayerDetection.Has(who.Layer())) return;
  RemoveOne(objectList, &who);
  SensorTriggerExit(other);
  if (who.tag == "Zerizazu") OnZerizazuExit();
  Entity* entity = EntityOf(who);
  if (!entity) return;
  RemoveOne(entityList, entity);
  OnEntityExit(*entity);
}

void CollisionSensor::ContactStay(engine::Collider& other) {
  if (sensorLayerDetection.Has(other.Host().Layer())) SensorTriggerStay(other);
}

// ---- TriggerSensor

void TriggerSensor::Wake() { SensorCollider2D = Get<engine::Collider>(); }

// A disabled collider gets no ContactExit, so the trap would strike at somebody who has left.
void TriggerSensor::OnDisable() {
  objectList.clear();
  entityList.clear();
  PlayerInside = false;
}

bool TriggerSensor::Minds(const engine::Collider& other) const {
  return other.Host().tag != "Sensor" && sensorLayerDetection.Has(other.Host().Layer());
}

bool TriggerSensor::IsWanted(const engine::Collider& other) const {
  return IsBlank(targetTag) || other.Host().tag == targetTag;
}

// The tag must be on the collider's own object, though the entity may sit above it. Entry and exit
// both ask here, so they agree on who counts.
static Entity* ActorOf(const engine::Object& who) {
  return who.tag == "Zerizazu" || who.tag == "NPC" ? EntityOf(who) : nullptr;
}

void TriggerSensor::ContactEnter(engine::Collider& other) {
  if (!Minds(other) || !IsWanted(other)) return;
  objectList.emplace_back(&other.Host());
  OnColliderEnter(other);
  Entity* entity = ActorOf(other.Host());
  if (!entity) return;
  entityList.emplace_back(entity);
  OnEntityEnter(*entity);
  // Set after the hook, so OnEntityEnter still sees the value from before this contact.
  if (other.Host().tag == "Zerizazu") PlayerInside = true;
}

void TriggerSensor::ContactExit(engine::Collider& other) {
  if (!Minds(other)) return;
  // Subscribers of OnExit hear of whoever passes Minds, whatever the target tag; the lists and
  // hooks below are only for those who are wanted.
  OnTriggerExit2DNotify(other);
  if (!IsWanted(other)) return;
  RemoveOne(objectList, &other.Host());
  OnColliderExit(other);
  Entity* entity = ActorOf(other.Host());
  if (!entity) return;
  RemoveOne(entityList, entity);
  OnEntityExit(*entity);
  if (other.Host().tag == "Zerizazu") PlayerInside = false;
}

void TriggerSensor::ContactStay(engine::Collider& other) {
  if (sensorLayerDetection.Has(other.Host().Layer())) OnTriggerStay2DNotify(other);
}

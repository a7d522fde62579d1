/*
 * Holds one ring of copies per template, found by the template's Id. CreatePool fills a ring, and
 * ReuseObject takes the copy at next, moves next on, and restarts the copy at its new place. The
 * free functions wrap this for callers that may have no template or no PoolManager. A copy is
 * returned by deactivating it, which leaves its place in the ring unchanged.
 */
#include "core/PoolManager.h"

#include <algorithm>

#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"

DESCRIBE(PoolObject, CALLS(Destroy))
DESCRIBE(PoolManager)

PoolManager* PoolManager::Instance() {
  if (!_instance) _instance = engine::Scene::FindAny<PoolManager>();
  return _instance;
}

PoolManager::ObjectInstance::ObjectInstance(engine::Object& object) : gameObject(&object) {
  object.SetActive(false);
  // The scripts are collected once, so a PoolObject added to the copy later gets no OnObjectReuse.
  for (PoolObject* script : object.GetAll<PoolObject>()) poolObjectScripts.push_back(script);
}

void PoolManager::ObjectInstance::Reuse(const glm::vec3& position, const glm::quat& rotation) {
  gameObject->SetActive(false);  // a copy that is still in use is switched off first, so that it begins anew
  gameObject->SetPosition(position);
  gameObject->SetRotation(rotation);
  gameObject->SetActive(true);
  for (const auto& script : poolObjectScripts)
    if (script) script->OnObjectReuse();
}

PoolManager::ObjectInstance PoolManager::Make(Pool& pool) {
  return ObjectInstance(engine::Copy(*pool.prefab, pool.holder));
}

void PoolManager::CreatePool(engine::Object& prefab, int poolSize) {
  Pool& pool = poolDictionary[prefab.Id()];
  if (!pool.holder) {
    pool.prefab = &prefab;
    // The holder hangs below the manager's own object, and so do the copies made in it.
    pool.holder = &engine::Object::Create(prefab.name + " pool", &Host());
  }
  // The oldest copy moves to the front, so that the new ones are handed out last.
  std::rotate(pool.ring.begin(), pool.ring.begin() + std::exchange(pool.next, 0), pool.ring.end());
  // If A of the ring A B C was just handed out, the ring is now B C A, and a new D follows A. A
  // size of 0 adds nothing, yet the pool then exists for HasPool.
  for (int i = 0; i < poolSize; ++i) pool.ring.push_back(std::make_unique<ObjectInstance>(Make(pool)));
}

PoolManager::ObjectInstance* PoolManager::ReuseObject(engine::Object& prefab, const glm::vec3& position,
                                                      const glm::quat& rotation, bool createPoolIfNeeded,
                                                      int poolSize) {
  auto found = poolDictionary.find(prefab.Id());
  if (found == poolDictionary.end()) {
    if (!createPoolIfNeeded) return nullptr;
    CreatePool(prefab, poolSize);
    found = poolDictionary.find(prefab.Id());
  }
  Pool& pool = found->second;
  // An empty ring has no copy to give, and the remainder below would divide by zero.
  if (pool.ring.empty()) return nullptr;
  ObjectInstance& instance = *pool.ring[pool.next];
  // In a ring of 3, next goes from 2 back to 0. It moves on before the copy is activated, so that
  // a request made during the activation gets the following copy and not this one again.
  pool.next = (pool.next + 1) % pool.ring.size();
  if (!instance.GameObject()) {
    if (!pool.prefab) return nullptr;
    // The new copy takes over the same slot, so the ring keeps its size and order.
    instance = Make(pool);  // the copy was destroyed, not deactivated
  }
  instance.Reuse(position, rotation);
  // The pointer stays valid when the ring grows, because each instance is allocated on its own.
  return &instance;
}

void PoolManager::TakeAllBack() {
  for (auto& [id, pool] : poolDictionary)
    for (size_t i = 0; i < pool.ring.size(); ++i)  // switching one off may hand out another, and so make a copy
      if (engine::Object* copy = pool.ring[i]->GameObject()) copy->SetActive(false);
}

engine::Object* TakeFromPool(engine::Object* prefab, const glm::vec3& position, const glm::quat& rotation,
                             int poolSize) {
  PoolManager* pools = PoolManager::Instance();
  if (!prefab || !pools) return nullptr;
  PoolManager::ObjectInstance* instance = pools->ReuseObject(*prefab, position, rotation, true, poolSize);
  return instance ? instance->GameObject() : nullptr;
}

void PreparePool(engine::Object* prefab, int poolSize) {
  if (PoolManager* pools = PoolManager::Instance(); prefab && pools) pools->CreatePool(*prefab, poolSize);
}

void PreparePoolOnce(engine::Object* prefab, int poolSize) {
  // The check keeps repeated calls from adding copies each time, as PreparePool would.
  if (const PoolManager* pools = PoolManager::Instance(); prefab && pools && !pools->HasPool(*prefab))
    PreparePool(prefab, poolSize);
}

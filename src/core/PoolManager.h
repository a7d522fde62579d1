#pragma once
#include <memory>
#include <unordered_map>

#include "core/PoolObject.h"

// Keeps a ring of copies for each template of a short-lived object and hands them out in turn. The copy used longest
// ago comes next, even if it is still active. Copies wake when the pool is made and are deactivated right after.
class PoolManager : public engine::Component {
  COMPONENT(PoolManager, engine::Component)

  class ObjectInstance {
   public:
    explicit ObjectInstance(engine::Object& object);
    engine::Object* GameObject() const { return gameObject; }
    void Reuse(const glm::vec3& position, const glm::quat& rotation);
    void SetParent(engine::Object* parent) { gameObject->SetParent(parent); }

   private:
    engine::Ref<engine::Object> gameObject;
    std::vector<engine::Ref<PoolObject>> poolObjectScripts;
  };

  static PoolManager* Instance();  // found in the loaded scenes; may be null

  // Makes a pool, or adds copies to the one that the template has.
  void CreatePool(engine::Object& prefab, int poolSize);
  bool HasPool(const engine::Object& prefab) const { return poolDictionary.contains(prefab.Id()); }
  // Activates the next copy at that place. Null if the pool is empty, or missing and not to be created.
  ObjectInstance* ReuseObject(engine::Object& prefab, const glm::vec3& position, const glm::quat& rotation,
                              bool createPoolIfNeeded = false, int poolSize = 1);
  // Deactivates every copy that is in use. Pools outlive levels, and nothing that flies may follow into the next one.
  void TakeAllBack();

 private:
  struct Pool {
    engine::Ref<engine::Object> prefab, holder;
    std::vector<std::unique_ptr<ObjectInstance>> ring;  // it may grow while one of them is handed out
    size_t next = 0;
  };
  static ObjectInstance Make(Pool& pool);

  static inline engine::Ref<PoolManager> _instance;
  std::unordered_map<int, Pool> poolDictionary;  // by the template's Id()
};

// Returns the template's next copy, creating the pool if needed. Null for a null template or without a PoolManager.
engine::Object* TakeFromPool(engine::Object* prefab, const glm::vec3& position,
                             const glm::quat& rotation = glm::quat(1, 0, 0, 0), int poolSize = 1);
void PreparePool(engine::Object* prefab, int poolSize);
// Leaves an existing pool as it is. For owners that are created again and again, such as the player.
void PreparePoolOnce(engine::Object* prefab, int poolSize);

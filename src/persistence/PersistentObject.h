#pragma once
#include "core/PersistentInterface.h"
#include "engine/scene/Component.h"

// The id under which saves know an object. No two objects of the game share one.
class UniqueId : public engine::Component {
  COMPONENT(UniqueId, engine::Component)
  std::string uniqueId;
};

// Base of every scene object whose state is saved with its level.
class PersistentObject : public engine::Component, public PersistentInterface {
  COMPONENT(PersistentObject, engine::Component)
  bool IgnorePersistence = false;  // takes no part in saving

  std::string GetPersistenID() const override;  // "" without a UniqueId
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData&, bool, const std::string&) override {}
  void ResetPersistence() override {}
  virtual bool IsIgnoringPersistence() const { return IgnorePersistence; }
  virtual bool IsOpenOrActivated() const { return true; }  // as the world map shows it

 protected:
  // A record that is keyed by this object's id. Subclasses begin with it and fill in their own fields.
  template <class T>
  std::unique_ptr<T> CreatePersistentData() const {
    auto data = std::make_unique<T>();
    data->UniqId = GetPersistenID();
    data->debugName = Host().name;
    return data;
  }
};

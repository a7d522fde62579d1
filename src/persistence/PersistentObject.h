#pragma once
#include "core/PersistentInterface.h"
#include "engine/scene/Component.h"

// The key under which a PersistentObject's record is saved. It must be unique in the whole game.
class UniqueId : public engine::Component {
  COMPONENT(UniqueId, engine::Component)
  std::string uniqueId;
};

// Base of every scene object whose state is saved with its level.
class PersistentObject : public engine::Component, public PersistentInterface {
  COMPONENT(PersistentObject, engine::Component)
  bool IgnorePersistence = false;  // true: it is neither saved nor restored

  std::string GetPersistenID() const override;  // "" without a UniqueId
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData&, bool, const std::string&) override {}
  void ResetPersistence() override {}
  virtual bool IsIgnoringPersistence() const { return IgnorePersistence; }
  virtual bool IsOpenOrActivated() const { return true; }  // the world map asks this for its door and altar marks

 protected:
  // Makes an empty record with this object's id and name. GetCurrentPersistentState fills in the rest.
  template <class T>
  std::unique_ptr<T> CreatePersistentData() const {
    auto data = std::make_unique<T>();
    data->UniqId = GetPersistenID();
    data->debugName = Host().name;
    return data;
  }
};

#include "core/Core.h"
#include "engine/scene/Object.h"
#include "persistence/PersistentManager.h"

// Shows its words for as long as the game can't be saved.
class UnsavedNotice : public engine::Component {
  COMPONENT(UnsavedNotice, engine::Component)
  engine::Ref<engine::Object> words;  // authored

 protected:
  void Tick() override {
    if (words->ActiveSelf() != Core::Persistence->LastSaveFailed) words->SetActive(Core::Persistence->LastSaveFailed);
  }
};

DESCRIBE(UnsavedNotice, FIELDS(words))

#include "persistence/PersistentManager.h"
#include "ui/UIController.h"

// Shows its words for as long as the game can't be saved, but not between the lines of a menu.
class UnsavedNotice : public engine::Component {
  COMPONENT(UnsavedNotice, engine::Component)
  engine::Ref<engine::Object> words;  // authored

 protected:
  void Tick() override {
    const bool shown = Core::Persistence->LastSaveFailed && !UIController::instance->IsShowingMenu();
    if (words->ActiveSelf() != shown) words->SetActive(shown);
  }
};

DESCRIBE(UnsavedNotice, FIELDS(words))

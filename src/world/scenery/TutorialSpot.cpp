#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/math/Rect.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/TutorialManager.h"

// Shows a tutorial that the player has not seen yet, once he has been here and has time to read.
class TutorialSpot : public engine::Component {
  COMPONENT(TutorialSpot, engine::Component)
  // Authored.
  std::string tutorial;   // its id
  std::string afterFlag;  // optional: not before this is set
  glm::vec2 size{3, 4};   // units, around its place

 protected:
  void Tick() override {
    Zerizazu* player = Core::Logic->Zerizazu;
    if (!player || !engine::Rect::Around(Position(), size).Contains(player->Position())) return;
    if (!Core::TutorialManager->TutorialsEnabled) return;
    if (Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS)) return;  // he knows it
    if (!afterFlag.empty() && !Core::Events->GetFlag(afterFlag)) return;
    player->ShowTutorial(tutorial);
    SetEnabled(false);
  }
};

DESCRIBE(TutorialSpot, FIELDS(tutorial, afterFlag, size))

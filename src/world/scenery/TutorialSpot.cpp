#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/math/Rect.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/TutorialManager.h"

// Shows a tutorial that the player has not seen yet, once he stands near it and has control.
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
    if (!Core::TutorialManager->TutorialsEnabled || Core::Input->InputBlocked()) return;
    if (!player->Status.IsGrounded || player->Status.Dead) return;
    if (Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS)) return;  // he knows it
    if (!afterFlag.empty() && !Core::Events->GetFlag(afterFlag)) return;
    player->ShowTutorial(tutorial);
    SetEnabled(false);
  }
};

DESCRIBE(TutorialSpot, FIELDS(tutorial, afterFlag, size))

#include "core/Core.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/interface/Text.h"
#include "levels/LevelManager.h"

// Makes its level a notice that leads to the main menu after a while.
class Disclaimer : public engine::Component {
  COMPONENT(Disclaimer, engine::Component)
  float waitTime = 0;  // authored, in seconds

 protected:
  void Wake() override { Start(WaitAndLeave()); }

 private:
  engine::Sequence WaitAndLeave() {
    co_await engine::Seconds(waitTime);
    Core::Logic->LoadMenuScene(true);
  }
};

// In debug builds, fills the Text of its object with the version ("%1"), the platform ("%2") and the date ("%3").
class DisclaimerText : public engine::Component {
  COMPONENT(DisclaimerText, engine::Component)

 protected:
  void Wake() override {
    disclaimerTextComponent = Get<engine::Text>();
    if (disclaimerTextComponent && !GameConstants::kDebugBuild) disclaimerTextComponent->SetEnabled(false);
  }
  void Begin() override {
    if (!disclaimerTextComponent) return;
    std::string& disclaimerText = disclaimerTextComponent->text;
    disclaimerText = Replaced(disclaimerText, "%1", "v." + std::string(GameConstants::kVersion));
    disclaimerText = Replaced(disclaimerText, "%2",
                              std::string(GameConstants::UI_VERSION_NAME) + " - " + LevelManager::PlatformName());
    disclaimerText = Replaced(disclaimerText, "%3", GameConstants::UI_VERSION_DATE);
  }

 private:
  engine::Ref<engine::Text> disclaimerTextComponent;
};

DESCRIBE(Disclaimer, FIELDS(waitTime))
DESCRIBE(DisclaimerText)

#include <algorithm>
#include <cmath>

#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "ui/controls/ButtonReader.h"

// Changes to the attract level when nobody has touched anything for a while. A notice or a question waits for its
// answer.
class AttrackMode : public engine::Component {
  COMPONENT(AttrackMode, engine::Component)
  float maxTimeWithoutInput = 60;  // authored, in seconds

 protected:
  void Tick() override {
    if (Core::Logic->IsAttrackScene()) return;
    const bool somebodyIsHere = engine::Input::AnyHeld() || StickIsPushed() || ButtonReader::AnyTakesButtons();
    TimeWithOutInput = somebodyIsHere ? 0 : TimeWithOutInput + engine::Time::delta;
    if (TimeWithOutInput < maxTimeWithoutInput || Core::LevelManager->InsideChangeLevel) return;
    TimeWithOutInput = 0;
    Core::Logic->LoadAttrackScene();
  }

 private:
  static constexpr float THRESHOLD = 0.2f;

  static bool StickIsPushed() {
    constexpr int kSticks[] = {InputActions::Move_Horizontal, InputActions::Move_Vertical, InputActions::Move_RVertical,
                               InputActions::Move_RHorizontal};
    return std::ranges::any_of(kSticks,
                               [](int axis) { return std::abs(engine::Input::Player().AxisRaw(axis)) > THRESHOLD; });
  }

  static inline float TimeWithOutInput = 0;  // seconds; it goes on from one scene to the next
};

// In the attract level: returns to the main menu at any key.
class AttrackModeVideo : public engine::Component {
  COMPONENT(AttrackModeVideo, engine::Component)

 protected:
  void Wake() override { SpawnManager::OnPlayerSpawn.Add(this, &AttrackModeVideo::HidePlayer); }
  void Tick() override {
    if (engine::Input::AnyHeld() && !Core::LevelManager->InsideChangeLevel) Core::Logic->LoadMenuScene(true);
  }

 private:
  void HidePlayer(Zerizazu* zerizazu) { zerizazu->Host().SetActive(false); }
};

DESCRIBE(AttrackMode, FIELDS(maxTimeWithoutInput))
DESCRIBE(AttrackModeVideo)

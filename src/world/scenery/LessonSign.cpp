#include <algorithm>
#include <vector>

#include "core/LogicManager.h"
#include "engine/math/Rect.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/TutorialManager.h"

// Shows the keys of a move where it is first needed, until the player has made it. Its children are the glyphs, and
// pictures that say what they are for.
class LessonSign : public engine::Component {
  COMPONENT(LessonSign, engine::Component)
  // Authored.
  std::string tutorial;      // the page that also explains it; once that is known, the sign is not shown
  bool completes = true;     // the move makes the page known; false: another sign of the same page follows
  bool hanging = false;      // the directions count only while he hangs from a ledge
  bool onlyHanging = false;  // the sign itself is shown only then
  glm::vec2 size{4, 4};      // units, around its place

 protected:
  void Begin() override {
    for (InputIcon* icon : Host().GetAllBelow<InputIcon>()) {
      icon->Fade(0, 0);
      _keys.push_back({icon, false});
    }
    for (engine::SpriteRenderer* picture : Host().GetAllBelow<engine::SpriteRenderer>()) {
      if (picture->Host().GetAbove<InputIcon>()) continue;  // fades with its key
      picture->colour.a = 0;
      _pictures.push_back(picture);
    }
  }

  void Tick() override {
    const bool shown = Wanted();
    if (shown != std::exchange(_shown, shown)) Show(shown);
    // A move blocks input from its first frame on. A key that is pressed later, as by who lies wounded, makes no move.
    const bool free = !Core::Input->InputBlocked(), wasFree = std::exchange(_free, free);
    if (!shown || !(free || wasFree) || !Learnt()) return;
    if (completes) Core::TutorialManager->UnlockTutorial(tutorial);
    Show(false);
    SetEnabled(false);
  }

 private:
  struct Key {
    engine::Ref<InputIcon> icon;
    bool used;
  };
  static constexpr float kFadeSeconds = 0.25f;

  bool Wanted() const {
    const TutorialManager& tutorials = *Core::TutorialManager;
    const Zerizazu* player = Core::Logic->Zerizazu;
    // A parry, a dash or a wound also blocks input, but too briefly to hide the sign.
    const bool free =
        !Core::Input->InputBlocked() || (_shown && Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker));
    return player && !player->Status.Dead && free && tutorials.TutorialsEnabled &&
           !tutorials.IsTutorialUnlocked(tutorial) &&
           !Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS) &&
           (!onlyHanging || player->IsClimbingCliffLede()) &&
           engine::Rect::Around(Position(), size).Contains(player->Position());
  }

  void Show(bool shown) {
    const float alpha = shown ? 1 : 0;
    for (const Key& key : _keys) key.icon->Fade(alpha, kFadeSeconds);
    for (engine::SpriteRenderer* picture : _pictures) engine::Tween::Alpha(*picture, alpha, kFadeSeconds);
  }

  bool IsUsed(const InputIcon& key) const {
    const engine::InputPlayer& input = engine::Input::Player();
    if (key.axisCheck == InputIcon::AxisCheck::None) return input.WentDown(key.action);
    if (hanging && !Core::Logic->Zerizazu->IsClimbingCliffLede()) return false;
    const float pushed = input.Axis(key.action);
    return key.axisCheck == InputIcon::AxisCheck::Positive ? pushed > 0 : pushed < 0;
  }

  // The glyphs of one axis are one move: whoever goes left need not go right.
  bool Learnt() {
    for (const Key& key : _keys) {
      if (!IsUsed(*key.icon)) continue;
      for (Key& same : _keys) same.used |= same.icon->action == key.icon->action;
    }
    return std::ranges::all_of(_keys, &Key::used);
  }

  std::vector<Key> _keys;
  std::vector<engine::Ref<engine::SpriteRenderer>> _pictures;
  bool _shown = false;
  bool _free = false;  // input was not blocked in the last frame
};

DESCRIBE(LessonSign, FIELDS(tutorial, completes, hanging, onlyHanging, size))

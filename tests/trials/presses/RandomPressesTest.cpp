// The environment variables FRAMES and SEED make it longer, and different:
//   FRAMES=200000 SEED=7 PRESET=check tools/test tests/trials/presses --gtest_filter='*/D01Z01S02'
#include <random>

#include "console/SharedCommands.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/SkillManager.h"
#include "trials/Trial.h"
#include "trials/presses/WayOut.h"

namespace {

// Holds the stick and each button for a random while. It tends one way for some seconds, so that he gets around.
class RandomHands {
 public:
  explicit RandomHands(unsigned seed) : _chance(seed) {}

  // He wears other things, has learned another skill, and can pay for a prayer.
  void Dress() {
    for (const ItemType type : {ItemType::Relic, ItemType::Bead, ItemType::Prayer, ItemType::Sword})
      for (int slot = 0; slot < Core::InventoryManager->GetSlotCount(type); ++slot) {
        BaseInventoryObject* item = AnyOf(Core::InventoryManager->GetAll(type));
        Core::InventoryManager->AddBaseObject(item);
        if (!Core::InventoryManager->IsInSlot(item)) Core::InventoryManager->EquipBaseObject(item, slot);
      }
    const int tier = 1 + int(_chance() % Core::SkillManager->GetMaxSkillsTier());
    Core::SkillManager->UnlockSkill(AnyOf(Core::SkillManager->GetSkillsByTier(tier))->id, true);
    Core::SharedCommands->ExecuteCommand("Refill");
  }

  void Play() {
    using Actions = InputActions;
    Press({Actions::Jump, Actions::Attack, Actions::Dash, Actions::Interact, Actions::Dialog_Skip, Actions::UI_Submit,
           Actions::UI_Back, Actions::UI_Options, Actions::Inventory_Left, Actions::Inventory_Right},
          45);
    Press({Actions::Parry, Actions::Flask, Actions::Range_Attack, Actions::Prayer, Actions::Grab_Cancel,
           Actions::UI_Center, Actions::UI_Contextual, Actions::Inventory_Lore},
          150);
    Press({Actions::Pause, Actions::Inventory}, 600);
    if (OneIn(900)) _tendency = -_tendency;
    if (OneIn(20)) engine::Input::SetAxis(InputActions::Move_Horizontal, OneIn(3) ? AnyWay() : _tendency);
    if (OneIn(20)) engine::Input::SetAxis(InputActions::Move_Vertical, OneIn(3) ? AnyWay() : 0);
  }

 private:
  // Each of them once in so many frames, on average.
  void Press(std::initializer_list<int> actions, int frames) {
    for (const int action : actions) {
      if (OneIn(frames)) engine::Input::Press(action);
      if (OneIn(10)) engine::Input::Release(action);
    }
  }
  bool OneIn(int count) { return _chance() % count == 0; }
  float AnyWay() { return float(_chance() % 3) - 1; }
  template <typename T>
  T* AnyOf(const std::vector<engine::Ref<T>>& choices) {
    return choices.at(_chance() % choices.size());
  }

  std::mt19937 _chance;
  float _tendency = 1;
};

using RandomPressesTest = LevelTrial;

// He has found the bell rope, after which he never has control again. Messages on the way wait for a press.
bool SeesTheEnding(Fighter& fighter, RandomHands& hands) {
  return fighter.RunUntil(
      [&] {
        hands.Play();
        return Core::LevelManager->GetCurrentLevelName() == LogicManager::CREDITS_LEVEL_NAME &&
               !Core::LevelManager->InsideChangeLevel;
      },
      90);
}

TEST_P(RandomPressesTest, HarmNothing) {
  constexpr int kLongestWithoutControl = 45 * 60;  // the ringer's talk with its film
  constexpr int kLongestInOnePlace = 20 * 60;      // with control, while the stick and Jump are pressed
  const std::string& level = GetParam();
  RandomHands hands(Variable("SEED", 1) + std::accumulate(level.begin(), level.end(), 0u,
                                                          [](unsigned sum, char letter) { return sum * 31 + letter; }));
  const auto begin = [&] {
    // He may be in the main menu, which has left the slot, and would still take his presses in the level. A game that
    // he has begun there would show the opening.
    PersistentManager::SetAutomaticSlot(0);
    UIController::instance->HideMainMenu();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
    Enter(level);
    hands.Dress();
  };
  LoggedErrors errors;
  begin();
  Fighter fighter;
  const int frames = Variable("FRAMES", 2000);
  glm::vec3 lastPlace(0);
  for (int frame = 0, blocked = 0, still = 0; frame < frames || blocked > 0; ++frame) {
    hands.Play();
    fighter.RunFrames(1);
    if (Core::Input->HasBlocker("ENDING")) {
      ASSERT_TRUE(SeesTheEnding(fighter, hands)) << "at frame " << frame;
      begin();
    }
    blocked = Fighter::HasControl() && !Core::Logic->Zerizazu->Status.Dead ? 0 : blocked + 1;
    if (blocked > kLongestWithoutControl) {
      engine::Input::ReleaseAll();
      ASSERT_TRUE(FindsTheWayOut()) << "at frame " << frame;
      begin();
    }
    std::erase(errors.lines, "COULDNT JUMP, THERES NO FLOOR");  // a jar thrower says so, and stays where it is
    ASSERT_EQ(errors.lines, std::vector<std::string>()) << "at frame " << frame;
    if (blocked > 0) continue;
    const glm::vec3 place = Core::Logic->Zerizazu->Position();
    ASSERT_LT(glm::length(place), 2000) << "he has left the world at frame " << frame;
    still = place == std::exchange(lastPlace, place) ? still + 1 : 0;
    ASSERT_LT(still, kLongestInOnePlace) << "he is frozen at x = " << place.x << ", y = " << place.y << ", frame "
                                         << frame;
    if (Core::LevelManager->GetCurrentLevelName() != level) begin();
  }
}

INSTANTIATE_TEST_SUITE_P(Level, RandomPressesTest, testing::ValuesIn(ShippedLevels()), RowName);

// An image that shows before it has its picture is a white square. Returns the name of one that can be seen.
std::string WhiteSquare() {
  const engine::Object* screens = UIController::instance->content;
  for (const engine::Image* image : screens->GetAllBelow<engine::Image>()) {
    if (image->sprite || image->texture || image->blend.to || image->colour != engine::Colour::White()) continue;
    bool seen = image->Running() && image->Area().World().low.x < 640;  // an achievement waits beside the picture
    for (const engine::Object* above = &image->Host(); above && seen; above = above->Parent())
      if (const auto* group = above->Get<engine::Group>()) seen = group->alpha > 0;
    if (seen) return image->Host().Parent()->name + "/" + image->Host().name;
  }
  return "";
}

void RunMenuFrame() {
  engine::Frame::Run();
  ASSERT_EQ(WhiteSquare(), "");
}

// Letters that open a menu, lead through one, and leave it. He may land in the main menu, and begin another game.
void PressAnything(std::mt19937& chance) {
  static constexpr const char* kKeys[] = {"Escape", "Tab",  "Return", "Return", "Up", "Down", "Left", "Right",
                                          "Up",     "Down", "E",      "O",      "Q",  "F",    "L",    "Backspace"};
  const char* key = kKeys[chance() % std::size(kKeys)];
  engine::Input::PressKey(key);
  RunMenuFrame(), RunMenuFrame();
  engine::Input::ReleaseKey(key);
  for (int frame = chance() % 20; frame >= 0; --frame) RunMenuFrame();
}

using MenuPressesTest = LevelTrial;

TEST_F(MenuPressesTest, LeaveAWayOut) {
  std::mt19937 chance(Variable("SEED", 1));
  Enter("D01Z02S03");  // the chapel, which has screens of its own
  Core::Logic->Zerizazu->Stats.Purge.SetCurrent(9000);
  LoggedErrors errors;
  for (int round = 0; round * 1000 < Variable("FRAMES", 20000); ++round) {
    for (int press = 0; press < 80; ++press) ASSERT_NO_FATAL_FAILURE(PressAnything(chance));
    ASSERT_TRUE(FindsTheWayOut()) << "in round " << round << ", in " << Core::LevelManager->GetCurrentLevelName();
    ASSERT_EQ(errors.lines, std::vector<std::string>()) << "in round " << round;
  }
}

}  // namespace

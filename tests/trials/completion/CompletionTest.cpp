// One pilgrim goes through every door of the parish. In each room he kills what lives there, walks the route, takes
// what lies there, and uses, hears and buys whatever is offered.
#include <deque>
#include <set>

#include "../KeepAloft.h"
#include "../Road.h"
#include "../TalkTrial.h"
#include "bosses/framework/BossFightManager.h"
#include "engine/scripts/LevelScript.h"
#include "inventory/ItemGivers.h"
#include "map/NewMapManager.h"

namespace {

// The Fighter lives as long as the test and goes from room to room; what the pilgrim has earned
// lies in the Core managers.
class CompletionTest : public TalkTrial {
 protected:
  static void StartAnew() {
    Core::Logic->ResetAllData();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
  }

  // Throws if something that he needs for the route is still missing.
  void Explore(const std::string& level) {
    SCOPED_TRACE(level);
    const Steps route = RouteOf(level);
    // std::size counts the closing zero as well, so this is 5 and cuts off "door" and the blank
    // behind it.
    const std::string from = route.front().substr(std::size("door"));
    Enter(level, from);
    if (engine::Scene::FindNamed("threshold")) WinWhileItScrolls(level);
    // Held by Ref, because an enemy can vanish while others are being killed. It is therefore
    // tested before use, and again after the 0.3 seconds beside it.
    for (const engine::Ref<Enemy> enemy : engine::Scene::FindAll<Enemy>()) {
      if (!enemy || enemy->Host().GetAbove<BossFightManager>()) continue;
      Core::Logic->Zerizazu->Teleport(enemy->Position());
      RunSeconds(0.3f);
      if (enemy) enemy->Kill();
    }

    // The killing moved him about, so he enters once more to begin the route at its door.
    Enter(level, from);
    BeginInRoom(_fighter);
    for (const std::string& step : route) {
      // Asked before each step. The exception sends the room back to the end of the queue.
      if (!HasWhatItTakes(step)) throw std::runtime_error("he can't " + step);
      _fighter.Do(step);
    }
    for (const auto* item : engine::Scene::FindAll<InteractableInvAdd>()) {
      Use(*item);
      // Taking an item can set off an ambush, whose next enemies come after the last have fallen.
      // Those of a boss arena are left alone.
      for (int wave = 0; wave < 3; ++wave) {  // a level/ambush
        if (engine::LevelScript::Named("rooms/ambush")) RunSeconds(2);
        for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
          if (!enemy->Status.Dead && !enemy->Host().GetAbove<BossArena>()) enemy->Kill();
      }
    }
    while (const engine::Component* ware = WareOnOffer()) Use(*ware);
    for (const char* offer :
         {"travel-stone", "people/fallen-pilgrim", "people/keeper", "people/ringer", "people/ringer", "people/widow"})
      if (const auto* script = engine::LevelScript::Named(offer)) Use(*script);
  }

  // Fights the boss of a room with a threshold before Explore goes on to the other enemies. The
  // flag LEVEL_BOSSDEAD decides whether it is won.
  void WinWhileItScrolls(const std::string& level) {
    const auto& fight = *engine::Scene::FindAny<BossFightManager>();
    RunSeconds(1);
    Core::Logic->Zerizazu->Teleport(engine::Scene::FindNamed("threshold")->Position() - glm::vec3(0, 10, 0));
    ASSERT_TRUE(_fighter.RunUntil([&] { return fight.IsFightStarted; }, 60));
    // The function refers to this method's locals, so it has to be taken away again before the
    // method returns. That is why the last ASSERT stands behind the reset.
    _fighter.onFrame = [&] { KeepAloft(fight.Host(), *fight.Boss); };
    fight.Boss->Kill();
    const auto won = [&] { return Core::Events->GetFlag(level + "_BOSSDEAD"); };
    // Gives up after 3600 frames. While the boss is inactive he waits, since there is nobody to
    // approach.
    for (int frame = 0; frame < 60 * 60 && !won(); ++frame) {
      fight.Boss->Host().Active() ? _fighter.Approach(*fight.Boss) : _fighter.Wait();
      _fighter.OfferFinishingMove();
    }
    _fighter.Wait();
    _fighter.onFrame = nullptr;
    ASSERT_TRUE(won());
  }

  // The Fighter would give it to himself.
  static bool HasWhatItTakes(const std::string& step) {
    // "wear " has 5 letters and "key " has 4; what follows is the relic's id or the key's number.
    // Other steps need nothing.
    if (step.starts_with("wear ")) return Owns(step.substr(5).c_str(), ItemType::Relic);
    return !step.starts_with("key ") || Core::InventoryManager->CheckBossKey(std::stoi(step.substr(4)));
  }
  // Refills the tears each time, so no price stands in the way. He is set down 0.3 above the thing
  // and has 0.7 seconds to land before the key.
  static void Use(const engine::Component& thing) {
    Tears().SetCurrent(10000);
    Core::Logic->Zerizazu->Teleport(thing.Position() + glm::vec3(0, 0.3f, 0));
    RunSeconds(0.7f);
    Key("E");
    ReadToTheEnd();
  }
  // Explore buys until this returns null, so a sale has to take the ware out of the state "waits",
  // or that loop would not end.
  static const engine::Component* WareOnOffer() {
    for (const engine::LevelScript* ware : engine::Scene::FindAll<engine::LevelScript>())
      if (ware->script->path == "people/ware" && ware->State() == "waits") return ware;
    return nullptr;
  }

  Fighter _fighter;
};

TEST_F(CompletionTest, EveryRoomCanBeReachedAndTheParishHoldsAllThatCounts) {
  StartAnew();
  std::deque<std::string> ahead = {"D17Z01S01"};
  std::set<std::string> known(ahead.begin(), ahead.end());
  // Counts the failures since the last success. With three rooms left, the third failure in a row
  // ends the loop, for nothing has changed that could open one of them. An empty queue ends it
  // too.
  for (size_t inVain = 0; inVain < ahead.size();) {
    const std::string level = ahead.front();
    ahead.pop_front();
    try {
      Explore(level);
    } catch (const std::runtime_error&) {  // he comes back later
      // The exception may have come in the middle of a step, with keys still held down.
      engine::Input::ReleaseAll();
      ahead.push_back(level);
      ++inVain;
      continue;
    }
    // Whatever he found here may open a room that failed before, so all of them get another
    // chance.
    inVain = 0;
    for (const Door* door : engine::Scene::FindAll<Door>())
      if (known.insert(door->targetScene).second) ahead.push_back(door->targetScene);
  }
  // Comparing with an empty queue makes a failure name the rooms that stayed shut.
  EXPECT_EQ(ahead, std::deque<std::string>()) << "stay shut";
  for (const auto& [level, person] : {std::pair{"D01Z02S01", "people/widow"}, {"D01Z02S04", "people/keeper"}}) {
    Enter(level);
    for (int gift = 0; gift < 3; ++gift) Use(*engine::LevelScript::Named(person));  // for cherubs and fallen pilgrims
  }
  for (const std::string& level : ShippedLevels())
    if (!std::ranges::count(std::array{"D14", "D22", "D25"}, level.substr(0, 3)))  // races, boss rush and arcade
      EXPECT_TRUE(known.contains(level)) << level;

  // What other trials earn: the ending, the prize for both races, the chalice. The far ends of arenas are his too.
  Core::Events->SetFlag("D07Z01S03_ENDING_A", true);
  Core::InventoryManager->AddPrayer("PR201");
  Core::Logic->Zerizazu->Stats.Life.Upgrade();
  Core::NewMapManager->RevealAllMap();
  EXPECT_EQ(Core::Persistence->PercentCompleted(), 100);
  const int slot = PersistentManager::GetAutomaticSlot();
  Core::Persistence->SaveGame(0, true);
  SnapShot everything;
  EXPECT_TRUE(Core::Persistence->LoadGameSnapShot(0, everything)) << "as large as a saved game can be";
  // Puts back the slot noted before saving, so that this test leaves the setting as it was.
  PersistentManager::SetAutomaticSlot(slot);

  std::set<std::string> unmet;
  for (const auto& kind : engine::Assets::Get<AC39Enemies>("Achievements/AC39_ENEMIES_DATA")->EnemiesList)
    if (!Core::Events->GetFlag(kind.id + "_KILLED")) unmet.insert(kind.id);
  for (const char* summoned : {"EN133", "EN134", "EN371", "EN381"}) unmet.erase(summoned);  // met by chance
  EXPECT_EQ(unmet, std::set<std::string>());

  std::set<std::string> unearned;
  for (const auto& [id, achievement] : Core::AchievementsManager->Achievements)
    if (!achievement.IsGranted()) unearned.insert(id);
  // The whole set is compared, so it fails both when an achievement is missing and when one of
  // these is earned here after all.
  EXPECT_EQ(unearned, (std::set<std::string>{
                          "AC11", "AC12",                  // earned in trials/ending
                          "AC19", "AC31", "AC32",          // trials/quests
                          "AC33", "AC34", "AC35", "AC37",  // trials/chapel
                          "AC42",                          // trials/arcade
                          "AC27", "AC28",                  // enemies/executions
                          "AC38",                          // the next test
                          "AC39", "AC41",                  // the summoned kinds, and 666 kills
                      }));
}

TEST_F(CompletionTest, TheSextonsKeyOpensHisDoorFromBothSides) {
  for (const auto& [here, there] : {std::pair{"D02Z01S03", "D01Z01S02"}, {"D01Z01S02", "D02Z01S03"}}) {
    // Each direction needs two new games: one where he comes through the door itself, and one
    // where he has the key and reaches it from inside the room.
    StartAnew();
    Enter(here, there);
    _fighter.GoThrough(Fighter::DoorTo(there));
    EXPECT_FALSE(Granted("AC38")) << "who came through it needs no key";
    StartAnew();
    Core::InventoryManager->AddQuestItem("QI01");
    Enter(here);
    Core::Logic->Zerizazu->Teleport(Fighter::DoorTo(there).Position() + glm::vec3(0, 0.3f, 0));
    RunSeconds(0.7f);
    _fighter.GoThrough(Fighter::DoorTo(there));
    EXPECT_TRUE(Granted("AC38")) << here;
  }
}

}  // namespace

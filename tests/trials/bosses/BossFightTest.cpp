// The Fighter meets each template of content/templates/Bosses whose name begins with a capital letter, in the arena
// template. A boss that needs it has a row in content/trials/bosses, named like its template:
//   "arena": {...}     merged into the arena: other places, more objects
//   "patience": 30     seconds that may pass between the starts of two attacks
//   "first": "Name"    the EntityName of a part of the boss that he fights whenever it lives
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "Fighter.h"
#include "GameTest.h"
#include "bosses/framework/BossBrain.h"
#include "bosses/framework/BossFightManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/interface/Graphic.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GameModeManager.h"
#include "trials/Trial.h"
#include "ui/hud/BossHealth.h"
#include "world/mechanisms/Gate.h"

namespace {
using engine::Json;
using Mode = GameModeManager::GAME_MODES;

std::vector<std::string> Bosses() {
  std::vector<std::string> bosses;
  for (const auto& entry : std::filesystem::directory_iterator("content/templates/Bosses"))
    if (const std::string name = entry.path().stem(); entry.is_regular_file() && std::isupper(name.front()))
      bosses.push_back(name);
  std::ranges::sort(bosses);
  return bosses;
}

Json RowOf(const std::string& boss) {
  std::ifstream file("content/trials/bosses/" + boss + ".json");
  return file ? Json::parse(file, nullptr, true, true) : Json::object();
}

std::string ArenaOf(const std::string& boss) {
  const std::vector<std::string> bosses = Bosses();
  return "D96Z01S" + std::to_string(10 + (std::ranges::find(bosses, boss) - bosses.begin()));
}

bool AddArenas() {
  for (const std::string& boss : Bosses()) {
    Json things = Json::parse(R"({
      "sounds": {"AudioLoader": {"AudioCatalogs": ["FMODCatalogs/Zerizazu"]}},
      "floor": {"like": "level/layout", "children": [{"like": "level/ground", "at": [-20, 0], "size": [70, 6]}]},
      "wall": {"like": "level/backdrop", "at": [-20, 14], "size": [70, 14]},
      "arena": {"like": "level/arena", "at": [8, 0], "ZoneTheme": {}, "BossFightAudio": {"BossTrackId": "event:/Music/Rarazod"},
        "LevelScript": {"variables": {"life": true, "item": "RB01", "itemType": "Bead"}}}})");
    Json& arena = things["arena"];
    arena["children"]["lair"]["children"]["boss"]["like"] = "Bosses/" + boss;
    arena["children"]["altar"]["UniqueId"]["uniqueId"] = ArenaOf(boss) + "-altar";
    arena.merge_patch(RowOf(boss).value("arena", Json::object()));
    GameTest::AddLevel(ArenaOf(boss), things.dump());
  }
  return true;
}

class BossFightTest : public GameTest, public testing::WithParamInterface<std::string>, public engine::Referable {
  static inline const bool arenas = AddArenas();

 protected:
  BossFightTest() {
    fighter.unkillable = true;
    PersistentManager::SetAutomaticSlot(0);
  }
  ~BossFightTest() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static BossFightManager& Manager() { return *engine::Scene::FindAny<BossFightManager>(); }
  static bool Reached(std::string_view state) { return Manager().Get<engine::LevelScript>()->State() == state; }
  static int LifeUpgrades() { return Player().Stats.Life.GetUpgrades(); }
  static bool ShowsBar() {
    const auto* bar = engine::Scene::FindAny<BossHealth>();
    return bar && bar->Get<engine::Group>()->alpha > 0;
  }
  static bool GatesAreOpen() { return std::ranges::all_of(engine::Scene::FindAll<Gate>(), &Gate::IsOpenOrActivated); }
  std::string Flag() const { return ArenaOf(GetParam()) + "_BOSSDEAD"; }

  void Arrive(Mode mode = Mode::NEW_GAME) {
    Enter(kFirstLevel);
    Core::GameModeManager->ChangeMode(mode);
    Core::Events->SetFlag(Flag(), false);
    Enter(ArenaOf(GetParam()));
  }

  void ExpectFreshStart() {
    fighter.RunFrames(120);
    EXPECT_TRUE(Fighter::HasControl());
    EXPECT_TRUE(Reached("porch") && GatesAreOpen() && !ShowsBar());
    EXPECT_FALSE(Player().Status.Invulnerable || !Player().DamageArea->Enabled());
    EXPECT_EQ(Manager().BossCurrentLifeNormalized(), 100);
    EXPECT_EQ(engine::Scene::FindAll<Enemy>().size(), Manager().Host().GetAllBelow<Enemy>().size()) << "summons stay";
  }

  void WalkInUntil(std::string_view state) {
    boss = Manager().Boss;
    brain = boss->Get<BossBrain>();
    brain->OnAttackStarts.Add(this, &BossFightTest::OnAttack);
    for (int frame = 0; frame < 60 * 60 && !Reached(state); ++frame) fighter.Approach(*boss);
    ASSERT_TRUE(Reached(state));
    EXPECT_FALSE(GatesAreOpen());
    _lastAttackAt = engine::Time::clock;
  }

  static Enemy* PartNamed(const std::string& name) {
    for (Enemy* part : Manager().Host().GetAllBelow<Enemy>())
      if (!name.empty() && part->EntityName == name) return part;
    return nullptr;
  }

  // He spares the boss for a while in each phase that has attacks which he has not seen yet.
  void FightDownTo(float percent) {
    constexpr int kLongest = 600 * 60, kSparing = 60 * 60;  // frames
    const double patience = RowOf(GetParam()).value("patience", 15.0);
    std::map<int, int> framesInPhase;
    const engine::Ref<Enemy> first = PartNamed(RowOf(GetParam()).value("first", ""));
    for (int frame = 0; frame < kLongest && Manager().BossCurrentLifeNormalized() > percent; ++frame) {
      const int phase = brain->CurrentPhase();
      const auto isSeen = [&](const std::string& attack) { return seen.contains(attack); };
      const bool curious = !std::ranges::all_of(brain->AttacksOfPhase(), isSeen);
      const Enemy& foe = first && !first->Dead() ? *first : *boss;
      curious && ++framesInPhase[phase] < kSparing ? fighter.Approach(*boss) : fighter.Fight(foe);
      ASSERT_LT(engine::Time::clock - _lastAttackAt, patience) << "it stands idle";
      ASSERT_TRUE(std::isfinite(glm::length(boss->Position() + Player().Position())));
    }
    fighter.Wait();
    ASSERT_LE(Manager().BossCurrentLifeNormalized(), percent);
  }

  Fighter fighter;
  LoggedErrors errors;
  engine::Ref<Enemy> boss;
  engine::Ref<BossBrain> brain;
  std::set<std::string> seen;

 private:
  void OnAttack(std::string_view name) {
    seen.emplace(name);
    _lastAttackAt = engine::Time::clock;
  }

  double _lastAttackAt = 0;
};

TEST_P(BossFightTest, IsFoughtFromIntroToDeathAndRewardsOnce) {
  std::vector<std::string> table;
  for (const int seed : {1, 2, 3}) {
    SCOPED_TRACE(seed);
    engine::Random::Seed(seed);
    Arrive(seed == 3 ? Mode::NEW_GAME_PLUS : Mode::NEW_GAME);
    ExpectFreshStart();
    const int upgrades = LifeUpgrades();
    ASSERT_NO_FATAL_FAILURE(WalkInUntil("fight"));
    EXPECT_TRUE(ShowsBar());
    table = brain->AttackNames();
    ASSERT_NO_FATAL_FAILURE(FightDownTo(0));
    ASSERT_TRUE(
        fighter.RunUntil([&] { return fighter.OfferFinishingMove(), Reached("peace") && Fighter::HasControl(); }, 60));
    EXPECT_TRUE(Core::Events->GetFlag(Flag()) && GatesAreOpen() && !ShowsBar() && Player().DamageArea->Enabled());

    Enter(kFirstLevel);
    Enter(ArenaOf(GetParam()));
    fighter.Do("walk " + std::to_string(Here({20, 0}).x));
    EXPECT_TRUE(Reached("peace") && GatesAreOpen() && !Manager().Boss->Host().Active());
    EXPECT_EQ(LifeUpgrades(), upgrades + 1);
    EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned("RB01"));
  }
  EXPECT_GT(fighter.wounds, 0);
  for (const std::string& attack : table) EXPECT_TRUE(seen.contains(attack)) << attack << " was never seen";
}

TEST_P(BossFightTest, StartsAfreshAfterThePlayersDeath) {
  Arrive();
  Core::SpawnManager->SetActivePriedieuManually(ArenaOf(GetParam()), ArenaOf(GetParam()) + "-altar");
  ASSERT_NO_FATAL_FAILURE(WalkInUntil("fight"));
  ASSERT_NO_FATAL_FAILURE(FightDownTo(40));
  fighter.unkillable = false;
  Player().Kill();
  ASSERT_TRUE(ComesBackAtAKey());
  EXPECT_FALSE(ShowsBar());
  ASSERT_EQ(Core::LevelManager->GetCurrentLevelName(), ArenaOf(GetParam()));
  ExpectFreshStart();
}

TEST_P(BossFightTest, StartsAfreshAfterLeavingInItsIntroItsFightOrItsDeath) {
  for (const float life : {100.f, 40.f, 0.f}) {
    SCOPED_TRACE(life);
    Arrive();
    ASSERT_NO_FATAL_FAILURE(WalkInUntil(life == 100 ? "intro" : "fight"));
    ASSERT_NO_FATAL_FAILURE(FightDownTo(life));
    Enter(kFirstLevel);
    EXPECT_FALSE(ShowsBar());
    Enter(ArenaOf(GetParam()));
    ExpectFreshStart();
  }
}

TEST_P(BossFightTest, InBossRushTakesHimInAndGivesNothing) {
  Arrive(Mode::BOSS_RUSH);
  const int upgrades = LifeUpgrades();
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("fight"); }));
  EXPECT_NEAR(Player().Position().x, Manager().GetZerizazuSpawnPoint().x, 1);
  EXPECT_FALSE(GatesAreOpen());
  Manager().Boss->Kill();
  EXPECT_TRUE(fighter.RunUntil([] { return Reached("on to the hub"); }, 60));
  EXPECT_EQ(LifeUpgrades(), upgrades);
  EXPECT_FALSE(Core::Events->GetFlag(Flag()));
}

INSTANTIATE_TEST_SUITE_P(Boss, BossFightTest, testing::ValuesIn(Bosses()), RowName);
}  // namespace

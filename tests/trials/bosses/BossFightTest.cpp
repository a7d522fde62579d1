// The Fighter meets each template of content/templates/Bosses whose name begins with a capital letter, in the arena
// template. A boss that needs it has a row in content/trials/bosses, named like its template:
//   "arena": {...}     merged into the arena: other places, more objects
//   "patience": 30     seconds that may pass between the starts of two attacks
//   "sparing": 90      seconds for which he waits in each phase for attacks that he has not seen
//   "noticesLate": true  a phase's attacks come only after one more hit
//   "first": "Name"    the EntityName of a part of the boss that he fights whenever it lives
// A boss whose arena scrolls can't stand in that template. His row names his "room" instead, and says the rest:
//   "script": "trial"  the object whose script leads the fight, beside the BossFightManager's
//   "threshold": [X, Y]  the place in the world at which the intro begins
//   "bead": "RB203"    his reward
// The environment variable HEAR says how loud a fight is, which takes twice as long.
#include <filesystem>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>

#include "Fighter.h"
#include "GameTest.h"
#include "Hearing.h"
#include "bosses/framework/BossBrain.h"
#include "bosses/framework/BossFightManager.h"
#include "bosses/framework/ScrollingArena.h"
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
#include "projectiles/Projectile.h"
#include "trials/KeepAloft.h"
#include "trials/Trial.h"
#include "ui/hud/BossHealth.h"
#include "world/mechanisms/Gate.h"

namespace {
using engine::Json;
using Mode = GameModeManager::GAME_MODES;

// Builds an arena for each boss and lets the Fighter play it from the intro to the boss's death,
// with ways out in between. A boss's name is the test's parameter: ArenaOf turns it into a level
// and BossRow into its settings. Arrive enters that level, WalkInUntil starts the fight and
// listens to the boss's brain, and FightDownTo wears the boss down while OnAttack notes what has
// been seen. ScrollingFightTest keeps this course but has its own way in, its own fresh start and
// a fall in place of death.
std::vector<std::string> Bosses() { return ShippedKinds("Bosses"); }
// Read from the file on each call. A boss without a row gets an empty object, so callers ask with
// value() and a default.
Json BossRow(const std::string& boss) { return TrialRow("bosses/" + boss); }

// Goes by the rows and not by the templates, and takes those that name a "room". Sorted because a
// directory is listed in no fixed order.
std::vector<std::string> ScrollingBosses() {
  std::vector<std::string> bosses;
  for (const auto& entry : std::filesystem::directory_iterator("content/trials/bosses"))
    if (const std::string name = entry.path().stem(); BossRow(name).contains("room")) bosses.push_back(name);
  std::ranges::sort(bosses);
  return bosses;
}

// A room of its own comes first. Otherwise the number follows from the place in the sorted list:
// the third boss has index 2 and gets D19Z96S12. A new template can shift the numbers of those
// behind it, so ask here and never write such a level's name down.
std::string ArenaOf(const std::string& boss) {
  if (const Json row = BossRow(boss); row.contains("room")) return row["room"];
  const std::vector<std::string> bosses = Bosses();
  return "D19Z96S" + std::to_string(10 + (std::ranges::find(bosses, boss) - bosses.begin()));
}

// Returns a value only so that it can initialise a static member, which makes it run before the
// first test.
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
    // StartsAfreshAfterThePlayersDeath puts this name together in the same way, to make the altar
    // the place where he comes back.
    arena["children"]["altar"]["UniqueId"]["uniqueId"] = ArenaOf(boss) + "-altar";
    // The row comes last, so it can override everything above, the boss and the altar included.
    // Objects are merged key by key, an array is replaced whole and null removes a key: {"at": [4,
    // 0]} moves the arena and leaves its script alone.
    arena.merge_patch(BossRow(boss).value("arena", Json::object()));
    GameTest::AddLevel(ArenaOf(boss), things.dump());
  }
  for (const std::string& boss : ScrollingBosses()) GameTest::AddLevel(ArenaOf(boss), "");
  return true;
}

class BossFightTest : public GameTest, public testing::WithParamInterface<std::string>, public engine::Referable {
  static inline const bool arenas = AddArenas();

 protected:
  // He can't die by default, because a fight has to last until the attacks have been seen. Tests
  // that need his death switch this off.
  BossFightTest() {
    if (std::getenv("HEAR")) hearing.emplace();
    fighter.unkillable = true;
    PersistentManager::SetAutomaticSlot(0);
  }
  // The members still exist while this body runs, so errors that were logged at any time in the
  // test are caught here. The loudness is judged only if something has listened.
  ~BossFightTest() override {
    EXPECT_EQ(errors.lines, std::vector<std::string>());
    if (!hearing) return;
    std::printf("%.1f LUFS, peak %.1f dBFS\n", hearing->Loudness(), hearing->Peak());
    EXPECT_LT(hearing->Peak(), Hearing::kCeiling) << hearing->TooLoud();
  }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  // The Ref is tested on each call, so after a change of level the new arena's manager is looked
  // for. Call it only where there is one, since the result is used without a check.
  static BossFightManager& Manager() {
    static engine::Ref<BossFightManager> manager;  // asked for in every frame of a fight
    if (!manager) manager = engine::Scene::FindAny<BossFightManager>();
    return *manager;
  }
  static bool Reached(std::string_view state) { return Manager().Get<engine::LevelScript>()->State() == state; }
  static int LifeUpgrades() { return Player().Stats.Life.GetUpgrades(); }
  // A missing bar and one that has faded out completely both count as not shown.
  static bool ShowsBar() {
    const auto* bar = engine::Scene::FindAny<BossHealth>();
    return bar && bar->Get<engine::Group>()->alpha > 0;
  }
  // Without any gate this is true, so the check in WalkInUntil that they are shut also demands
  // that the arena has one.
  static bool GatesAreOpen() { return std::ranges::all_of(engine::Scene::FindAll<Gate>(), &Gate::IsOpenOrActivated); }
  std::string Flag() const { return ArenaOf(GetParam()) + "_BOSSDEAD"; }

  // Goes out to another level first, so that the arena is made anew with the mode and the flag
  // already set. A flag left by an earlier win would keep the boss dead.
  void Arrive(Mode mode = Mode::NEW_GAME) {
    Enter(kFirstLevel);
    Core::GameModeManager->ChangeMode(mode);
    Core::Events->SetFlag(Flag(), false);
    Enter(ArenaOf(GetParam()));
  }

  // Projectiles are looked for before the 120 frames, in which they could vanish by themselves. At
  // the end the scene may hold no enemy that isn't below the manager: 3 in the scene and 2 below
  // it would mean that a summoned one has stayed.
  void ExpectFreshStart() {
    EXPECT_TRUE(engine::Scene::FindAll<Projectile>().empty()) << "something still flies";
    fighter.RunFrames(120);
    EXPECT_TRUE(Fighter::HasControl());
    EXPECT_TRUE(Reached("porch") && GatesAreOpen() && !ShowsBar());
    EXPECT_FALSE(Player().Status.Invulnerable || !Player().DamageArea->Enabled());
    EXPECT_EQ(Manager().BossCurrentLifeNormalized(), 100);
    EXPECT_EQ(engine::Scene::FindAll<Enemy>().size(), Manager().Host().GetAllBelow<Enemy>().size()) << "summons stay";
  }

  // To be called after each arrival, as a new arena brings a new boss. Remove comes before Add so
  // that a second call for the same boss doesn't count its attacks twice.
  void WatchBoss() {
    boss = Manager().Boss;
    brain = boss->Get<BossBrain>();
    brain->OnAttackStarts.Remove(this, &BossFightTest::OnAttack);
    brain->OnAttackStarts.Add(this, &BossFightTest::OnAttack);
  }

  // Gives him 3600 frames, a minute, to get there. The assertion ends only this method, which is
  // why the tests wrap the call in ASSERT_NO_FATAL_FAILURE.
  void WalkInUntil(std::string_view state) {
    WatchBoss();
    for (int frame = 0; frame < 60 * 60 && !Reached(state); ++frame) fighter.Approach(*boss);
    ASSERT_TRUE(Reached(state));
    EXPECT_FALSE(GatesAreOpen());
  }

  // A row without "first" asks for an empty name. That has to give nothing, not the first part
  // that happens to have no name.
  static Enemy* PartNamed(const std::string& name) {
    for (Enemy* part : Manager().Host().GetAllBelow<Enemy>())
      if (!name.empty() && part->EntityName == name) return part;
    return nullptr;
  }

  // He spares the boss for a while in each phase that has attacks which he has not seen yet.
  void FightDownTo(float percent) {
    // With the default of 60 seconds he spares the boss for 3600 frames in a phase and gives up
    // after 36000, ten minutes. A "sparing" of 90 makes that 5400 and 54000.
    const int sparing = 60 * BossRow(GetParam()).value("sparing", 60), longest = 10 * sparing;  // frames
    const double patience = BossRow(GetParam()).value("patience", 15.0);
    const bool noticesLate = BossRow(GetParam()).value("noticesLate", false);
    std::map<int, int> framesInPhase;
    std::map<int, float> lifeAtPhase;
    // The clock has run on since the last fight, so without this the first frame could already be
    // past the patience.
    _lastAttackAt = engine::Time::clock;
    const engine::Ref<Enemy> first = PartNamed(BossRow(GetParam()).value("first", ""));
    for (int frame = 0; frame < longest && Manager().BossCurrentLifeNormalized() > percent; ++frame) {
      const int phase = brain->CurrentPhase();
      const auto isSeen = [&](const std::string& attack) { return seen.contains(attack); };
      // try_emplace stores the life when the phase is first met and afterwards returns that stored
      // value. With "noticesLate" his curiosity begins once the life has dropped below it.
      const float lifeThen = lifeAtPhase.try_emplace(phase, boss->CurrentLife()).first->second;
      const bool begun = !noticesLate || boss->CurrentLife() < lifeThen;
      const bool curious = begun && !std::ranges::all_of(brain->AttacksOfPhase(), isSeen);
      const Enemy& foe = first && !first->Dead() ? *first : *boss;
      // The counter moves only in frames in which he is curious. Once it reaches the limit he
      // strikes even if attacks are still unseen, so an attack that never comes can't stall the
      // fight.
      curious && ++framesInPhase[phase] < sparing ? fighter.Approach(*boss) : fighter.Fight(foe);
      ASSERT_LT(engine::Time::clock - _lastAttackAt, patience) << "it stands idle";
      // One number that is infinite or not a number, in either position, makes the length so too.
      ASSERT_TRUE(std::isfinite(glm::length(boss->Position() + Player().Position())));
    }
    fighter.Wait();
    // The loop also ends when its time is up, and this tells the two apart. With 100 percent it
    // doesn't run at all, so a test can leave during the intro.
    ASSERT_LE(Manager().BossCurrentLifeNormalized(), percent);
  }

  Fighter fighter;
  LoggedErrors errors;
  std::optional<Hearing> hearing;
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

// Three rounds with other dice, the last in new game plus. Attacks and wounds add up over the
// rounds, so a rare attack needs to come just once in the three. The second visit to the arena
// shows that the boss stays dead and that the upgrade is not given again.
TEST_P(BossFightTest, IsFoughtFromIntroToDeathAndRewardsOnce) {
  std::vector<std::string> table;
  for (const int seed : {1, 2, 3}) {
    SCOPED_TRACE(seed);
    SeedDice(seed);
    Arrive(seed == 3 ? Mode::NEW_GAME_PLUS : Mode::NEW_GAME);
    ExpectFreshStart();
    const int upgrades = LifeUpgrades();
    ASSERT_NO_FATAL_FAILURE(WalkInUntil("fight"));
    EXPECT_TRUE(ShowsBar());
    table = brain->AttackNames();
    ASSERT_NO_FATAL_FAILURE(FightDownTo(0));
    // The comma lets him offer the finishing move in each frame before the state is looked at.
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

// The altar is made his place of return before the fight, so the death leads back into the arena
// itself. The boss is at 40 percent or less by then, so full life afterwards proves that it was
// set back.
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

// 100 leaves during the intro without a blow, 40 in the middle of the fight, and 0 after the
// boss's life is gone but before the script has reached "peace". None of these counts as a win.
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

// No key is pressed until the fight starts: the arena itself has to bring him to within 1 of the
// spawn point and shut the gates.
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

// Nobody dies in these fights: a fall stands for the death. The Fighter knows no platforms, so he is put back onto one
// whenever he slips off or gets near an edge of the screen.
class ScrollingFightTest : public BossFightTest {
 protected:
  // The callback holds this object and runs in each frame, but does nothing until StepInUntil has
  // set the arena. By then WatchBoss has set the boss that it uses as well.
  ScrollingFightTest() {
    if (!hearing) hearing.emplace();  // tests/trials/sound leaves him out
    fighter.onFrame = [this] {
      if (_carried) KeepAloft(*_carried, *boss);
    };
  }

  // Asks the script that the row names, on an object beside the manager's. Reached asks the
  // manager's own script, which has other states.
  bool In(std::string_view state) const {
    return Manager().Host().Parent()->Child(_script)->Get<engine::LevelScript>()->State() == state;
  }

  // Takes the place of the method of the same name for the tests of this class. It waits for the
  // state first, since the way back after a fall takes time.
  void ExpectFreshStart() {
    ASSERT_TRUE(fighter.RunUntil([&] { return In("waits"); }));
    fighter.RunFrames(120);
    EXPECT_TRUE(Fighter::HasControl() && !ShowsBar() && !Manager().Get<ScrollingArena>()->IsScrolling());
    EXPECT_FALSE(Player().Status.Invulnerable || !Player().DamageArea->Enabled());
    EXPECT_EQ(Manager().BossCurrentLifeNormalized(), 100);
  }

  // He is put on the threshold instead of walking there, and is kept aloft only once the wanted
  // state has come.
  void StepInUntil(std::string_view state) {
    WatchBoss();
    Player().Teleport({row["threshold"][0].get<float>(), row["threshold"][1].get<float>()});
    ASSERT_TRUE(fighter.RunUntil([&] { return In(state); }, 40));
    _carried = &Manager().Host();
  }

  void Fall() {
    // Has to come first, or he would be put back onto a platform instead of falling.
    _carried = nullptr;
    Player().Teleport(glm::vec2(Player().Position().x, row["threshold"][1].get<float>() - 6));
  }

  // Must stay declared before _script, which is read from it during construction. The row has to
  // contain "script".
  const Json row = BossRow(GetParam());

 private:
  const std::string _script = row["script"];
  engine::Ref<engine::Object> _carried;  // the arena in which he is kept from falling
};

// One round for each mode, and in each of them the boss has to wound him. The life is read as the
// fight begins, so that the two can be compared at the end: new game plus must give the boss more.
// On the second visit no boss may be there at all.
TEST_P(ScrollingFightTest, IsFoughtFromIntroToDeathAndRewardsOnce) {
  std::vector<std::string> table;
  std::map<Mode, float> lives;
  for (const Mode mode : {Mode::NEW_GAME, Mode::NEW_GAME_PLUS}) {
    SCOPED_TRACE(int(mode));
    SeedDice(int(mode));
    fighter.wounds = 0;
    Arrive(mode);
    ExpectFreshStart();
    ASSERT_NO_FATAL_FAILURE(StepInUntil("fight"));
    EXPECT_TRUE(ShowsBar());
    lives[mode] = boss->CurrentLife();
    table = brain->AttackNames();
    ASSERT_NO_FATAL_FAILURE(FightDownTo(0));
    EXPECT_GT(fighter.wounds, 0);
    // Up to 5400 frames for the death and what follows. He keeps near the boss as long as its
    // object is active, because the finishing move is offered there.
    for (int frame = 0; frame < 90 * 60 && !In("peace"); ++frame) {
      boss->Host().Active() ? fighter.Approach(*boss) : fighter.Wait();
      fighter.OfferFinishingMove();
    }
    fighter.Wait();
    ASSERT_TRUE(fighter.RunUntil([&] { return In("peace") && Fighter::HasControl(); }));
    EXPECT_TRUE(Core::Events->GetFlag(Flag()) && !ShowsBar() && Player().DamageArea->Enabled());
    EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned(row["bead"].get<std::string>()));

    Enter(kFirstLevel);
    Enter(ArenaOf(GetParam()));
    EXPECT_TRUE(engine::Scene::FindAll<BossBrain>().empty());
  }
  for (const std::string& attack : table) EXPECT_TRUE(seen.contains(attack)) << attack << " was never seen";
  EXPECT_GT(lives[Mode::NEW_GAME_PLUS], lives[Mode::NEW_GAME]);
}

// Four rounds, two lives by two ways out, after a single arrival. Each round begins in what the
// last one left, so a poor reset would show there too.
TEST_P(ScrollingFightTest, StartsAfreshAfterAFallAndAfterLeavingInItsFightOrItsDeath) {
  Arrive(Mode::NEW_GAME_PLUS);
  for (const float life : {90.f, 0.f})
    for (const bool falls : {true, false}) {
      SCOPED_TRACE(std::to_string(life) + (falls ? " falls" : " leaves"));
      ASSERT_NO_FATAL_FAILURE(StepInUntil("fight"));
      const float full = boss->CurrentLife();
      // One point is left, so the next hit that counts brings the death without a long fight.
      if (life == 0) boss->SetCurrentLife(1);
      ASSERT_NO_FATAL_FAILURE(FightDownTo(life));
      if (falls) {
        Fall();
      } else {
        Enter(kFirstLevel);
        EXPECT_FALSE(ShowsBar());
        Enter(ArenaOf(GetParam()));
      }
      ExpectFreshStart();
      EXPECT_EQ(Manager().Boss->CurrentLife(), full);
      EXPECT_FALSE(Core::Events->GetFlag(Flag()));
    }
}

INSTANTIATE_TEST_SUITE_P(Boss, ScrollingFightTest, testing::ValuesIn(ScrollingBosses()), RowName);
}  // namespace

// The Fighter meets each kind of enemy with the real buttons.
#include <set>

#include "enemies/framework/EnemySensors.h"
#include "progression/GameModeManager.h"
#include "trials/sparring/SparringRing.h"
#include "world/interactables/Execution.h"

namespace {

using engine::Json;

constexpr std::string_view kRowKeys[] = {"harmless", "immortal", "logs", "spares", "spawn", "room"};

class SparringTest : public SparringRing {};

bool IsFinite(const glm::vec3& place) { return std::isfinite(place.x + place.y + place.z); }

TEST_P(SparringTest, WakesHurtsIsHurtDiesAndIsGone) {
  constexpr int kPatience = 90 * 60;  // frames
  if (!engine::Assets::Template("Enemies/" + GetParam())->GetBelow<Enemy>(engine::Search::All))
    return;  // something that an enemy leaves behind, such as the oil puddle
  const Json row = Row();
  for (const auto& item : row.items())
    EXPECT_TRUE(std::ranges::count(kRowKeys, item.key()))
        << "content/trials/sparring/" << GetParam() << ".json: " << item.key() << ": a row has no such key";
  SeedDice();
  Enter(Level());
  LoggedErrors errors;
  const engine::Ref<Enemy> enemy = engine::Scene::FindAny<EnemySpawnPoint>()->SpawnedEnemy;
  ASSERT_TRUE(enemy);
  const auto isThere = [&] { return enemy && enemy->Host().Active(); };
  const auto lives = [&] { return isThere() && !enemy->Status.Dead; };

  Fighter fighter;
  fighter.unkillable = true;
  bool finite = true;
  fighter.onFrame = [&] {
    finite &= IsFinite(Core::Logic->Zerizazu->Position()) && (!enemy || IsFinite(enemy->Position()));
  };

  // He first waits near it, so that it is its attack that hurts him if it has one, and only then walks into it.
  const bool harmless = row.value("harmless", false);
  for (int frame = 0; frame < (harmless ? 300 : kPatience) && lives() && fighter.wounds == 0; ++frame) {
    const bool waits = frame < 300 && glm::distance(enemy->Position(), Core::Logic->Zerizazu->Position()) < 3;
    waits ? fighter.Wait() : fighter.Approach(*enemy);
  }
  EXPECT_EQ(fighter.wounds > 0, !harmless);

  const bool immortal = row.value("immortal", false);
  for (int frame = 0; frame < (immortal ? 600 : kPatience) && lives(); ++frame) fighter.Fight(*enemy);
  EXPECT_EQ(lives(), immortal);
  fighter.Wait();
  EXPECT_TRUE(immortal || fighter.RunUntil([&] { return !isThere(); })) << "its body stays";
  EXPECT_TRUE(fighter.RunUntil(&Fighter::HasControl)) << "a blocker stays";
  EXPECT_TRUE(finite) << "somebody's place is not a number";
  if (const std::string meant = row.value("logs", ""); !meant.empty())
    std::erase_if(errors.lines, [&](const std::string& line) { return line.find(meant) != line.npos; });
  EXPECT_EQ(errors.lines, std::vector<std::string>());
}

TEST_P(SparringTest, NeverIdlesInsideAPlayerWhoStandsStill) {
  constexpr int kMost = 45;  // frames
  SeedDice();
  Enter(Level());
  const engine::Ref<Enemy> enemy = engine::Scene::FindAny<EnemySpawnPoint>()->SpawnedEnemy;
  if (!enemy || !enemy->Host().GetBelow<EnemyBumper>()) return;  // it flies, or lies low
  Fighter fighter;
  fighter.unkillable = true;
  Core::Logic->Zerizazu->Teleport(enemy->Position() - glm::vec3(4, 0, 0));
  int inside = 0, longest = 0;
  for (int frame = 0; frame < 30 * 60 && enemy && !enemy->Status.Dead; ++frame, fighter.Wait()) {
    const glm::vec2 away = enemy->Position() - Core::Logic->Zerizazu->Position();
    const bool idles = std::abs(away.x) < 0.4f && std::abs(away.y) < 1 && !enemy->IsAttacking;
    longest = std::max(longest, inside = idles ? inside + 1 : 0);
  }
  EXPECT_LT(longest, kMost);
}

// The lightest and the heaviest that a player takes who first waits for it and then walks up to it.
TEST_P(SparringTest, ItsBlowsAreHeavierInANewGamePlus) {
  using Mode = GameModeManager::GAME_MODES;
  constexpr float kLeastGrowth = 1.5f;
  std::set<float> blows[2];
  for (const bool plus : {false, true}) {
    Enter(kFirstLevel);
    Core::GameModeManager->ChangeMode(plus ? Mode::NEW_GAME_PLUS : Mode::NEW_GAME);
    Core::Logic->EnemySpawner->Reset();  // it may have burst
    SeedDice();
    Enter(Level());
    const engine::Ref<Enemy> enemy = engine::Scene::FindAny<EnemySpawnPoint>()->SpawnedEnemy;
    if (!enemy || enemy->Stats.Strength.Base == 0) break;  // at most traps do its harm
    Fighter fighter;
    fighter.unkillable = true;
    Core::Logic->Zerizazu->OnDamageTaken.Add(&fighter, [&](float life) { blows[plus].insert(life); });
    for (int frame = 0; frame < 30 * 60 && enemy && !enemy->Status.Dead; ++frame) {
      const bool waits = frame < 300 || glm::distance(enemy->Position(), Core::Logic->Zerizazu->Position()) < 3;
      waits ? fighter.Wait() : fighter.Approach(*enemy);
    }
  }
  Core::GameModeManager->ChangeMode(Mode::NEW_GAME);
  ASSERT_EQ(blows[0].empty(), blows[1].empty());
  if (blows[0].empty()) return;
  EXPECT_GE(*blows[1].begin(), *blows[0].begin() * kLeastGrowth);
  EXPECT_GE(*blows[1].rbegin(), *blows[0].rbegin() * kLeastGrowth);
}

// It has met him from near by. Then he looks away from it, and so does the camera.
TEST_P(SparringTest, NeverStrikesFromOutsideThePicture) {
  constexpr float kBarelyOutside = 11.4f, kWalls = 18.5f;
  constexpr int kInFlight = 8 * 60;  // frames after which what was thrown before has landed
  for (const float side : {-1.f, 1.f}) {
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy) return;
    Fighter fighter;
    fighter.unkillable = true;
    Zerizazu& player = *Core::Logic->Zerizazu;
    player.Teleport({enemy->Position().x - 4, Here().y});
    for (int frame = 0; frame < 4 * 60; ++frame) fighter.Wait();
    if (!enemy) return;
    const float place = enemy->Position().x + kBarelyOutside * side;
    if (std::abs(place - Here().x) > kWalls) continue;
    player.Teleport({place, Here().y});
    player.SetOrientation(side < 0 ? EntityOrientation::Left : EntityOrientation::Right);
    for (int frame = 0; frame < 20 * 60 && enemy && !enemy->Status.Dead; ++frame) {
      const bool unseen = !Entity::IsVisibleFrom(enemy->SpriteRenderer);
      fighter.wounds = 0;
      fighter.Wait();
      EXPECT_FALSE(unseen && fighter.wounds > 0 && frame > kInFlight) << "frame " << frame << ", side " << side;
    }
  }
}

// He stands with his back to a wall, and it goes for him from the wall's side.
TEST_P(SparringTest, NeverHidesInAWall) {
  constexpr float kInside = 19.4f;  // beside the middle of the ring, whose walls begin at 19
  for (const float side : {-1.f, 1.f}) {
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy) return;
    Fighter fighter;
    fighter.unkillable = true;
    const float middle = PlaceOf(Level()).x;
    Core::Logic->Zerizazu->Teleport({middle + 17.5f * side, Here().y});
    enemy->SetPosition({middle + 17 * side, enemy->Position().y, 0});
    float farthest = 0;
    for (int frame = 0; frame < 20 * 60 && enemy && !enemy->Status.Dead; ++frame, fighter.Wait())
      if (!enemy->IsAttacking) farthest = std::max(farthest, (enemy->Position().x - middle) * side);
    EXPECT_LT(farthest, kInside) << "side " << side;
  }
}

// He only stands there, in the open or with his back to a step or a wall, and is put back when a blow has moved him.
// Whoever has died or gone away may leave him in peace.
TEST_P(SparringTest, GoesOnStrikingAPlayerWhoStandsStill) {
  constexpr int kBlows = 6, kLongestPause = 50 * 60;  // frames; the walking tomb paces to the far wall and back
  constexpr float kBlock = 4, kAway = 8;              // units
  const Json row = Row();
  if (row.value("harmless", false) || row.contains("spares")) return;
  for (const float height : {0.f, 1.f, 3 * kBlock}) {
    const engine::Ref<Enemy> enemy = MeetAnew();
    if (!enemy) return;
    enemy->SetOrientation(EntityOrientation::Left, true, true);
    const float place = enemy->Position().x - 2;
    for (float top = height; top > 0; top -= kBlock)
      Spawn<engine::Collider>("level/ground", {place - Here().x - 1 - kBlock, top});
    Fighter fighter;
    fighter.unkillable = true;
    int struck = 0;  // the frame of the last blow
    for (int frame = 0; fighter.wounds < kBlows && frame - struck < kLongestPause; ++frame) {
      if (!enemy || enemy->Status.Dead) break;
      if (frame % 240 == 0) Core::Logic->Zerizazu->Teleport({place, Here().y});
      const int wounds = fighter.wounds;
      fighter.Wait();
      if (fighter.wounds > wounds) struck = frame;
    }
    const bool gone = !enemy || enemy->Status.Dead || std::abs(enemy->Position().x - place) > kAway;
    EXPECT_TRUE(gone || fighter.wounds >= kBlows) << fighter.wounds << " blows beside a block " << height << " high";
  }
}

// Its body still lies there when it is revived. It dies in peace, stunned if it can be, and while it strikes.
TEST_P(SparringTest, FightsOnWhenItIsRevived) {
  constexpr float kAway = 2;
  const Json row = Row();
  if (row.value("harmless", false) || row.value("immortal", false)) return;
  const engine::Ref<Enemy> enemy = MeetAnew();
  if (!enemy) return;
  enemy->SetOrientation(EntityOrientation::Left, true, true);
  const glm::vec3 start = enemy->Position();
  Zerizazu& player = *Core::Logic->Zerizazu;
  player.Teleport({start.x - kAway, Here().y});
  Fighter fighter;
  fighter.unkillable = true;
  fighter.RunFrames(30);
  for (const std::string_view death : {"in peace", "stunned", "while it strikes"}) {
    if (!enemy) return;  // it has burst against him
    if (death == "stunned") {
      enemy->Damage({.AttackingEntity = &player.Host(), .DamageType = DamageType::Stunt, .DamageAmount = 1});
      if (!enemy->IsStunt) continue;
      fighter.RunFrames(40);
      if (auto* offered = engine::Scene::FindAny<Execution>()) offered->Damage({});
    }
    enemy->Damage({.AttackingEntity = &player.Host(), .DamageAmount = 9999});
    if (!enemy->Status.Dead) enemy->Kill();  // it has warded that off
    fighter.RunFrames(20);
    if (!enemy) return;                                 // and it would be made anew
    if (!enemy->Controller) enemy->SetPosition(start);  // what it throws might pass over him
    engine::Scene::FindAny<EnemySpawnPoint>()->ReviveEnemy(*enemy);
    fighter.wounds = 0;
    for (int frame = 0; frame < 50 * 60 && enemy && fighter.wounds == 0; ++frame) {
      if (frame % 240 == 0) player.Teleport({enemy->Position().x - kAway, Here().y});
      fighter.Wait();
    }
    EXPECT_GT(fighter.wounds, 0) << "it died " << death;
  }
}

INSTANTIATE_TEST_SUITE_P(Kind, SparringTest, testing::ValuesIn(SparringRing::Kinds()), RowName);

}  // namespace

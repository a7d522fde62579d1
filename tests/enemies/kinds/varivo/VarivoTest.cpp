/*
 * Checks a heavy enemy who sleeps, plods after the player and smashes the ground, which sends out
 * a row of three waves. RunBefore holds the player at a fixed distance while a condition is
 * awaited, and Waves() tells where the waves are. With these the tests follow the order of his
 * attacks and steps, the timing and damage of the waves, and what ends a row early. The last test
 * compares the sounds of three kinds that share his behaviour.
 */
#include "audio/AudioCatalogs.h"
#include "audio/FMODAudioManager.h"
#include "enemies/PitTest.h"
#include "enemies/attacks/VarivoGroundWave.h"
#include "enemies/kinds/varivo/Varivo.h"
#include "enemies/kinds/varivo/VarivoBehaviour.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"

namespace {

class VarivoTest : public PitTest {
 protected:
  VarivoBehaviour& Mind() const { return static_cast<VarivoBehaviour&>(*enemy->EnemyBehaviour); }
  // Sorted from left to right, so that the places don't depend on the order of the search. As he
  // attacks to the left, the first is the one farthest from him.
  static std::vector<float> Waves() {
    std::vector<float> places;
    for (const auto* wave : engine::Scene::FindAll<VarivoGroundWave>()) places.push_back(wave->Position().x);
    std::ranges::sort(places);
    return places;
  }
  // The player is kept at that distance before him.
  bool RunBefore(float distance, const std::function<bool()>& holds, float seconds = 10) {
    return RunUntil(
        [&] {
          Player().Teleport(glm::vec2(enemy->Position()) - glm::vec2(distance, 0));
          // The life is refilled at each check, as a long wait within his reach would otherwise
          // kill the player.
          Player().SetCurrentLife(Player().Stats.Life.CurrentMax());
          return holds();
        },
        seconds);
  }
};

TEST_F(VarivoTest, SleepsUntilHeHearsPlodsOnAndWalksBackToHisPost) {
  Meet("Varivo", 12);
  const float post = enemy->Position().x;
  RunSeconds(2);
  EXPECT_FALSE(Mind().IsAwake);
  ASSERT_TRUE(RunBefore(8.5f, [&] { return enemy->Position().x < post - 3; }));
  EXPECT_FALSE(enemy->IsAttacking);
  Player().Teleport(Here({-6, 0}));
  EXPECT_FALSE(RunUntil([&] { return Shows("StepBack"); }, 1.8f));
  RunSeconds(5);
  // On his way back from the left he stops one unit before his post.
  EXPECT_NEAR(enemy->Position().x, post - 1, 0.15f);
  EXPECT_TRUE(Shows("Idle"));
}

TEST_F(VarivoTest, HisWavesEruptOneASecondAwayFromHimAtHalfHisStrength) {
  Meet("Varivo", 6);
  enemy->Stats.Strength.Build(20, 0);
  ASSERT_TRUE(RunInto("Attack", 1.05f));
  const std::vector<float> waves = Waves();
  ASSERT_EQ(waves.size(), 3u);
  // The waves stand 3.1, 5.1 and 7.1 units before him. The index runs backwards because the
  // nearest one is last in the list.
  for (int i = 0; i < 3; ++i) EXPECT_NEAR(waves[2 - i], enemy->Position().x - 3.1f - 2 * i, 0.05f);
  Player().Teleport({waves[0], 0});
  const float life = Player().CurrentLife();
  // The player stands on the farthest wave, which erupts last, so nothing may hurt him for 2.2
  // seconds. Then half of 20 is due.
  EXPECT_FALSE(RunUntil([&] { return Player().CurrentLife() < life; }, 2.2f));
  RunSeconds(0.4f);
  EXPECT_EQ(Player().CurrentLife(), life - 10);
}

TEST_F(VarivoTest, ASmashFollowsEachStepAndTheStepsAlternate) {
  Meet("Varivo", 6);
  // Without repeated smashes a step has to follow each one, which makes the order certain.
  Mind().repeatSmashProbability = 0;
  ASSERT_TRUE(RunBefore(5, [&] { return Shows("Attack"); }));
  std::string seen = "A";
  RunBefore(
      5,
      [&] {
        // Adds a letter when a new state begins; any other state keeps the last letter. Smash,
        // step back, smash, step forward, smash and step back give ABAFAB.
        const char now = Shows("Attack") ? 'A' : Shows("StepBack") ? 'B' : Shows("StepForward") ? 'F' : seen.back();
        if (now != seen.back()) seen += now;
        return seen.size() == 6;
      },
      30);
  EXPECT_EQ(seen, "ABAFAB");
}

TEST_F(VarivoTest, AStrokeDoesNotStopASmashButAStunEndsItsRow) {
  Meet("Varivo", 6);
  ASSERT_TRUE(RunInto("Attack", 0.3f));
  enemy->Damage(Blow(DamageType::Heavy));
  ASSERT_TRUE(RunUntil([&] { return Waves().size() == 3; }, 1.5f));
  enemy->Damage(Blow(DamageType::Stunt));
  RunSeconds(1.5f);
  // The stun also takes away the waves that were still waiting to erupt.
  EXPECT_EQ(Waves().size(), 0u);
  ASSERT_TRUE(RunBefore(6, [&] { return Waves().size() == 3; }));
  const auto erupts = [](const VarivoGroundWave* wave) { return wave->Get<engine::Animator>()->IsName("Eruption"); };
  RunFrames(5);
  // Shortly after the row appears one wave is erupting and the other two still wait. They must not
  // outlive him when he is destroyed.
  EXPECT_EQ(std::ranges::count_if(engine::Scene::FindAll<VarivoGroundWave>(), erupts), 1);
  enemy->Host().Destroy();
  RunSeconds(1.2f);
  EXPECT_EQ(Waves().size(), 0u);
}

TEST_F(VarivoTest, WavesBeyondALedgeVanish) {
  MeetOnLedge("Varivo", kEdge - 4);
  // The smash is ordered directly, so the test doesn't hang on his noticing the player. Towards
  // kEdge he has 4 units of ground: the first wave at 3.1 finds room, and the places at 5.1 and
  // 7.1 lie beyond.
  Mind().Attack();
  ASSERT_TRUE(RunInto("Attack", 1.25f));
  EXPECT_EQ(Waves().size(), 1u);
}

TEST_F(VarivoTest, HisKinHaveVoicesOfTheirOwn) {
  Core::Audio->RegisterCatalog(*engine::Assets::Get<FMODAudioCatalog>("FMODCatalogs/Enemies/Varivo"));
  const struct {
    const char* kind;
    std::string heave, step, snore, death;
  } voices[] = {{"Varivo", "Heave", "Step", "Snore", "Death"},
                {"stamper-in-chains", "ChainedHeave", "ChainedStep", "ChainedSnore", "ChainedDeath"},
                {"roaring-stamper", "RoaringHeave", "Step", "Snore", "RoaringDeath"}};
  for (const auto& [kind, heave, step, snore, death] : voices) {
    Meet(kind, 5);
    auto& voice = *enemy->Animator->Get<VarivoAudio>();
    const std::pair<void (VarivoAudio::*)(), std::string> heard[] = {{&VarivoAudio::PlayAttack, heave},
                                                                     {&VarivoAudio::PlayRightLeg, step},
                                                                     {&VarivoAudio::PlayIdle, snore},
                                                                     {&VarivoAudio::PlayDeath, death}};
    for (const auto& [operation, sound] : heard) {
      const auto played = [&] { return engine::Sounds::Played("event:/SFX/Enemies/Varivo/" + sound).size(); };
      // The record goes on through all kinds, and some of them share a sound, so the count is
      // compared with the one just before the call.
      const size_t before = played();
      (voice.*operation)();
      EXPECT_EQ(played(), before + 1) << kind << ": " << sound;
    }
  }
}

}  // namespace

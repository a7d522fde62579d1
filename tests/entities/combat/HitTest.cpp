/*
 * Strikes bystanders and checks what follows: life, events in their order, sound, animation,
 * shadow and flash. The blade gathers whoever stands in its area and then strikes them, while a
 * Witness writes down the victim's own events and those that all entities share. Shadows come from
 * a manager that the fixture hangs on the current level, so it is set before any bystander is
 * spawned. The last tests leave a level or switch an object off and on, to see that looks are
 * restored.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "effects/BlobShadow.h"
#include "effects/ColorFlash.h"
#include "effects/MasterShaderEffects.h"
#include "engine/sound/Sounds.h"
#include "entities/combat/Weapon.h"
#include "levels/LevelInitializer.h"
#include "story/NPC.h"

// A blade that strikes whoever stands before it.
class TestWeapon : public Weapon {
  COMPONENT(TestWeapon, Weapon)
  int strikes = 0;
  // OnHit is called once for a blow that lands, however many it strikes, so strikes counts blows
  // and not victims.
  void Attack(Hit hit) override {
    GetDamageableEntities();
    AttackDamageableEntities(hit);
  }
  void OnHit(Hit) override { ++strikes; }
};
DESCRIBE(TestWeapon)

namespace {

// Writes down what is heard of one entity.
class Witness : public engine::Referable {
 public:
  // The first three events belong to this entity; Death and Damaged are static and tell of any
  // entity, so striking another one while a Witness listens would add to its list.
  explicit Witness(Entity& entity) {
    entity.OnDamaged.Add(this, [this] { heard.push_back("struck"); });
    entity.OnDamageTaken.Add(this, [this](float life) { heard.push_back("lost " + std::to_string(int(life))); });
    entity.OnDeath.Add(this, [this] { heard.push_back("dead"); });
    Entity::Death.Add(this, [this](Entity*) { heard.push_back("somebody died"); });
    Entity::Damaged.Add(this, [this](Entity*) { heard.push_back("somebody was struck"); });
  }
  // Empties the list, so each check sees just what came since the last.
  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

 private:
  std::vector<std::string> heard;
};

using Heard = std::vector<std::string>;

class HitTest : public GameTest {
 protected:
  HitTest() {
    ContentFolder::Write("templates/Test/shadows.json", R"({"BlobShadowManager": {"blobShadow": "level/shadow"}})");
    ContentFolder::Write("templates/Test/mortal.json", R"({"like": "NPC/bystander", "NPC": {"CanTakeDamage": true}})");
    ContentFolder::Write("templates/Test/blade.json", R"({"TestWeapon": {}, "children": {"area": {
      "BoxCollider": {"trigger": true, "size": [2, 1]}, "AttackArea": {"enemyLayerMask": ["Enemy"]}}}})");
    Core::Logic->CurrentLevelConfig->BlobShadowManager = &Spawn<BlobShadowManager>("Test/shadows");
  }
  // Only the initialiser matters: it adds the level along with the program's other statics, ahead
  // of the tests.
  static inline const bool otherLevel = AddLevel("D97Z01S01");
  static Hit Blow(float amount) {
    Hit hit;
    hit.DamageAmount = amount;
    return hit;
  }
};

TEST_F(HitTest, ABystanderIsStruckAndDiesOnce) {
  NPC& bystander = Spawn<NPC>("Test/mortal", {3, 0});
  TestWeapon& blade = Spawn<TestWeapon>("Test/blade", {3, 1});
  bystander.Stats.Defense.Base = 2;
  RunFrames(2);
  Witness witness(bystander);
  const BlobShadow& shadow = *bystander.Shadow;
  const engine::Material& look = bystander.SpriteRenderer->OwnMaterial();
  EXPECT_EQ(shadow.GetShadowAlpha(), 1);
  EXPECT_NEAR(shadow.Position().x, Here({3, 0}).x, 0.01f);
  EXPECT_NEAR(shadow.Position().y, 0, 0.01f);

  // Defence takes 2 off each blow: 12 - 2 = 10 of its 30 life, and later 30 - 2 = 28, reported in
  // full though just 20 were left.
  blade.Attack(Blow(12));
  EXPECT_EQ(bystander.CurrentLife(), 20);
  EXPECT_EQ(witness.TakeHeard(), (Heard{"struck", "lost 10", "somebody was struck"}));
  EXPECT_TRUE(look.HasKeyword("COLOR_LERP_ON"));
  RunSeconds(0.2f);
  EXPECT_FALSE(look.HasKeyword("COLOR_LERP_ON"));
  EXPECT_TRUE(bystander.Animator->IsName("Hurt"));
  EXPECT_EQ(engine::Sounds::Played("event:/SFX/People/Struck").size(), 1u);

  blade.Attack(Blow(30));
  EXPECT_EQ(witness.TakeHeard(),
            (Heard{"struck", "lost 28", "somebody died", "dead", "somebody was struck", "struck", "lost 0",
                   "somebody was struck"}));  // a dead bystander is killed for good measure
  EXPECT_EQ(bystander.CurrentLife(), 0);
  EXPECT_FALSE(shadow.Host().Active());
  RunFrames(2);
  bystander.Host().SetActive(false);  // as when the player leaves the level and comes back
  bystander.Host().SetActive(true);
  RunFrames(2);
  EXPECT_TRUE(bystander.Animator->IsName("Death"));

  // The blade no longer strikes the dead, so strikes stays at 2. Damage called directly still
  // reports 5 - 2 = 3, but no second death.
  blade.Attack(Blow(30));
  EXPECT_EQ(blade.strikes, 2);
  bystander.Damage(5);
  EXPECT_EQ(witness.TakeHeard(), (Heard{"struck", "lost 3", "somebody was struck"}));

  // The next one takes over the shadow, also when the dead one is removed.
  NPC& next = Spawn<NPC>("Test/mortal", {6, 0});
  RunFrames(2);
  // The shadow was given up at death. The removal of its former owner must not switch it off under
  // the new one.
  EXPECT_EQ(next.Shadow, &shadow);
  bystander.Host().Destroy();
  RunFrames(2);
  EXPECT_TRUE(shadow.Host().Active());
}

TEST_F(HitTest, ABodyOfMetalRings) {
  const char* const stroke = "event:/SFX/Zerizazu/Attack/StrikeHeavy";
  NPC& bystander = Spawn<NPC>("Test/mortal", {-20, 0});
  for (const char* material : {"Material:Flesh", "Material:Metal"}) {
    bystander.Host().tag = material;
    bystander.Damage(1, stroke);
    EXPECT_EQ(engine::Sounds::Played(stroke).back().Parameter("Metal") > 0, bystander.Host().tag == "Material:Metal");
  }
}

TEST_F(HitTest, TheSwordPassesThroughABystander) {
  NPC& bystander = Spawn<NPC>("NPC/bystander", {3, 0});
  TestWeapon& blade = Spawn<TestWeapon>("Test/blade", {3, 1});
  RunFrames(2);
  // Without CanTakeDamage it is no target for the blade, and a direct blow takes nothing either.
  blade.Attack(Blow(12));
  EXPECT_EQ(blade.strikes, 0);
  bystander.Damage(Blow(12));
  EXPECT_EQ(bystander.CurrentLife(), 30);
}

TEST_F(HitTest, KillingLeavesNoTraceOfLife) {
  NPC& bystander = Spawn<NPC>("Test/mortal", {-9, 0});
  bystander.Stats.Defense.Base = 3;
  // A blow worth the remaining 0.1 would be swallowed by a defence of 3; Kill must work all the
  // same.
  bystander.SetHealth(0.1f);
  bystander.Kill();
  EXPECT_TRUE(bystander.Status.Dead);
}

TEST_F(HitTest, ABlowPassesOverWhomItHasJustDestroyed) {
  NPC& first = Spawn<NPC>("Test/mortal", {-12, 0});
  NPC& second = Spawn<NPC>("Test/mortal", {-12.5f, 0});
  NPC& third = Spawn<NPC>("Test/mortal", {-11.5f, 0});
  TestWeapon& blade = Spawn<TestWeapon>("Test/blade", {-12, 1});
  RunFrames(2);
  // The area reaches from -13 to -11 and covers all three, so second has been gathered already
  // when it is destroyed in the midst of the blow. first has to be struck ahead of second, or
  // second would be down to 18 too. No frame runs before the checks, since they still read second.
  first.OnDamaged.Add(&second, [&second] { second.Host().Destroy(); });
  blade.Attack(Blow(12));
  EXPECT_EQ(blade.strikes, 1);
  EXPECT_EQ(first.CurrentLife(), 18);
  EXPECT_EQ(second.CurrentLife(), 30);
  EXPECT_EQ(third.CurrentLife(), 18);
}

// He stays while the level's logic comes after him and leaves before him.
TEST_F(HitTest, WhoStandsInALevelHasItsShadowAndLightAtEveryVisit) {
  const std::string at = R"("at": [)" + std::to_string(PlaceOf("D97Z01S01").x) + ", 0]";
  ContentFolder::Write("scenes/D97Z01S01_MAIN.json", R"({"children": {"he": {"like": "NPC/bystander", )" + at + "}}}");
  ContentFolder::Write("scenes/D97Z01S01_LOGIC.json", R"({"children": {
    "level": {"like": "level/logic", "LevelInitializer": {"useLevelEffectsDatabase": false, "colorizeAmount": 0.5}},
    "start": {"DebugSpawn": {}, )" + at + "}}}");
  // One visit would not do: only the second meets somebody who is already there.
  for (int visit = 0; visit < 2; ++visit) {
    Enter("D97Z01S01");
    NPC& he = *engine::Scene::FindNamed("he")->Get<NPC>();
    ASSERT_TRUE(he.Shadow) << visit;
    EXPECT_TRUE(he.Shadow->Running());
    EXPECT_EQ(he.Shadow->GetShadowAlpha(), 1);
    EXPECT_EQ(he.SpriteRenderer->OwnMaterial().GetFloat("_ColorizeStrength"), 0.5f);
    Enter(kFirstLevel);
  }
}

// What goes back to its pool while it flashes must not come back in white.
TEST_F(HitTest, AFlashEndsWithItsObject) {
  ContentFolder::Write("templates/Test/flasher.json",
                       R"({"SpriteRenderer": {"material": "sprite"}, "ColorFlash": {}, "MasterShaderEffects": {}})");
  ColorFlash& flash = Spawn<ColorFlash>("Test/flasher");
  RunFrames(2);
  const engine::Renderer& picture = *flash.Get<engine::Renderer>();
  // No frame runs between off and on, so the switching itself must restore the look. The material
  // is fetched again each time, for ColorFlash puts another in its place, whereas
  // MasterShaderEffects turns on a keyword.
  const auto comesBack = [&] {
    flash.Host().SetActive(false);
    flash.Host().SetActive(true);
    const engine::Material& shown = *picture.SharedMaterial();
    return shown.ShaderPath() == "sprite" && !shown.HasKeyword("COLOR_LERP_ON");
  };
  flash.TriggerColorFlash();
  EXPECT_NE(picture.SharedMaterial()->ShaderPath(), "sprite");
  EXPECT_TRUE(comesBack());
  flash.Get<MasterShaderEffects>()->TriggerColorFlash();
  EXPECT_TRUE(picture.SharedMaterial()->HasKeyword("COLOR_LERP_ON"));
  EXPECT_TRUE(comesBack());
}

}  // namespace

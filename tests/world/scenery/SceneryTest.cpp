/*
 * Plays one small level, written as JSON text in the fixture, and checks how its scenery answers
 * to the player, the wind, the screen effects and the music. The fixture enters that level anew
 * for each test. A test then moves the player or switches an object on, lets frames pass, and
 * reads the camera, the music parameters or the object itself. Several objects start switched off,
 * so they are looked up with Search::All and run only in the test that wakes them. Where a test
 * expects a change at once, it runs no frame before looking.
 */
#include "Fighter.h"
#include "GameTest.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraPan.h"
#include "camera/CameraTextureHolder.h"
#include "camera/CustomImageEffect.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/LevelEffects.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "world/scenery/WindAreaParticleEffector.h"
#include "world/scenery/ZoneTheme.h"

// A wind whose force the test sets directly. Switching the component off is what reports the wind
// as disabled, so one SetEnabled call starts or ends it.
class SteadyWind : public engine::Component, public IWindArea {
  COMPONENT(SteadyWind, engine::Component)
  float force = 0;
  glm::vec3 GetWindForce() const override { return {force, 0, 0}; }
  bool IsWindDisabled() const override { return !Enabled(); }
};
DESCRIBE(SteadyWind)

namespace {

// Run with SHEET=build/sheet.png to see what each test plays.
class SceneryTest : public GameTest {
 protected:
  static constexpr const char* kShore = "D19Z96S01";
  // Initialising this member registers the level while the program starts, so it exists before a
  // constructor enters it. The zones share one centre at x = 14, far enough from x = 0 that the
  // player can stand outside them all.
  static inline const bool level = AddLevel(kShore, R"({
    "music": {"SceneAudio": {"trackIdentifier": "event:/Background Layer/Courtyard", "idReverb": "snapshot:/Rooms/Cloister"}},
    "looks": {"like": "zones/D17Z01/looks", "GroundRenderer": {"sortingLayer": "Ground"}, "children": [
      {"like": "level/horizon", "at": [0, 3]}, {"like": "level/ground", "at": [-20, 0], "size": [40, 6]},
      {"like": "level/hill/great-sword", "at": [4, 0]}]},
    "court": {"like": "zones/D17Z01/looks", "children": {
      "pane": {"like": "level/scenery/window"},
      "keeper": {"active": false, "NPC": {}, "children": {"halo": {"SpriteRenderer": {"sprite": "effects/light", "material": "glow", "colour": "#2040ff"}}}}}},
    "water": {"like": "level/water", "at": [0, -0.5]},
    "zones": {"at": [14, 0], "children": {
      "view": {"like": "level/look-up"},
      "nave": {"BoxCollider": {"trigger": true, "size": [4, 4]}, "SceneAudioModifer": {
        "parameters": [{"name": "Combat", "enterValue": 1}], "changeReverb": true, "idReverb": "snapshot:/Rooms/Nave"}},
      "draught": {"CircleCollider": {"trigger": true, "radius": 4}, "CollisionSensor": {"sensorLayerDetection": ["Zerizazu"]},
        "AreaModifier": {"sensor": ".", "parameters": [{"name": "Wind"}]}},
      "aside": {"BoxCollider": {"trigger": true, "size": [4, 4]}, "CameraOffsetTrigger": {"triggerMask": ["Zerizazu"], "offset": [0, 1]}}}},
    "gale": {"at": [0, 4], "SteadyWind": {}, "children": {"ash": {"like": "level/scenery/ash", "Particles": {"wind": [2, 0]}}},
      "WindAreaParticleEffector": {"psList": ["ash"], "stopIfWindDisabled": true, "maxRate": 30}},
    "burst": {"at": [-4, 3], "MultipleVFX": {"vfx": "effects/fire-burst", "number": 4, "delayBetweenEffects": 0.1, "range": 1}},
    "original": {"like": "level/hill/shield", "at": [-2, 2], "ReplicateSprite": {"sourceRenderer": ".", "childRenderers": ["twin"]},
      "children": {"twin": {"at": [1.5, 0], "SpriteRenderer": {"sortingLayer": "Wall"}}}},
    "dropped": {"active": false, "at": [3, 2], "layer": "Enemy", "Body": {"type": "Dynamic", "canTurn": false}, "BoxCollider": {"size": [0.5, 0.5]},
      "like": "level/hill/shield", "ItemSprite": {}},
    "fire": {"active": false, "SpriteRenderer": {}, "Animator": {"graph": "ends-fire", "clips": "effects/effects"}},
    "lightning": {"active": false, "children": {"bolt": {"SpriteRenderer": {}, "Animator": {"graph": "ends-lightning", "clips": "effects/effects"}}}},
    "mark": {"active": false, "SpriteRenderer": {}, "Animator": {"graph": "ends-mark", "clips": "effects/effects"}},
    "shield maker": {"active": false, "at": [2, 1], "scale": 2, "CreateFxOnEnable": {"n": 2, "toInstantiate": "level/hill/shield", "offset": [1, 0]}}})");

  // Writes the graphs that the level's "fire", "lightning" and "mark" name. This runs before the
  // first fixture is built and thus before the level is entered. Each graph plays one behaviour in
  // "Puff" and leaves for "Gone" when that state ends.
  static void SetUpTestSuite() {
    for (const auto& [graph, behaviour] : {std::pair("fire", "FireExplosionBehaviour"),
                                           {"lightning", "SnakeLightningExplosionBehaviour"},
                                           {"mark", "EffectStates::ExecutionAwareness"}})
      ContentFolder::Write(std::string("graphs/ends-") + graph + ".json",
                           std::string(R"({"states": {"Puff": {"does": ")") + behaviour +
                               R"(", "to": {"Gone": "end"}}, "Gone": {"clip": ""}}})");
  }

  SceneryTest() { Enter(kShore); }
  static CameraManager& Camera() { return *CameraManager::Instance; }
  static AmbientMusicSettings& Music() { return *Core::Audio->Ambient; }
  // Counts 60 frames to a second and drops a fraction, so 0.15 gives 9 frames.
  void Play(float seconds) { _fighter.RunFrames(int(seconds * 60)); }
  // The wait of 90 frames gives the triggers and the camera time to follow before a test measures
  // them.
  void StandAt(float x) { Core::Logic->Zerizazu->Teleport(Here({x, 0})), Play(1.5f); }

  Fighter _fighter;
};

TEST_F(SceneryTest, ZonesEndTheirEffectWhenTheyAreSwitchedOffWithThePlayerInside) {
  StandAt(0);
  // Taken before a zone has been entered, as the height the camera must find again at the end.
  const float usual = Camera().CameraRig->Goal().y;
  // The draught's centre is at 14 and its radius is 4. At 11 the player is 3 away, and a value of
  // one half there puts the inner circle at 2.
  StandAt(11);
  EXPECT_NEAR(Music().GetParameterValue("Wind"), 0.5f, 0.03f) << "halfway between the inner circle and the outer";
  StandAt(14);
  EXPECT_NEAR(Camera().CameraRig->offset.y, 5, 0.01f);
  EXPECT_NEAR(Music().GetParameterValue("Wind"), 1, 0.03f);
  EXPECT_EQ(Music().GetParameterValue("Combat"), 1);

  engine::Object& zones = *engine::Scene::FindNamed("zones");
  // The player doesn't walk out, so the zones must undo their effects while being switched off. No
  // frame runs before the parameters are read.
  zones.SetActive(false);
  EXPECT_EQ(Music().GetParameterValue("Wind"), 0);
  EXPECT_EQ(Music().GetParameterValue("Combat"), 0);
  // He leaves while the zones are off. Switched on again they find nobody inside, and an offset
  // left over from before would show in the camera's height.
  StandAt(0);
  zones.SetActive(true);
  Play(1);
  EXPECT_NEAR(Camera().Position().y, usual, 0.05f);
}

TEST_F(SceneryTest, AZoneColoursItsLightsButNotTheGlowOfWhoeverLivesThere) {
  const engine::Object& court = *engine::Scene::FindNamed("court");
  // The beam is told from the rest of the window by its additive material, as the pane has several
  // sprites.
  const auto shines = [](const engine::SpriteRenderer* one) {
    return one->material && one->material->blend == engine::Material::Blend::Add;
  };
  const auto panes = court.Child("pane")->GetAllBelow<engine::SpriteRenderer>();
  const auto beam = std::ranges::find_if(panes, shines);
  ASSERT_NE(beam, panes.end());
  EXPECT_EQ((*beam)->colour, court.Get<ZoneTheme>()->light);
  // The keeper is switched off, so its halo is found only with Search::All. It sits below an NPC
  // and must keep the #2040ff of the level, which is 0x20, 0x40 and 0xff over 255.
  const auto& halo = *court.Child("keeper")->GetBelow<engine::SpriteRenderer>(engine::Search::All);
  EXPECT_EQ(halo.colour, engine::Colour(0x20 / 255.f, 0x40 / 255.f, 1));
}

TEST_F(SceneryTest, TheRightStickLooksAroundAndSuspendsTheDistanceLimits) {
  StandAt(0);
  const float usual = Camera().Position().y;
  const auto& limits = *Camera().Get<engine::RigLimitDistance>();
  // The axis keeps its value until ReleaseAll, so the stick is held for the whole two seconds.
  engine::Input::SetAxis(InputActions::Move_RVertical, 1);
  Play(2);
  EXPECT_NEAR(Camera().Position().y, usual + 1.5f, 0.05f) << "between the player and the pan target";
  EXPECT_FALSE(limits.limitsTop || limits.limitsBottom);
  engine::Input::ReleaseAll();
  Play(1);
  EXPECT_NEAR(Camera().Position().y, usual, 0.05f);
  // No frame runs in this loop: the calls alone must bring the pan to its end, and only then are
  // both limits expected back.
  for (int frame = 0; frame < 60; ++frame) Camera().CustomCameraPan->ResetCameraPan();
  EXPECT_TRUE(limits.limitsTop && limits.limitsBottom);
}

TEST_F(SceneryTest, ParticlesFollowTheWindAndGoBackToTheirOwnDrift) {
  auto& wind = *engine::Scene::FindAny<SteadyWind>();
  const auto& ash = *wind.Host().GetBelow<engine::Particles>();
  // The ash drifts at 2 by itself. In the first case the force of -7.5 replaces that drift; in the
  // second the result is -3, which is -1.5 times its own 2.
  for (const auto& [relative, drift] : {std::pair{false, -7.5f}, {true, -3.f}}) {
    wind.Get<WindAreaParticleEffector>()->modifyXMultiplierRelatively = relative;
    wind.force = -7.5f;
    wind.SetEnabled(true);
    Play(0.5f);
    EXPECT_FLOAT_EQ(ash.wind.x, drift);
    EXPECT_FLOAT_EQ(ash.rate, 20);
    // This makes IsWindDisabled true, and the ash must return to 2. The second case therefore
    // starts from the same drift as the first.
    wind.SetEnabled(false);
    Play(0.1f);
    EXPECT_FLOAT_EQ(ash.wind.x, 2);
  }
}

TEST_F(SceneryTest, WaterMirrorsFromItsSurfaceAndEffectsComeAndGo) {
  StandAt(1);
  const engine::Rect shown = Camera().GameCamera->ViewBounds();
  EXPECT_TRUE(Camera().TextureHolder->Enabled());
  // The factor is the share of the view's height that lies below the surface at -0.5. A view from
  // -2.5 to 7.5 would give 2 / 10 = 0.2.
  EXPECT_NEAR(Camera().TextureHolder->distanceFactor, (-0.5f - shown.low.y) / shown.Size().y, 0.005f);

  // The maker stands at (2, 1) with scale 2 and offset (1, 0). Its shield is expected at x = 3 and
  // not at 4: the scale is handed on to the shield but doesn't stretch the offset.
  engine::Scene::FindNamed("shield maker", engine::Search::All)->SetActive(true);
  Play(0.15f);
  const auto pooled = PoolManager::Instance()->Host().GetAllBelow<engine::Renderer>();
  EXPECT_TRUE(std::ranges::any_of(pooled, [](const engine::Renderer* one) {
    return one->Position() == Here({3, 1}) && one->Host().Scale().x == 2;
  }));

  // A reference, so each later size is that of the camera's present list.
  const auto& effects = Camera().GameCamera->effects;
  const size_t usual = effects.size();
  ScreenMaterialEffectsManager& screen = *Camera().ScreenEffectsManager;
  screen.SetEffect(SCREEN_EFFECTS::BACKLIT);
  Play(0.4f);
  screen.ScreenModeBW(1);
  Play(0.4f);
  screen.ScreenModeThunder(0.4f);
  EXPECT_EQ(effects.back(), screen.thunderMat);
  // Half a second outlasts the 0.4 given to the flash.
  Play(0.5f);
  EXPECT_EQ(effects.size(), usual) << "the flash has ended the backlit look too";
  screen.ScreenModeThunder(0.4f);
  Core::Logic->PauseGame();
  // Only 6 frames, fewer than the flash would last, so it is the pause that takes it away.
  Play(0.1f);
  EXPECT_EQ(effects.size(), usual) << "it doesn't stand behind a menu";
  Core::Logic->ResumeGame();
  CRT& television = *Camera().Host().Add<CRT>();
  Play(0.4f);
  EXPECT_EQ(effects.size(), usual + 1);
  // The effect must leave the list at once, without waiting for a frame.
  television.SetEnabled(false);
  EXPECT_EQ(effects.size(), usual);
}

TEST_F(SceneryTest, ADroppedItemAppearsOnceItLiesAndATwinShowsItsSource) {
  engine::Object& item = *engine::Scene::FindNamed("dropped", engine::Search::All);
  item.SetActive(true);
  engine::Scene::FindAny<MultipleVFX>()->Play();
  // After 12 frames the item hasn't yet come down from its height of 2, and it has to stay
  // invisible until it lies.
  Play(0.2f);
  EXPECT_EQ(item.Get<engine::SpriteRenderer>()->colour.a, 0) << "it still falls";
  Play(3);
  EXPECT_GT(item.Get<engine::SpriteRenderer>()->colour.a, 0.9f);
  const auto& twins = *engine::Scene::FindAny<ReplicateSprite>();
  EXPECT_EQ(twins.childRenderers[0]->sprite, twins.sourceRenderer->sprite);
}

TEST_F(SceneryTest, EffectsEndThemselvesWithTheirState) {
  // The second value tells whether the object outlives its effect: fire and lightning are only
  // switched off, while the mark is destroyed.
  for (const auto& [name, stays] : {std::pair{"fire", true}, {"lightning", true}, {"mark", false}}) {
    // A Ref turns false when its object is destroyed, which a plain reference couldn't show.
    const engine::Ref<engine::Object> effect = engine::Scene::FindNamed(name, engine::Search::All);
    effect->SetActive(true);
    Play(0.05f);
    EXPECT_TRUE(effect && effect->Active()) << name;
    Play(1);
    EXPECT_EQ(bool(effect), stays) << name;
    EXPECT_FALSE(effect && effect->Active()) << name;
  }
}

TEST_F(SceneryTest, APaletteIsShownUntilItIsSwitchedOff) {
  const auto& effects = Camera().GameCamera->effects;
  const size_t usual = effects.size();
  // Static because the palette takes its address and stays on the camera after the test body has
  // returned.
  static ScreenColorPaletteData greens;
  greens.colors = {{0.05f, 0.1f, 0.05f}, {0.2f, 0.3f, 0.2f}, {0.4f, 0.5f, 0.3f}, {0.8f, 0.9f, 0.6f}};
  ScreenColorPalette& palette = *Camera().Host().Add<ScreenColorPalette>();
  palette.currentPalette = &greens;
  Play(1);
  Camera().GameCamera->BeforeDraw();
  EXPECT_EQ(effects.size(), usual + 1);
  palette.SetEnabled(false);
  EXPECT_EQ(effects.size(), usual);
}

TEST_F(SceneryTest, TheTrackBeforeTheCreditsGoesOnAndEndsWithTheNextChange) {
  // Keeps hold of the playing event, so that its state can still be asked once the music has moved
  // on to another.
  const engine::EventInstance before = Music().AudioInstance();
  // The credits are the exception: though another track is named, the old one must still play
  // after four seconds. The next call names a different level and does end it.
  Music().SetSceneParams("event:/Background Layer/Hill", "", {}, std::string(LogicManager::CREDITS_LEVEL_NAME));
  Play(4);
  EXPECT_EQ(before.State(), engine::PlaybackState::PLAYING);
  Music().SetSceneParams("event:/Background Layer/Monastery", "", {}, "MainMenu");
  Play(1);
  EXPECT_EQ(before.State(), engine::PlaybackState::STOPPING) << "it fades out";
  Play(3);
  EXPECT_FALSE(before);
}

}  // namespace

/*
 * Moves a bell's clapper and adds the camera effects around it. BadajoScriptAccess shakes the
 * camera rig and sends a shockwave, then calls the chosen move on a BadajoManager found in the
 * scene. A break also lowers a material value over three seconds and ends in a second, longer
 * shake.
 */
#include "world/quests/BadajoManager.h"

#include "camera/CameraManager.h"
#include "core/Core.h"
#include "core/EventManager.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(BadajoManager, FIELDS(BellAnimation, leftChainStuff, rightChainStuff)
                            CALLS(CheckFlags, PlayReactionLeft, PlayReactionRight, PlayBreak, PlayFeedback))
DESCRIBE(BadajoScriptAccess, CALLS(PlayReactionLeft, PlayReactionRight, PlayBreak))

static void ShakeTower(float seconds, float strength, int vibrato) {
  CameraManager::Instance->RigShake->Shake({.seconds = seconds,
                                            .strength = glm::vec2(strength),
                                            .vibrato = vibrato,
                                            .randomness = 0.25f,
                                            .smoothness = 0.06f,
                                            .realTime = true});
}

static void HideIfLoose(int chain, const std::vector<engine::Ref<engine::Object>>& pieces) {
  const std::string number = std::to_string(chain);
  // Chain 1 reads BELL_PUZZLE1_ACTIVATED. An unset flag leaves the pieces alone and does not bring
  // hidden ones back.
  if (!Core::Events->GetFlag("BELL_PUZZLE" + number + "_ACTIVATED")) return;
  engine::Note(" PUZZLE " + number + " ACTIVATED");
  for (const auto& piece : pieces) piece->SetActive(false);
}

// LerpMatValue writes through mat, so this has to run before PlayBreak.
void BadajoManager::Wake() { mat = &Need<engine::Renderer>().OwnMaterial(); }

void BadajoManager::CheckFlags() {
  HideIfLoose(1, leftChainStuff);
  HideIfLoose(2, rightChainStuff);
}

void BadajoManager::PlayBreak() {
  constexpr float kFadeSeconds = 3;
  BellAnimation->Play("BREAK");
  Start(LerpMatValue(kFadeSeconds, {this, &BadajoManager::Callback}));
}

engine::Sequence BadajoManager::LerpMatValue(float maxSeconds, engine::Callback<> callback) {
  constexpr float kDrop = 0.7f;
  for (float counter = 0; counter < maxSeconds; counter += engine::Time::delta) {
    // Falls in a straight line from 1 towards 0.3: after 1.5 of 3 seconds it is 1 - 0.7 * 0.5 =
    // 0.65.
    mat->Set("_Multiply", 1 - kDrop * counter / maxSeconds);
    co_await engine::NextFrame();
  }
  callback();
}

void BadajoManager::Callback() { ShakeTower(5, 2, 100); }

void BadajoScriptAccess::Play(const Impact& impact, void (BadajoManager::*move)()) {
  constexpr float kShakeSeconds = 0.4f;
  ShakeTower(kShakeSeconds, impact.strength, impact.vibrato);
  CameraManager::Instance->ShockwaveManager->Shockwave(Position(), impact.waveSeconds, impact.minRadius,
                                                       impact.maxRadius);
  // Without a BadajoManager in the scene the shake and the shockwave still happen, and just the
  // move is left out.
  if (auto* clapper = engine::Scene::FindAny<BadajoManager>()) (clapper->*move)();
}

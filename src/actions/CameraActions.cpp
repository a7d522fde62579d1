/*
 * Carries out the level-script actions for the camera, fades, cinematic bars and the way to the
 * main menu. Each table joins a prefix of names to rows, and each row holds a name, a help text,
 * parameters and the function that receives them in that order. The functions pass the work on to
 * the camera manager, Cinematics and the widgets of the interface. One that takes the ScriptAction
 * has to finish it itself, and some never do. CameraModeFree and CameraModeNormal belong together,
 * as the second undoes what the first did.
 */
#include "actions/Actions.h"
#include "camera/CameraManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "story/Cinematics.h"
#include "ui/UIManager.h"
#include "ui/overlays/CinematicBars.h"
#include "ui/overlays/FadeWidget.h"

namespace actions {
namespace {

constexpr const char* kCamera = "Camera and fades";
// EasyFadeOutAndIn uses it in both directions: with a TimeInFade of 3 the screen takes 1 second to
// turn black, stays so for 3 and takes 1 to clear, 5 in all.
constexpr float kEasyFadeSeconds = 1;

enum class ChangeCameraOptions { SET_CAMERA, RETURN_TO_NORMAL };

// Calls a step when the screen is black. The fade widget keeps the callback, so the step outlives the script's level.
template <class F>
void FadeToBlackThen(F step) {
  // The step runs long after this function and its caller have returned, so it must capture by
  // value, as those below do.
  Core::UI->Fade->Fade(true, kEasyFadeSeconds, 0, {Core::UI->Fade.Get(), step});
}

void CameraFade(ScriptAction& action, bool toBlack, float seconds, engine::Colour from, engine::Colour to) {
  if (!FadeWidget::instance) return;
  // Either event can end the fade, depending on its direction, so both finish the action.
  // Listening begins before the fade does, so that an end raised at once is not missed.
  for (auto* end : {&FadeWidget::OnFadeShowEnd, &FadeWidget::OnFadeHidedEnd})
    action.Listen(*end, [&] { action.Finish(); });
  FadeWidget::instance->StartEasyFade(from, to, seconds, toBlack);
}

void ProtectPlayer(bool on) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  // Protection is given and taken back under the same text. Change it for one and the other no
  // longer matches.
  player->DamageArea->Protect("FREE CAMERA", on);
  if (!on) player->DamageArea->Recover();  // somebody may have come near while the camera was away
}

void CheckCamera(const Target& camera) {
  if (!Core::ready) return Log::Error(ScriptAction::kRuntime, "Framework not initialized yet.");
  if (!camera) return Log::Error(ScriptAction::kRuntime, "The selected camera is null.");
  if (!camera->Get<engine::Camera>())
    Log::Error(ScriptAction::kRuntime, "The selected object has no camera component.");
}

const ScriptCall kCameraRows[] = {
    {"CameraFade",
     "Blends the screen from one colour to another, and finishes when a fade ends. FadeOut holds the player until a "
     "fade without it.",
     {"FadeOut", "Duration", {"originColor", "#000000"}, {"endColor", "#000000"}},
     &CameraFade},
    {"Fade",
     "Starts a fade to black (showing) or back.",
     {"showing", {"duration", 1}},
     [](bool toBlack, float seconds) { Core::UI->Fade->Fade(toBlack, seconds, 0); }},
    {"EasyFadeOutAndIn",
     "Starts a fade to black that clears again after so many seconds.",
     {"TimeInFade"},
     [](float seconds) { FadeToBlackThen([seconds] { Core::UI->Fade->Fade(false, kEasyFadeSeconds, seconds); }); }},
    {"CameraFollowPlayer",
     "Says on which axes the camera follows. Never finishes.",
     {"FollowXAxis", "FollowYAxis"},
     [](ScriptAction&, bool x, bool y) {
       // Both axes are set each time: true and false also stop the vertical following that an
       // earlier action had switched on.
       CameraManager::Instance->CameraRig->followX = x;
       CameraManager::Instance->CameraRig->followY = y;
     }},
    {"CameraModeFree",
     "Takes the camera from the player and puts it on an object, or on the origin. Nothing hurts him meanwhile.",
     {"Target"},
     [](Target target) {
       // Protection comes first, so there is no moment in which the camera is away and the player
       // can be hurt.
       ProtectPlayer(true);
       Core::Cinematics->SetFreeCamera(true);
       // The position is read once. The camera does not go along if the target moves later.
       Core::Cinematics->SetFreeCameraPosition(target ? target->Position() : glm::vec3(0));
     }},
    {"CameraModeNormal",
     "Gives the camera back to the player. For another half second he evades every blow that can be evaded.",
     [] {
       // Undoes both halves of CameraModeFree. Without this line the player would stay protected
       // after the camera is back.
       ProtectPlayer(false);
       Core::Cinematics->SetFreeCamera(false);
     }},
    {"ThunderScreenEffect",
     "Lightning over the picture for so many seconds.",
     {"effectTime"},
     [](float seconds) { CameraManager::Instance->ScreenEffectsManager->ScreenModeThunder(seconds); }},
};
// Nothing refers to this table by name, and nothing outside can, since the namespace is unnamed.
// Constructing it is what makes its rows known, so it is not to be removed as unused.
const ScriptTable kCameraTable(kCamera, kAction, kCameraRows);

const ScriptCall kOlderCameraRows[] = {
    {"CameraElasticBoundaries",
     "Sets the seconds in which the camera glides back inside its limits.",
     {"UseVerticalBoundary", "VerticalDurationValue", "UseHorizontalBoundary", "HorizontalDurationValue"},
     [](bool vertical, float verticalSeconds, bool horizontal, float horizontalSeconds) {
       if (!CameraManager::Instance->CameraRig) return;
       // A reference, so that the lines below change the boundaries themselves and not a copy.
       glm::vec2& seconds = CameraManager::Instance->RigNumericBoundaries().elasticSeconds;
       // An axis whose flag is off keeps its seconds: true, 0.5, false, 2 sets y to 0.5 and leaves
       // x alone.
       if (horizontal) seconds.x = horizontalSeconds;
       if (vertical) seconds.y = verticalSeconds;
     }},
    {"ScreenShakeAction",
     "Starts a heavy shake and raises its event.",
     {"finishEvent"},
     [](ScriptAction& action, Event finishEvent) {
       if (const auto& shaker = CameraManager::Instance->RigShake)
         shaker->Shake("PietyStomp");
       else
         engine::Error("The camera needs a RigShaker to shake.");
       // Reached without a shaker too, so a script that waits for the event goes on even if
       // nothing shook.
       action.Finish(finishEvent);
     }},
    {"FadeSceneObjectSprites",
     "Starts to fade all sprites on and below an object.",
     {"go", "targetAlpha", "fadeTime"},
     [](Target object, float alpha, float seconds) {
       // Every sprite gets a fade of its own, from whatever alpha it has now. Nothing here waits
       // for them to end.
       for (auto* sprite : object->GetAllBelow<engine::SpriteRenderer>()) engine::Tween::Alpha(*sprite, alpha, seconds);
     }},
};
const ScriptTable kOlderCameraTable(kCamera, kOlderAction, kOlderCameraRows);

const ScriptCall kDeprecatedCameraRows[] = {
    {"ChangeCamera",
     "Only checks the camera. Never finishes for RETURN_TO_NORMAL.",
     {"action", "camera"},
     [](ScriptAction& action, ChangeCameraOptions option, Target camera) {
       if (option != ChangeCameraOptions::SET_CAMERA) return;
       // What the check finds only goes to the log. The action finishes either way.
       CheckCamera(camera);
       action.Finish();
     }},
    {"InCinematicMode",
     "Raises its event if the cinematic bars are shown. Never finishes.",
     {"onSuccess"},
     [](ScriptAction& action, Event onSuccess) {
       // Raise sends the event but leaves the action running, unlike Finish with an event. The
       // bars are looked at just once, so showing them later raises nothing.
       if (Core::UI->Cinematic->InCinematicMode) action.Raise(onSuccess);
     }},
    {"SetCinematicMode",
     "Shows or hides the cinematic bars, which hold the player.",
     {"cinematic"},
     [](bool on) { Core::UI->Cinematic->CinematicMode(on); }},
};
const ScriptTable kDeprecatedCameraTable(kCamera, kDeprecated, kDeprecatedCameraRows);

const ScriptCall kMainMenuRows[] = {
    {"FadeToMainMenu",
     "Starts the way to the main menu.",
     {{"useFade", true}, {"useFadeLoadMenu", true}},
     [](bool fade, bool fadeInMenu) {
       // Holds a copy of the flag, because after a fade this runs when the parameters are long
       // gone.
       const auto load = [fadeInMenu] { Core::Logic->LoadMenuScene(fadeInMenu); };
       fade ? FadeToBlackThen(load) : load();
     }},
};
// The prefix is part of the action's full name and differs from kAction, so the row cannot move
// into kCameraRows without being renamed.
const ScriptTable kMainMenuTable(kCamera, "Tools.Script2.Actionn", kMainMenuRows);

}  // namespace
}  // namespace actions

/*
 * Runs a cutscene from the blocking of the input to its release. StartCutscene() sets up the state
 * and goes on to PlayVideo(), at once or after a fade to black; from there each kind reaches
 * either Begin() or GiveUp(). The end of the video, the last picture, the last animation clip and
 * a long press all lead to EndCutscene(), which lets only the first of them through.
 * EndCinematic() takes back what the start has set, also after a failed start, so a new effect of
 * the start needs its counterpart there.
 */
#include "story/Cinematics.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/Log.h"
#include "core/util/Text.h"
#include "engine/animation/Animator.h"
#include "engine/content/Copy.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "story/CutsceneData.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/SubtitleWidget.h"

DESCRIBE(CinematicsAnimator, FIELDS(TriggerName) CALLS(OnCinematicsEnd))

static SubtitleWidget& Subtitles() { return *UIController::instance->subtitleWidget; }

// ---- starting a cutscene

void Cinematics::StartCutscene(CutsceneData& cutscene, bool muteAudio, float fadeStart, float fadeEnd,
                               bool useBackground) {
  if (cinematicRunning) return;
  Log::Trace("Cutscene", "Starting cinematic video.");
  engine::Camera* camera = engine::Camera::Main();
  if (!camera) return Log::Error("Cutscene", "References were not found.");
  player = camera->Host().GetOrAdd<engine::VideoPlayer>();
  Localize(cutscene);
  currentData = &cutscene;
  MuteLevel(muteAudio);
  Core::Input->SetBlocker("CINEMATIC", true);
  StartFade = fadeStart;
  EndFade = fadeEnd;
  _useBackground = useBackground;
  _opening.Stop();
  if (fadeStart > 0)
    Core::Instance()->Start(FadeToCutscene(), _opening);
  else
    PlayVideo();
  CinematicStarted();
}

// A fade that another one replaces never calls back. The cutscene then begins by the clock, or the player would stay
// blocked for good.
engine::Sequence Cinematics::FadeToCutscene() {
  constexpr float kGraceSeconds = 0.25f;
  Core::UI->Fade->Fade(true, StartFade, 0, engine::Callback<>(this, &Cinematics::OnBlack));
  co_await engine::Seconds(StartFade + kGraceSeconds);
  OnBlack();
}

void Cinematics::OnBlack() {
  // Both the fade's callback and the clock come here. Whichever is first stops _opening, and the
  // other finds it empty, so PlayVideo() runs once.
  if (!_opening) return;
  _opening.Stop();
  PlayVideo();
}

// While the last cutscene's mute still lasts, the volume is not the level's own, so the remembered one is kept.
void Cinematics::MuteLevel(bool mute) {
  // Say an unmute at clock 10 sets _audibleAt to 11.5. A mute at 11 then keeps oldAudio instead of
  // storing a volume halfway through its rise; one at 12 reads the volume afresh.
  if (mute && !audioMuted && engine::Time::clock > _audibleAt) oldAudio = Core::Audio->Ambient->Volume();
  if (!mute && !audioMuted) return;
  audioMuted = mute;
  _audibleAt = engine::Time::clock + kMuteSeconds;
  Core::Audio->FadeLevelAudio(mute ? 0 : oldAudio, kMuteSeconds);
}

// Texts and times of the subtitles, as they are in the languages of texts and voices.
void Cinematics::Localize(CutsceneData& cutscene) {
  const engine::LanguageSource* language = Core::Dialog->Language();
  const auto own = cutscene.subtitlesLocalization.find(UpperCase(Core::Localization->GetCurrentAudioLanguageCode()));
  size_t number = 0;
  for (SubTitleBlock& block : cutscene.subtitles) {
    const std::string term = cutscene.GetSubtitleBaseTermName() + "_" + std::to_string(number);
    const std::string* text = language ? language->Find(term, engine::Texts::Current().code) : nullptr;
    if (!text) {
      engine::Warn("Term " + term + " not found in Cutscene Localization");
      continue;
    }
    block.text = *text;
    if (own != cutscene.subtitlesLocalization.end() && number < own->second.size())
      block.from = own->second[number].from, block.to = own->second[number].to;
    ++number;
  }
}

// ---- the three kinds

void Cinematics::PlayVideo() {
  const bool spanish = UpperCase(Core::Localization->GetCurrentAudioLanguageCode()) == "ES";
  const std::string& track =
      spanish && !currentData->foleySpanish.empty() ? currentData->foleySpanish : currentData->foley;
  // An old instance must not stay for a cutscene without a track, as CinematicVolume() returns -1
  // only for an empty one. The new instance is merely created here; Begin() starts it together
  // with the pictures.
  audio.Clear();
  if (!track.empty()) {
    engine::Note("Cutscene: Create audio " + track);
    audio = Core::Audio->CreateEvent(track, glm::vec3(0));
  }
  Subtitles().EnableSubtitleBackground(_useBackground);
  if (currentData->OverwriteReverb)
    Core::Audio->Ambient->StartModifierParams(CINEMATICS_PARAMS_ID, currentData->ReverbId, {});
  switch (currentData->cinematicType) {
    case CinematicType::Video:
      return PrepareVideo();
    case CinematicType::Animation:
      return ShowAnimationCutscene();
    case CinematicType::Images:
      return Core::Instance()->Start(ShowImagesCutscene(), ImageSequence);
  }
}

void Cinematics::Begin() {
  audio.start();
  // Set before VideoStarted is raised, so its listeners already see Running() as true.
  cinematicRunning = true;
  Log::Trace("Cutscene", "Video Start");
  VideoStarted(*currentData);
  CamCinematicMode(true);
}

void Cinematics::FadeIn() const {
  if (StartFade > 0)
    Core::UI->Fade->Fade(false, StartFade, 1);
  else
    Core::UI->Fade->ClearFade();
}

void Cinematics::PrepareVideo() {
  if (!renderTexture) renderTexture = std::make_unique<engine::RenderTexture>(glm::vec2(640, 360));
  player->clip = currentData->video;
  // The field's default of 0, or a negative value, means normal speed; 1.5 is passed on as it is.
  player->speed = currentData->reproductionSpeed > 0 ? currentData->reproductionSpeed : 1;
  player->target = renderTexture.get();
  // The handlers go on before Prepare(), since the check after it expects the clip to be ready as
  // soon as the call returns; a clip that is not counts as failed.
  player->OnPrepared.Add(this, &Cinematics::OnVideoPrepared);
  player->OnEnded.Add(this, &Cinematics::OnVideoEnd);
  player->Prepare();
  if (!player->IsPrepared()) GiveUp("no pictures");
}

// Serves failures before Begin(): the screen may be black, the input blocked and the sound muted,
// so all of it is taken back. VideoStarted was not raised, so VideoEnded is left out, but
// CinematicEnded(true) still reaches those who wait for the end.
void Cinematics::GiveUp(const char* reason) {
  Log::Error("Cutscene", std::string("Invalid cutscene data when preparing. Forcing ending. Error: ") + reason);
  EndCinematic();
  FadeIn();
  CinematicEnded(true);
}

void Cinematics::OnVideoPrepared(engine::VideoPlayer& video) {
  video.OnPrepared.Remove(this, &Cinematics::OnVideoPrepared);
  // After an opening fade the black may lift now. Without one, ShowVideoImage() does it once there
  // is a picture, as clearing the fade here would uncover the scene too early.
  if (StartFade > 0) FadeIn();
  video.Play();
  Log::Trace("Cutscene", "Starting video with camera " + video.Host().name + " and clip " + video.clip->Name());
  Begin();
  Core::Instance()->Start(ShowVideoImage());
}

// Waits until the video has drawn its first picture.
engine::Sequence Cinematics::ShowVideoImage() {
  co_await engine::EndOfFrame();
  if (!cinematicRunning) co_return;  // it was cancelled in this frame
  Subtitles().ShowPicture(renderTexture.get());
  if (StartFade <= 0 && !_ending) FadeIn();
}

void Cinematics::OnVideoEnd(engine::VideoPlayer&) {
  Log::Trace("Cutscene", "Video End");
  EndCutscene(false);
}

engine::Sequence Cinematics::ShowImagesCutscene() {
  const engine::Ref<CutsceneData> data = currentData;
  // The first picture must be up before the fade lifts; the loop then shows it again and counts
  // its duration. Durations of 3 and 2 seconds end the cutscene after 5, and an empty list ends it
  // at once.
  if (!data->images.empty()) Subtitles().ShowPicture(data->images.front().image);
  FadeIn();
  Log::Trace("Cutscene", "Starting image list " + data->Name());
  Begin();
  for (size_t i = 0; i < data->images.size(); ++i) {
    Subtitles().ShowPicture(data->images[i].image);
    co_await engine::Seconds(data->images[i].duration);
  }
  EndCutscene(false);
}

// Nothing here measures the length: the object's last clip reports the end through
// OnCinematicsEnd(). Without an object nothing could report it, hence GiveUp().
void Cinematics::ShowAnimationCutscene() {
  if (!currentData->AnimationObject) return GiveUp("no object");
  Subtitles().HidePicture();
  // It goes with the camera, which may still be settling when a level has just begun.
  engine::Object& camera = CameraManager::Instance->Host();
  const glm::vec3 place(glm::vec2(camera.Position()), 0);
  CurrentAnimationInstance = &engine::Copy(*currentData->AnimationObject, place, 0, &camera);
  const auto times = currentData->animationTrigger.find(Core::Localization->GetCurrentAudioLanguageCode());
  auto* leader = CurrentAnimationInstance->Get<CinematicsAnimator>();
  if (leader && times != currentData->animationTrigger.end()) leader->SetTriggerList(times->second);
  FadeIn();
  Log::Trace("Cutscene", "Starting animation list " + currentData->Name());
  Begin();
}

// ---- the end

void Cinematics::Update() {
  // The running check comes first because currentData is unset before the first cutscene.
  if (!cinematicRunning || _ending || !currentData->CanBeCancelled) return;
  if (engine::Input::Player().LongPressDown(InputActions::UI_Back)) EndCutscene(true);
}

void Cinematics::EndCutscene(bool cancelled) {
  // The order matters: outside a cutscene _ending must stay untouched, or the next one could not
  // end. If a long press starts the closing fade and the video then runs out, the second call
  // stops here and CinematicEnded reports true once.
  if (!cinematicRunning || std::exchange(_ending, true)) return;
  Log::Trace("Cutscene", "Ending cinematic video.");
  VideoEnded();
  if (EndFade > 0) {
    const engine::Callback<> tellEnd(this, [this, cancelled] { CinematicEnded(cancelled); });
    Core::UI->Fade->FadeInOut(EndFade, 0, {this, &Cinematics::EndCinematic}, tellEnd);
    return;
  }
  EndCinematic();
  CinematicEnded(cancelled);
}

void Cinematics::EndCinematic() {
  cinematicRunning = _ending = false;
  ImageSequence.Stop();
  if (audio) {
    engine::Note("*** EndCinematic, stop audio");
    FMODAudioManager::StopEvent(audio);
  }
  if (player) {
    // The player is reused, so handlers left on it would pile up at the next video; OnPrepared is
    // still attached here when the preparation failed.
    player->OnPrepared.Remove(this, &Cinematics::OnVideoPrepared);
    player->OnEnded.Remove(this, &Cinematics::OnVideoEnd);
    player->Stop();
  }
  if (CurrentAnimationInstance) CurrentAnimationInstance->Destroy();
  CamCinematicMode(false);
  Core::Input->SetBlocker("CINEMATIC", false);
  MuteLevel(false);
  Subtitles().HidePicture();
  if (currentData->OverwriteReverb) Core::Audio->Ambient->StopModifierParams(CINEMATICS_PARAMS_ID);
}

// Hides the in-game display and the level's colours during a cutscene.
void Cinematics::CamCinematicMode(bool on) {
  Log::Trace("Cutscene", std::string("Cam cinematic mode is ") + (on ? "True" : "False"));
  // Remembers whether the display was on: if it was already hidden before the cutscene,
  // _hidDisplay stays false and the end does not bring it up.
  if (on)
    _hidDisplay = std::exchange(Core::UI->ShowGamePlayUI, false);
  else if (std::exchange(_hidDisplay, false))
    Core::UI->ShowGamePlayUI = true;
  const CameraManager* camera = CameraManager::Instance;
  if (camera && camera->ScreenEffectsManager) camera->ScreenEffectsManager->LeaveOut(on);
}

// ---- the free camera

void Cinematics::SetFreeCamera(bool freeCamera) {
  engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  // A second call with true keeps the first state, so the return goes to the place before the free
  // flight and not to a point along it.
  if (freeCamera && !lastCamera) {
    rig.Reset();
    lastCamera = Camera{rig.Position(), rig.limits.use};
  }
  rig.followX = rig.followY = !freeCamera;
  if (freeCamera) {
    rig.limits.use = false;
  } else {
    if (lastCamera) {
      rig.MoveTo(lastCamera->place);
      rig.limits.use = lastCamera->limits;
    }
    lastCamera.reset();
    rig.Reset();
  }
  Core::Input->SetBlocker("FREECAMERA", freeCamera);
}

void Cinematics::SetFreeCameraPosition(const glm::vec3& position) {
  CameraManager::Instance->CameraRig->MoveTo(position);
}

// ---- CinematicsAnimator

void CinematicsAnimator::SetTriggerList(const std::vector<float>& triggerTimes) {
  if (!triggerTimes.empty()) Start(Lead(triggerTimes));
}

// Takes the list by value, because a coroutine that outlives its caller must own its arguments.
engine::Sequence CinematicsAnimator::Lead(std::vector<float> triggerTimes) {
  float last = 0;
  for (size_t i = 0; i < triggerTimes.size(); ++i) {
    // Times count from the start, waits from the previous trigger: 2, 5, 5 give waits of 2, 3 and
    // 0, so the last two triggers are set without a pause between them.
    const float wait = triggerTimes[i] - std::exchange(last, triggerTimes[i]);
    Log::Debug(Formatted("--- Wait idx:%d  Global:%g  Wait:%g", int(i), triggerTimes[i], wait));
    if (wait > 0) co_await engine::Seconds(wait);
    Need<engine::Animator>().SetTrigger(TriggerName);
  }
}

void CinematicsAnimator::OnCinematicsEnd() { Core::Cinematics->OnCinematicsAnimationEnd(); }

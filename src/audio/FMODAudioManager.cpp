/*
 * Starts, stops and adjusts sounds through engine::Sounds, by event path or by a catalogue's short
 * name that is first turned into a path. Instances made by Create get their place and the voice
 * language before they are started. One-shots are released as soon as they start, so that they end
 * by themselves, while named sounds stay in NamedSounds until Update or StopNamedSound drops them.
 * Initialize has to run before the rest: it loads the banks, finds the buses that the volume
 * methods use, and makes the Ambient that Update and FadeLevelAudio rely on.
 */
#include "audio/FMODAudioManager.h"

#include <algorithm>

#include "audio/AmbientMusicSettings.h"
#include "audio/AudioCatalogs.h"
#include "core/Core.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/classes/EnumNames.h"
#include "engine/picture/Camera.h"
#include "engine/sound/SoundSettings.h"
#include "engine/tween/Tween.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"

using engine::EventInstance;
using engine::PlaybackState;
using engine::SoundResult;
using engine::STOP_MODE;

FMODAudioManager::FMODAudioManager() = default;
FMODAudioManager::~FMODAudioManager() = default;

// The banks must be loaded before the buses are looked up, since the mixer comes from them. The
// enemies' catalogues are only gathered here: FindSfxInCatalogs doesn't search them until
// RegisterCatalog is called for them.
void FMODAudioManager::Initialize() {
  LoadBanks();
  Sfx = engine::Sounds::FindBus("bus:/ALLSFX");
  Music = engine::Sounds::FindBus("bus:/MUSIC");
  Voiceover = engine::Sounds::FindBus("bus:/VO");
  Ambient = std::make_unique<AmbientMusicSettings>();
  for (FMODAudioCatalog* catalog : engine::Assets::All<FMODAudioCatalog>("FMODCatalogs/Enemies"))
    EnemiesAudioCatalogs.emplace_back(catalog);
  LocalizationManager::OnLocalizeAudioEvent.Add(this, &FMODAudioManager::OnAudioLocalizationChange);
}

// The master banks come first, since they hold the mixer. The voices' bank is loaded with the language.
void FMODAudioManager::LoadBanks() {
  const engine::SoundSettings& settings = engine::SoundSettings::Get();
  if (settings.AutomaticEventLoading || settings.ImportType != engine::SoundSettings::Import::StreamingAssets)
    return engine::Error(
        "*** FMODAudioManager, setting must be AutomaticEventLoading=false and ImportType=StreamingAssets");
  std::vector<std::string> banks;
  // FMOD needs the strings bank to find events and buses by path, so it goes before its master:
  // "Master" gives "Master.strings", then "Master".
  for (const std::string& master : settings.MasterBanks) banks.insert(banks.end(), {master + ".strings", master});
  for (const std::string& bank : engine::Sounds::BankFiles())
    if (!UpperCase(bank).starts_with("VOICEOVER_")) banks.push_back(bank);
  for (const std::string& bank : banks) {
    const SoundResult result = engine::Sounds::LoadBank(bank, settings.AutomaticSampleLoading);
    // The first bank that fails ends the loading; those after it in the list aren't tried.
    if (result != SoundResult::OK)
      return engine::Report(engine::Severity::Exception,
                            "The sound bank " + bank + " can't be loaded: " + std::string(engine::NameOf(result)));
  }
  engine::Sounds::WaitForLoads();
}

void FMODAudioManager::Update() {
  Ambient->Update();
  // Forgets the named sounds that have ended or are fading out. The state is read before the
  // release, which doesn't cut a sound off: FMOD frees a released instance only once it has
  // stopped, so a fade still runs to its end after the entry is gone.
  std::erase_if(NamedSounds, [](const auto& named) {
    EventInstance sound = named.second;
    const PlaybackState state = sound.State();
    sound.release();
    return !sound || state == PlaybackState::STOPPED || state == PlaybackState::STOPPING;
  });
}

// ---- the language of voices

void FMODAudioManager::OnAudioLocalizationChange(const std::string& idlang) {
  // "es" and "ES" both give 1, and every other language 0. Instances that already exist keep their
  // old value unless UpdateEventInstanceParam is called on them.
  LocalizationValue = UpperCase(idlang) == "ES" ? 1 : 0;
}

void FMODAudioManager::UpdateEventInstanceParam(EventInstance& evt) const {
  evt.Parameter(LocalizationParam).SetValue(LocalizationValue);
}

// An unknown path gives an empty instance, so callers that want to report it must test the result.
// The instance isn't started yet, and belongs to the caller.
EventInstance FMODAudioManager::Create(std::string_view path, const glm::vec3& position) const {
  EventInstance made = engine::Sounds::Create(path);
  made.SetPlace(position);
  UpdateEventInstanceParam(made);
  return made;
}

// ---- one-shots

static void StartAndForget(EventInstance sound) {
  sound.start();
  // Without the release the instance would stay in memory after it has ended, as nobody keeps it
  // to free it later.
  sound.release();
}

void FMODAudioManager::PlayOneShot(std::string_view path, const glm::vec3& position) {
  if (path.empty()) return;
  const EventInstance sound = Create(path, position);
  if (!sound) return engine::Warn("[FMOD] Event not found: " + std::string(path));
  StartAndForget(sound);
}

// Goes on by the event's path, to share the other overload's steps. An unknown guid plays nothing
// and, unlike an unknown path, gives no warning.
void FMODAudioManager::PlayOneShot(unsigned guid, const glm::vec3& position) {
  if (const engine::EventDescription event = engine::Sounds::Find(guid)) PlayOneShot(event.Path(), position);
}

// Waits by the same clock as tweens, so that a delayed sound stays in time with them.
static engine::Sequence PlayLater(std::string path, float delay) {
  if (engine::Tween::byRealTime)
    co_await engine::RealSeconds(delay);
  else
    co_await engine::Seconds(delay);
  engine::Sounds::PlayOneShot(path);
}

// A delay of zero or less plays at once. Otherwise the coroutine takes its own copy of the id,
// because the caller's string may be gone when the wait is over.
void FMODAudioManager::PlaySfx(const std::string& id, float delay) {
  if (IsBlank(id)) return;
  if (delay > 0)
    Core::Instance()->Start(PlayLater(id, delay));
  else
    engine::Sounds::PlayOneShot(id);
}

void FMODAudioManager::PlaySfxAtPosition(const std::string& id, glm::vec2 position, float range) {
  if (IsBlank(id)) return;
  const float distance = glm::distance(glm::vec2(Core::Logic->Zerizazu->Position()), position);
  EventInstance sound = Create(id, glm::vec3(position, 0));
  // The volume falls evenly with the distance: with a range of 10, a player 4 away hears it at
  // 0.6, and from 10 on at 0. It is set once, and doesn't follow the player while the sound runs.
  sound.SetVolume(1 - std::clamp(distance / range, 0.f, 1.f));
  StartAndForget(sound);
}

// The given instance only tells which event to play; it is neither started nor changed. The new
// one doesn't come from Create, so it gets no place and no language here.
void FMODAudioManager::EventOneShot(const EventInstance& eventInstance) {
  if (eventInstance) StartAndForget(CloneInstance(eventInstance.Description()));
}

// The returned instance is already released: the caller may adjust it while it sounds, but must
// not count on it after it has ended.
EventInstance FMODAudioManager::EventOneShotPanned(std::string_view eventKey, const glm::vec3& position) {
  if (IsBlank(eventKey)) return {};
  EventInstance sound = Create(eventKey, position);
  sound.Parameter("Panning").SetValue(GetPanningValueByPosition(position));
  StartAndForget(sound);
  return sound;
}

// ---- event instances

EventInstance FMODAudioManager::CreateEvent(std::string_view key, const glm::vec3& position) {
  const EventInstance sound = Create(key, position);
  if (!sound) Log::Error("Audio", "Imposible to create audio instance. ID: " + std::string(key));
  return sound;
}

// An instance that exists is left alone, even if it has stopped or belongs to another event. To
// play again through this method, call StopEvent first, which empties it.
void FMODAudioManager::PlayEventNoCatalog(EventInstance& eventInstance, const std::string& eventKey,
                                          const glm::vec3& position) {
  if (eventInstance) return;
  eventInstance = CreateEvent(eventKey, position);
  eventInstance.start();
}

// The release follows the stop, so that the instance can fade out before it is freed. Clearing the
// caller's handle is what lets the PlayEvent… methods create a new one.
void FMODAudioManager::StopEvent(EventInstance& eventInstance) {
  eventInstance.stop(STOP_MODE::ALLOWFADEOUT);
  eventInstance.release();
  eventInstance.Clear();
}

// ---- sounds of the catalogues

void FMODAudioManager::RegisterCatalog(FMODAudioCatalog& cat) {
  // A catalogue that is registered again keeps its place in the search order and isn't initialized
  // a second time.
  if (std::ranges::find(_audioCatalogs, &cat, &engine::Ref<FMODAudioCatalog>::Get) != _audioCatalogs.end()) return;
  _audioCatalogs.emplace_back(&cat);
  cat.Initialize();
}

// Returns null for an unknown name. PlaySfxOnCatalog reports that, while PlayOneShotFromCatalog,
// CreateCatalogEvent and StopSfx pass over it silently.
const FMODIndexedClip* FMODAudioManager::FindSfxInCatalogs(std::string_view id) const {
  for (const auto& catalog : _audioCatalogs)
    if (const FMODIndexedClip* clip = catalog->GetSfx(id)) return clip;
  return nullptr;
}

void FMODAudioManager::PlaySfxOnCatalog(std::string_view id) {
  if (id.empty()) return;
  if (const FMODIndexedClip* clip = FindSfxInCatalogs(id))
    engine::Sounds::PlayOneShot(clip->FMODKey);
  else
    engine::Error("SFX " + std::string(id) + " not defined in any AudioCatalog!");
}

// The name is looked up only after the wait, so a catalogue that is registered meanwhile counts
// too. Unlike PlayLater, it doesn't look at the tweens' clock.
static engine::Sequence PlayLaterOnCatalog(std::string id, float delay) {
  co_await engine::Seconds(delay);
  Core::Audio->PlaySfxOnCatalog(id);
}
void FMODAudioManager::PlaySfxOnCatalog(const std::string& id, float delay) {
  Core::Instance()->Start(PlayLaterOnCatalog(id, delay));
}

void FMODAudioManager::PlayOneShotFromCatalog(const std::string& eventKey, const glm::vec3& position) {
  if (const FMODIndexedClip* clip = FindSfxInCatalogs(eventKey)) EventOneShotPanned(clip->FMODKey, position);
}

EventInstance FMODAudioManager::CreateCatalogEvent(std::string_view key, const glm::vec3& position) {
  const FMODIndexedClip* clip = FindSfxInCatalogs(key);
  return clip ? Create(clip->FMODKey, position) : EventInstance();
}

void FMODAudioManager::PlayEventWithCatalog(EventInstance& eventInstance, const std::string& eventKey,
                                            const glm::vec3& position) {
  if (eventInstance) return;
  eventInstance = CreateCatalogEvent(eventKey, position);
  eventInstance.start();
}

// A sound that was only just started counts already; one that is fading out no longer does.
static bool Sounding(const EventInstance& sound) {
  return sound.State() == PlaybackState::PLAYING || sound.State() == PlaybackState::STARTING;
}

// Reaches the instances of the clip's event whoever started them, even by path. Those that are
// already fading out are left to finish, also when allowFadeout is false. Nothing is released
// here; that stays with the owner of the instance.
void FMODAudioManager::StopSfx(std::string_view id, bool allowFadeout) {
  const FMODIndexedClip* clip = FindSfxInCatalogs(id);
  const engine::EventDescription event = clip ? engine::Sounds::Find(clip->FMODKey) : engine::EventDescription();
  if (!event) return;
  for (EventInstance& sound : event.Instances())
    if (Sounding(sound)) sound.stop(allowFadeout ? STOP_MODE::ALLOWFADEOUT : STOP_MODE::IMMEDIATE);
}

// ---- named sounds

void FMODAudioManager::PlayNamedSound(const std::string& eventName, const std::string& keyName) {
  // The lookup adds an empty entry for a new name. If the name still holds an instance, that one
  // is started again and eventName is ignored. An entry for which no instance could be created is
  // dropped by the next Update.
  EventInstance& sound = NamedSounds[keyName];
  if (!sound) sound = Create(eventName, glm::vec3(0));
  sound.start();
}

void FMODAudioManager::StopNamedSound(const std::string& keyName, STOP_MODE stopMode) {
  if (!IsPlayingNamedSound(keyName)) return;
  const auto named = NamedSounds.find(keyName);
  named->second.stop(stopMode);
  named->second.release();
  // The name is free at once, so a new sound can start under it while the old one still fades out.
  NamedSounds.erase(named);
}

bool FMODAudioManager::IsPlayingNamedSound(const std::string& keyName) const {
  const auto named = NamedSounds.find(keyName);
  return named != NamedSounds.end() && Sounding(named->second);
}

// ---- voices

namespace {
// Carries the key and the listener from PlayProgrammerSound to the callback, which is handed just
// the instance.
struct Spoken {
  std::string key;
  FMODAudioManager::ProgrammerSoundSeted tellLength;
};
}  // namespace

EventInstance FMODAudioManager::PlayProgrammerSound(const std::string& eventName, const std::string& keyName,
                                                    ProgrammerSoundSeted eventSound) {
  EventInstance sound = Create(eventName, glm::vec3(0));
  // The data and the callback must be in place before the start, since the running event asks for
  // its voice through them.
  sound.UserData() = Spoken{keyName, eventSound};
  sound.SetCallback({this, &FMODAudioManager::ProgrammerSoundCallback});
  StartAndForget(sound);
  return sound;
}

// The event asks for its sound with CREATE_PROGRAMMER_SOUND and gives it back with
// DESTROY_PROGRAMMER_SOUND, where it is released. If the line can't be found or created,
// tellLength isn't called, so a caller must not wait for it without end.
void FMODAudioManager::ProgrammerSoundCallback(engine::EventCallbackType type, EventInstance instance,
                                               engine::EventCallbackParameters& parameters) {
  if (type == engine::EventCallbackType::DESTROY_PROGRAMMER_SOUND) parameters.sound.Release();
  if (type != engine::EventCallbackType::CREATE_PROGRAMMER_SOUND) return;
  const Spoken spoken = std::any_cast<Spoken>(instance.UserData());
  engine::VoiceLine line;
  SoundResult result = engine::Sounds::FindVoice(spoken.key, line);
  if (result != SoundResult::OK)
    return engine::Warn("Programmer sound: Can't find key " + spoken.key + " ERR:" + std::string(NameOf(result)));
  result = engine::Sounds::CreateVoice(line, parameters.sound);
  if (result != SoundResult::OK)
    return engine::Warn("Programmer sound: Can't create sound, key " + spoken.key +
                        " ERR:" + std::string(NameOf(result)));
  spoken.tellLength(float(parameters.sound.Milliseconds()) / 1000);
}

// ---- where a sound comes from

float FMODAudioManager::GetPanningValueByPosition(const glm::vec3& position) {
  // A position a quarter of the way across the view gives 0.25; one beyond the left or right edge
  // gives 0 or 1. Without a camera the sound is in the middle.
  const engine::Camera* camera = engine::Camera::Main();
  const float across = camera ? std::clamp(camera->ToView(position).x, 0.f, 1.f) : 0.5f;
  return LeftPanValue + (RightPanValue - LeftPanValue) * across;
}

// Sets the panning for this moment only; for a moving object it has to be called again.
void FMODAudioManager::ModifyPanning(EventInstance& e, const engine::Object& t) {
  e.Parameter("Panning").SetValue(GetPanningValueByPosition(t.Position()));
}

// With min 5 and max 15, a distance of 10 gives 0.5, 3 gives 0 and 20 gives 1. Depth is ignored.
// max must be greater than min, or the division has no meaning.
float FMODAudioManager::GetDistanceParam(float min, float max, const engine::Object& a, const engine::Object& b) {
  const float distance = glm::distance(glm::vec2(a.Position()), glm::vec2(b.Position()));
  return (std::clamp(distance, min, max) - min) / (max - min);
}

void FMODAudioManager::ApplyDistanceParam(EventInstance& ev, float minDist, float maxDist, const engine::Object& a,
                                          const engine::Object& b) {
  ev.SetParameter("Distance", GetDistanceParam(minDist, maxDist, a, b));
}

// ---- volumes

static void ReportFailure(SoundResult result, std::string_view line) {
  if (result != SoundResult::OK) engine::Error(std::string(line).append(engine::NameOf(result)));
}

static void SetBusVolume(engine::Bus& bus, float volume, std::string_view failure) {
  ReportFailure(bus.SetVolume(std::clamp(volume, 0.f, 1.f)), failure);
}

// A failure is reported but not passed on to the caller, who gets 0 unless the bus has written a
// value.
static float BusVolume(const engine::Bus& bus, std::string_view failure) {
  float volume = 0;
  ReportFailure(bus.GetVolume(volume), failure);
  return volume;
}

float FMODAudioManager::GetSfxVolume() const { return BusVolume(Sfx, "GetSfxVolume error! Operation result: "); }
float FMODAudioManager::GetMusicVolume() const { return BusVolume(Music, "GetMusicVolume error! Operation result: "); }
float FMODAudioManager::GetVoiceoverVolume() const {
  return BusVolume(Voiceover, "GetVoiceoverVolume error! Operation result: ");
}
void FMODAudioManager::SetSfxVolume(float volume) {
  SetBusVolume(Sfx, volume, "SetSfxVolume error! Operation result: ");
}
void FMODAudioManager::SetMusicVolume(float volume) {
  SetBusVolume(Music, volume, "SetMusicVolume error! Operation result: ");
}
void FMODAudioManager::SetVoiceoverVolume(float volume) {
  SetBusVolume(Voiceover, volume, "SetVoiceoverVolume error! Operation result: ");
}

// Fades from the volume of the moment and moves the master volume itself, so effects and voices
// fade too, and the result stays until it is set again.
void FMODAudioManager::FadeAudio(float volume, float time) {
  engine::Tween::Value(
      this, [this] { return MasterVolume(); }, [this](float now) { SetMasterVolume(now); }, volume, time);
}
void FMODAudioManager::FadeLevelAudio(float volume, float time) {
  engine::Tween::Value(
      this, [this] { return Ambient->Volume(); }, [this](float now) { Ambient->SetVolume(now); }, volume, time);
}

// ---- debug text

void FMODAudioManager::OnGUI() {
  constexpr int kColumn = 500, kWidth = 1000;
  Ambient->OnGUI();
  DebugResetLine();
  const auto line = [this](const std::string& text) { DebugDrawTextLine(text, kColumn, kWidth); };
  line("Named Sounds -------------------------------------");
  line("Total:" + std::to_string(NamedSounds.size()));
  line("----------------------");
  for (const auto& [name, sound] : NamedSounds)
    line(name + ": " +
         (sound ? std::string(NameOf(sound.State())) + "  Pos:" + std::to_string(sound.Milliseconds()) : "NOT VALID"));
  line("Playing Sounds -------------------------------------");
  for (const engine::Bank& bank : engine::Sounds::Banks()) {
    line("BANK:" + bank.name);
    // Lists only events that have instances, with their number; being counted doesn't mean that an
    // instance is audible.
    for (const engine::EventDescription& event : bank.events)
      if (const int count = event.InstanceCount()) line("." + event.Path() + " (" + std::to_string(count) + ")");
  }
}

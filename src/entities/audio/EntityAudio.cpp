/*
 * Turns rows of an EntitySound table, and direct calls, into sound events. Perform looks up an
 * operation by its name; for a row of the table this ends in Play, which either fires a short
 * event and lets go of it or keeps a long one in _held under its key, where later rows can stop
 * it, restart it or set its parameter. Tick pans and fades those held sounds that depend on the
 * sprite being visible, and only then runs the subclass's OnUpdate.
 */
#include "entities/audio/EntityAudio.h"

#include "audio/FMODAudioManager.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"

DESCRIBE(EntityAudio, FIELDS(reuseEventInstances) CALLS(SetMute, PlaySound))

void EntityAudio::Wake() {
  constexpr int kUsualHeldSounds = 4;
  _held.reserve(kUsualHeldSounds);  // so that the first one allocates nothing
  Owner = Host().GetAbove<Entity>(engine::Search::All);
  OnWake();
}

void EntityAudio::Gone() {
  // Goes to the manager directly, because the member StopEvent does nothing while muted and the
  // held sounds must end here in either case.
  for (HeldSound& held : _held) FMODAudioManager::StopEvent(held.instance);
}

void EntityAudio::SetMute(bool on) {
  mute = on;
  if (Owner) Owner->Mute = on;
}

// An entity without an Owner or a sprite renderer counts as unseen, so PlayEvent with its default
// check starts nothing for it.
bool EntityAudio::IsSeen() const { return Owner && Owner->SpriteRenderer && Owner->SpriteRenderer->Visible(); }

engine::EventInstance EntityAudio::Create(std::string_view eventKey) const {
  return eventKey.starts_with("event:") ? Core::Audio->CreateEvent(eventKey, Position())
                                        : Core::Audio->CreateCatalogEvent(eventKey);
}

void EntityAudio::Tick() {
  FollowSprite();
  OnUpdate();
}

void EntityAudio::FollowSprite() {
  constexpr float kFadeSeconds = 0.4f;
  if (_held.empty()) return;
  const bool seen = IsSeen();
  for (HeldSound& held : _held) {
    // An entry can lack an instance, since FindHeld adds one for any key it is asked for, even by
    // a row that only stops a sound.
    if (!held.onlyWhileSeen || !held.instance) continue;
    UpdateEvent(held.instance);
    // The volume moves by at most delta / 0.4 each tick: at a delta of 0.02 that is 0.05, so a
    // full fade takes 20 ticks. The event is not stopped at 0; it runs on silently and fades in
    // again once the sprite is visible.
    held.instance.SetVolume(
        engine::MoveTowards(held.instance.Volume(), seen ? 1 : 0, engine::Time::delta / kFadeSeconds));
  }
}

// ---- short sounds

void EntityAudio::PlayOneShotEvent(std::string_view eventKey, FxSoundCategory category) {
  if (mute) return;
  engine::EventInstance sound = Create(eventKey);
  if (!sound) return engine::Error("ERROR: Couldn't find catalog sound event called <" + std::string(eventKey) + ">");
  SetPanning(sound);
  switch (category) {
    case FxSoundCategory::Motion:
      SetFloorMaterialParams(sound);
      break;
    case FxSoundCategory::Attack:
      SetWeaponHitMaterial(sound);
      break;
    case FxSoundCategory::Damage:
      SetDeathHitParam(sound);
      break;
    case FxSoundCategory::Climb:
      SetWallMaterialParams(sound);
      break;
  }
  sound.start();
  // FMOD destroys a released instance only when it has finished playing, so the sound is heard to
  // its end and nobody has to keep it.
  sound.release();
}

void EntityAudio::SetFloorMaterialParams(engine::EventInstance& instance) const {
  const std::pair<std::string_view, float> floors[] = {
      {LabelParamDirt, DirtValue},     {LabelParamWater, WaterValue}, {LabelParamSnow, SnowValue},
      {LabelParamStone, StoneValue},   {LabelParamWood, WoodValue},   {LabelParamMarble, MarbleValue},
      {LabelParamFlesh, FleshValue},   {LabelParamMetal, MetalValue}, {LabelParamMud, MudValue},
      {LabelParamSecret, SecretValue}, {LabelParamGrass, GrassValue}, {LabelParamDemake, DemakeValue},
      {LabelParamPalio, PalioValue},   {LabelParamSnake, SnakeValue}};
  for (const auto& [name, value] : floors) instance.Parameter(name).SetValue(value);
}

void EntityAudio::SetWallMaterialParams(engine::EventInstance& instance) const {
  instance.Parameter(LabelParamWood).SetValue(WallWoodValue);
  instance.Parameter(LabelParamStone).SetValue(WallStoneValue);
}

void EntityAudio::SetPanning(engine::EventInstance& instance) const {
  if (Owner) SetPanning(instance, Owner->Position());
}

void EntityAudio::SetPanning(engine::EventInstance& instance, const glm::vec3& position) {
  instance.Parameter(LabelPanning).SetValue(FMODAudioManager::GetPanningValueByPosition(position));
}

// ---- long sounds

void EntityAudio::PlayEvent(engine::EventInstance& instance, const std::string& eventKey,
                            bool checkSpriteRendererVisible) {
  // The test is whether an instance exists, not whether it is audible, so a clip that repeats its
  // call does not restart a loop unless reuseEventInstances is set.
  if (mute || (instance && !reuseEventInstances)) return;
  if (!checkSpriteRendererVisible || IsSeen()) PlayEventReuse(instance, eventKey);
}

void EntityAudio::PlayEventReuse(engine::EventInstance& instance, const std::string& eventKey) {
  if (!instance) instance = Create(eventKey);
  instance.start();
}

void EntityAudio::UpdateEvent(engine::EventInstance& instance) {
  // While the entity is unseen the last panning stays, also during the fade-out.
  if (!mute && instance && IsSeen()) SetPanning(instance);
}

void EntityAudio::StopEvent(engine::EventInstance& instance) {
  if (!mute) FMODAudioManager::StopEvent(instance);
}

void EntityAudio::CutEvent(engine::EventInstance& instance) {
  instance.stop(engine::STOP_MODE::IMMEDIATE);
  instance.release();
  instance.Clear();
}

void EntityAudio::ReleaseAudioEvents() {
  for (engine::EventInstance& instance : EventInstances) CutEvent(instance);
  EventInstances.clear();
}

// ---- rows of EntitySound

EntityAudio::HeldSound& EntityAudio::FindHeld(std::string_view key) {
  // Adds an entry for an unknown key. The returned reference holds only until the next new key, as
  // the vector may then move its entries. The entry stores a view, so the key's text must outlive
  // it.
  for (HeldSound& held : _held)
    if (held.key == key) return held;
  return _held.emplace_back(HeldSound{key, {}});
}

// One buffer serves all rows, so that a footstep allocates nothing.
static const std::string& KeyAsString(const char* key) {
  // Each call overwrites the same text, so the result must be used up before the next call and
  // never kept.
  static std::string text;
  return text = key;
}

void EntityAudio::Perform(std::string_view operation) {
  if (!engine::Call(*this, engine::OperationName(operation)))
    engine::Error(Class().name + " has no sound " + std::string(operation));
}

void EntityAudio::Play(const EntitySound& sound, float value) {
  // The stops come before the onlyIfSeen test, so that a row still ends its long sounds when the
  // entity is out of sight and the row itself plays nothing.
  if (sound.stops) StopHeld(sound.stops);
  if (sound.use == EntitySound::Stopped) return StopHeld(sound.key);
  if (sound.use == EntitySound::Moves) return void(Held(sound.key).SetParameter(sound.parameter, value));
  if (sound.use == EntitySound::Restarted) StopHeld(sound.key);
  if (sound.use == EntitySound::Death)
    for (HeldSound& held : _held) StopEvent(held.instance);
  if (sound.onlyIfSeen && !IsSeen()) return;

  // An authored path replaces the key as the event to play, but the key still names the held
  // entry, so a Stopped row finds the sound by it. An authored path left empty makes the row
  // silent.
  const std::string& event = sound.path ? this->*sound.path : KeyAsString(sound.key);
  if (event.empty()) return;
  switch (sound.use) {
    case EntitySound::Held:
    case EntitySound::Restarted:
      // Set before the start, so that FollowSprite treats the sound by this row's rule from the
      // first tick.
      FindHeld(sound.key).onlyWhileSeen = !sound.evenIfUnseen;
      return PlayEvent(Held(sound.key), event, !sound.evenIfUnseen);
    case EntitySound::Plain:
      return Core::Audio->PlaySfx(event);
    case EntitySound::Catalog:
      return Core::Audio->PlaySfxOnCatalog(sound.key);
    case EntitySound::Death:
      return PlayOneShotEvent(event, FxSoundCategory::Damage);
    default:
      // Motion, Attack, Damage and Climb have the values 0 to 3 in both enums, which makes the
      // cast valid. Reordering either enum, or putting a new use before them, would select the
      // wrong parameters.
      PlayOneShotEvent(event, FxSoundCategory(sound.use));
  }
}

#include "entities/audio/EntityAudio.h"

#include "audio/FMODAudioManager.h"
#include "entities/Entity.h"

DESCRIBE(EntityAudio, FIELDS(reuseEventInstances) CALLS(SetMute))

void EntityAudio::Wake() {
  Owner = Host().GetAbove<Entity>(engine::Search::All);
  OnWake();
}

void EntityAudio::Gone() {
  for (HeldSound& held : _held) FMODAudioManager::StopEvent(held.instance);
}

void EntityAudio::SetMute(bool on) {
  mute = on;
  if (Owner) Owner->Mute = on;
}

bool EntityAudio::IsSeen() const { return Owner && Owner->SpriteRenderer && Owner->SpriteRenderer->Visible(); }

// ---- short ones

void EntityAudio::PlayOneShotEvent(const std::string& eventKey, FxSoundCategory category) {
  if (mute) return;
  engine::EventInstance sound = Core::Audio->CreateCatalogEvent(eventKey);
  if (!sound) return engine::Error("ERROR: Couldn't find catalog sound event called <" + eventKey + ">");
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
  sound.release();
}

void EntityAudio::SetFloorMaterialParams(engine::EventInstance& instance) const {
  const std::pair<std::string_view, float> floors[] = {
      {LabelParamDirt, DirtValue},     {LabelParamWater, WaterValue}, {LabelParamSnow, SnowValue},
      {LabelParamStone, StoneValue},   {LabelParamWood, WoodValue},   {LabelParamMarble, MarbleValue},
      {LabelParamFlesh, FleshValue},   {LabelParamMetal, MetalValue}, {LabelParamMud, MudValue},
      {LabelParamSecret, SecretValue}, {LabelParamGrass, GrassValue}, {LabelParamDemake, DemakeValue},
      {LabelParamPalio, PalioValue},   {LabelParamSnake, SnakeValue}};
  for (const auto& [name, value] : floors) instance.SetParameter(name, value);
}

void EntityAudio::SetWallMaterialParams(engine::EventInstance& instance) const {
  instance.SetParameter(LabelParamWood, WallWoodValue);
  instance.SetParameter(LabelParamStone, WallStoneValue);
}

void EntityAudio::SetPanning(engine::EventInstance& instance) const {
  if (Owner) SetPanning(instance, Owner->Position());
}

void EntityAudio::SetPanning(engine::EventInstance& instance, const glm::vec3& position) {
  instance.SetParameter(LabelPanning, FMODAudioManager::GetPanningValueByPosition(position));
}

// ---- long ones

void EntityAudio::PlayEvent(engine::EventInstance& instance, const std::string& eventKey,
                            bool checkSpriteRendererVisible) {
  if (mute || (checkSpriteRendererVisible && !IsSeen())) return;
  if (!instance || reuseEventInstances) PlayEventReuse(instance, eventKey);
}

void EntityAudio::PlayEventReuse(engine::EventInstance& instance, const std::string& eventKey) {
  if (!instance) instance = Core::Audio->CreateCatalogEvent(eventKey);
  instance.start();
}

void EntityAudio::UpdateEvent(engine::EventInstance& instance) {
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

// ---- by the table

engine::EventInstance& EntityAudio::Held(std::string_view key) {
  for (HeldSound& held : _held)
    if (held.key == key) return held.instance;
  return _held.emplace_back(HeldSound{key, {}}).instance;
}

void EntityAudio::Play(const EntitySound& sound, float value) {
  if (sound.onlyIfSeen && !IsSeen()) return;
  switch (sound.use) {
    case EntitySound::Held:
      return PlayEvent(Held(sound.key), sound.key);
    case EntitySound::Stopped:
      return StopEvent(Held(sound.key));
    case EntitySound::Moves:
      Held(sound.key).SetParameter(MoveParameterKey, value);
      return;
    case EntitySound::Death:
      for (HeldSound& held : _held) StopEvent(held.instance);
      return PlayOneShotEvent(sound.key, FxSoundCategory::Damage);
    default:
      PlayOneShotEvent(sound.key, FxSoundCategory(sound.use));
  }
}

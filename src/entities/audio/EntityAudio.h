#pragma once
#include <array>
#include <cstdint>

#include "core/Core.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

struct EntitySound;

// Plays an entity's sounds, panned by its position on the screen, with parameters for the floor and wall materials.
class EntityAudio : public engine::Component {
  COMPONENT(EntityAudio, engine::Component)
  enum class FxSoundCategory { Motion, Attack, Damage, Climb };

  // The parameters that an event may have.
  static constexpr std::string_view LabelParamDirt = "Dirt", LabelParamSnow = "Snow", LabelParamStone = "Stone",
                                    LabelParamWood = "Wood", LabelParamMarble = "Marble", LabelParamMetal = "Metal",
                                    LabelParamMud = "Mud", LabelParamWater = "Water", LabelParamSecret = "SecretFloor",
                                    LabelParamGrass = "Grass", LabelParamDemake = "Demake", LabelParamPalio = "Palio",
                                    LabelParamSnake = "Snake", LabelParamFlesh = "Flesh";
  static constexpr std::string_view LabelDeath = "Death", LabelPanning = "Panning", MoveParameterKey = "Moves";

  bool reuseEventInstances = false;  // authored: playing a running instance restarts it

  engine::Ref<Entity> Owner;

  // Values of the material parameters, 0 or 1. Subclasses set them from the surface that the entity touches.
  float DirtValue = 0, SnowValue = 0, WaterValue = 0, StoneValue = 0, FleshValue = 0, WoodValue = 0, MarbleValue = 0;
  float MetalValue = 0, MudValue = 0, SecretValue = 0, GrassValue = 0, DemakeValue = 0, PalioValue = 0, SnakeValue = 0;
  float WallWoodValue = 0, WallStoneValue = 0;
  float DeathValue = 0;  // of the last blow

  bool Mute() const { return mute; }
  void SetMute(bool on);  // also mutes the hits that the entity takes

  // An eventKey is a key of the catalogues or, if it begins with "event:", a path.
  void PlayOneShotEvent(std::string_view eventKey, FxSoundCategory category);
  // Looping or long events, whose instance the caller keeps.
  void PlayEvent(engine::EventInstance& instance, const std::string& eventKey, bool checkSpriteRendererVisible = true);
  void PlayEventReuse(engine::EventInstance& instance, const std::string& eventKey);  // from its beginning
  void UpdateEvent(engine::EventInstance& instance);                                  // updates its panning
  void StopEvent(engine::EventInstance& instance);                                    // and lets it fade out
  void StopHeld(std::string_view key) { StopEvent(Held(key)); }
  void SetPanning(engine::EventInstance& instance) const;
  static void SetPanning(engine::EventInstance& instance, const glm::vec3& position);
  void ReleaseAudioEvents();  // releases EventInstances

  // For clips that need no table: plays a catalogue key or an event path once, panned. ["PlaySound", "event:/SFX/..."]
  void PlaySound(const std::string& eventKey) { PlayOneShotEvent(eventKey, FxSoundCategory::Motion); }
  void Perform(std::string_view operation);  // calls a row of the table, or any other operation, by its name
  void Play(const EntitySound& sound, float value = 0);
  template <auto& rows, size_t row>
  void PlayRow() {
    Play(rows[row]);
  }
  template <auto& rows, size_t row>
  void SetRow(float value) {
    Play(rows[row], value);
  }

 protected:
  virtual void OnWake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() override;
  void Begin() final { OnStart(); }
  void Tick() final;
  void Gone() override;  // stops the held instances

  bool IsSeen() const;
  void SetFloorMaterialParams(engine::EventInstance& instance) const;
  void SetWallMaterialParams(engine::EventInstance& instance) const;
  void SetWeaponHitMaterial(engine::EventInstance& instance) const {
    instance.Parameter(LabelParamDirt).SetValue(DirtValue);
  }
  void SetDeathHitParam(engine::EventInstance& instance) const { instance.Parameter(LabelDeath).SetValue(DeathValue); }
  static void CutEvent(engine::EventInstance& instance);  // ends it without a fade

  std::vector<engine::EventInstance> EventInstances;
  // The instance kept for that key, playing or not.
  engine::EventInstance& Held(std::string_view key) { return FindHeld(key).instance; }

 private:
  engine::EventInstance Create(std::string_view eventKey) const;

  struct HeldSound {
    std::string_view key;
    engine::EventInstance instance;
    bool onlyWhileSeen = false;
  };
  HeldSound& FindHeld(std::string_view key);
  void FollowSprite();  // pans the held sounds, and fades those out whose entity left the screen

  std::vector<HeldSound> _held;
  bool mute = false;
};

// A line of the table that says all about a kind's sounds: which call of a clip plays which name, and how.
//
//   static constexpr EntitySound kSounds[] = {
//       {"PlayWalk", "NunWalk", EntitySound::Motion},    // once, as the floor sounds
//       {"PlayAttack", "NunAttack", EntitySound::Held},  // a long one, if the entity is seen
//       {"StopAttack", "NunAttack", EntitySound::Stopped}};
//   DESCRIBE(NunAudio, DescribeSounds<kSounds>(info);)
struct EntitySound {
  enum Use {
    Motion,  // these four play once, with the parameters of their FxSoundCategory
    Attack,
    Damage,
    Climb,
    Held,       // starts a long sound, unless it is held already
    Stopped,    // fades a long sound out
    Moves,      // sets `parameter` of a long sound to the operation's argument
    Death,      // stops all long sounds, and plays once
    Restarted,  // stops a long sound, and starts it anew
    Plain,      // plays an event path once, without panning
    Catalog     // the same for a catalogue key
  };
  const char* operation;
  const char* key;  // a catalogue key or an event path; it also names the long sound
  Use use;
  bool onlyIfSeen = false;      // for short sounds, which otherwise always play
  bool evenIfUnseen = false;    // for long sounds, which otherwise are heard only while the sprite is visible
  const char* stops = nullptr;  // the key of a long sound that is stopped first
  std::string EntityAudio::*path = nullptr;  // an authored field that holds the path to play: PathIn(&Class::field)
  std::string_view parameter = EntityAudio::MoveParameterKey;
};

template <class Audio>
constexpr std::string EntityAudio::*PathIn(std::string Audio::*field) {
  return static_cast<std::string EntityAudio::*>(field);
}

template <auto& rows>
void DescribeSounds(engine::ClassInfo& info) {
  const auto describe = [&]<size_t row>() {
    if constexpr (rows[row].use == EntitySound::Moves)
      info.AddCall(rows[row].operation, &EntityAudio::SetRow<rows, row>);
    else
      info.AddCall(rows[row].operation, &EntityAudio::PlayRow<rows, row>);
  };
  [&]<size_t... row>(std::index_sequence<row...>) { (describe.template operator()<row>(), ...); }
  (std::make_index_sequence<std::size(rows)>());
}

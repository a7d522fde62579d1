#pragma once
#include "engine/base/NameId.h"
#include "engine/scene/Layers.h"
#include "entities/audio/EntityAudio.h"
#include "entities/senses/CollisionEmitter.h"

// The player's sounds. Each is a row of the table in the source file and is played by its name:
// Play("PlayLandingSound"). The tags of the floor, wall and enemy that he touches set the sounds' material parameters.
class ZerizazuAudio : public EntityAudio {
  COMPONENT(ZerizazuAudio, EntityAudio)
  // Authored.
  engine::Ref<engine::Object> FloorCollider, WeaponCollider;  // objects with an ICollisionEmitter
  engine::LayerMask FloorLayerMask, WeaponLayerMask;          // the layers that count for each

  bool InitilizationError =
      false;  // a sensor is missing, so sounds don't change with what it would touch; unused so far

  void Play(engine::NameId operation);
  static void PlayFromClip(engine::NameId operation);  // plays it on the current player
  void SetParameterValuesByFloor(const engine::Collider& floor);
  void SetParametersValuesByEnemy(const engine::Collider& enemy);
  void SetParametersValuesByWall(const engine::Collider& wall);

 protected:
  void OnStart() override;
  void Gone() override;

 private:
  void PlayPanned(const std::string& event) const;
  ICollisionEmitter* FindEmitter(const engine::Object* sensor, const char* field);
  void FloorSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& floor);
  void WeaponSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& enemy);
};

// An animation event that only plays a sound: the event's name, and the name of the sound.
//   static constexpr ClipSound kSounds[] = {{"PlayJump", "PlayJumpSound"}};
//   DESCRIBE(ZerizazuMoveAnimations, DescribeClipSounds<kSounds>(info);)
struct ClipSound {
  const char* call;
  engine::NameId sound;
};

template <auto& rows>
void DescribeClipSounds(engine::ClassInfo& info) {
  const auto describe = [&]<size_t row>() {
    info.AddCall(
        rows[row].call, +[] { ZerizazuAudio::PlayFromClip(rows[row].sound); });
  };
  [&]<size_t... row>(std::index_sequence<row...>) { (describe.template operator()<row>(), ...); }
  (std::make_index_sequence<std::size(rows)>());
}

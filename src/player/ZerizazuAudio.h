#pragma once
#include "engine/base/NameId.h"
#include "engine/scene/Layers.h"
#include "entities/audio/EntityAudio.h"
#include "entities/senses/CollisionEmitter.h"

// The player's sounds. Each is a row of one table, and played by its name: Play("PlayLandingSound"). It feels the floor
// below the feet and the wall that the sword sticks in, since those sound along.
class ZerizazuAudio : public EntityAudio {
  COMPONENT(ZerizazuAudio, EntityAudio)
  // Authored.
  engine::Ref<engine::Object> FloorCollider, WeaponCollider;  // what tells whom it touches
  engine::LayerMask FloorLayerMask, WeaponLayerMask;          // and who counts

  void Play(engine::NameId operation);
  static void PlayFromClip(engine::NameId operation);  // of the player that there is
  void SetParameterValuesByFloor(const engine::Collider& floor);
  void SetParametersValuesByEnemy(const engine::Collider& enemy);
  void SetParametersValuesByWall(const engine::Collider& wall);

 protected:
  void OnStart() override;
  void Gone() override;

 private:
  void FloorSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& floor);
  void WeaponSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& enemy);
};

// A call of the player's clips that makes a sound and nothing else: what the clip calls, and which sound it is.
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

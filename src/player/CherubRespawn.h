#pragma once
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sound.h"

class BlobShadow;
class Zerizazu;

// The cherub that carries the player back after a death. The player is hidden and his input blocked until Dispose.
class CherubRespawn : public PoolObject {
  COMPONENT(CherubRespawn, PoolObject)
  std::string CherubRespawnFx;                        // authored: its sound
  std::string TutorialFirstDead, TutorialSecondDead;  // authored: ids of the tutorials shown afterwards

  bool ZerizazuShadowVisible = false;

  void OnObjectReuse() override;
  void SetShadowVisible();  // called by its clip
  void Dispose();           // called when its state ends

 protected:
  void Wake() override;
  void Tick() override;
  void OnDisable() override;
  void Gone() override { StopRespawnSound(); }

 private:
  void Come();
  void GoToMainMenu();
  void SetPlayerVisible(bool visible);
  void StopRespawnSound();
  void StopListening();
  void ShowTutorial() const;

  engine::Ref<engine::Animator> _animator;
  engine::Ref<engine::SpriteRenderer> _rootRenderer, _cherubsRenderer;  // the cherub, and the carried player
  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<BlobShadow> _zerizazuShadow;
  engine::EventInstance _soundInstance;
  bool _comes = false;  // once the level can be seen
};

// Keeps the input blocked during the cherub's state, and calls Dispose when that ends.
class CherubRespawnAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(CherubRespawnAnimationBehaviour, engine::StateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

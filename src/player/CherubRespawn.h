#pragma once
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sound.h"

class Zerizazu;

// The cherubs that carry the player back after a death. Until they have gone the player is hidden and keeps still.
class CherubRespawn : public PoolObject {
  COMPONENT(CherubRespawn, PoolObject)
  // Authored.
  std::string TutorialFirstDead, TutorialSecondDead;
  std::string CherubRespawnFx;  // their sound

  bool ZerizazuShadowVisible = false;

  void OnObjectReuse() override;
  void SetShadowVisible();  // called by their clip
  void Dispose();           // called when their state ends

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override;

 private:
  void OnFadeIn();
  void GoToMainMenu();
  void SetPlayerVisible(bool visible);
  void StopRespawnSound();

  engine::Ref<engine::Animator> _animator;
  engine::Ref<engine::SpriteRenderer> _rootRenderer, _cherubsRenderer;
  engine::Ref<Zerizazu> _zerizazu;
  engine::EventInstance _soundInstance;
};

#pragma once
#include "engine/picture/Camera.h"
#include "levels/LevelInitializer.h"

// The camera's full-screen materials: the shockwave, and at most one other effect, set for some seconds or by the
// level.
class ScreenMaterialEffectsManager : public engine::Component {
  COMPONENT(ScreenMaterialEffectsManager, engine::Component)
  using SCREEN_EFFECTS = ::SCREEN_EFFECTS;

  // Authored.
  engine::Ref<engine::Material> bwMat, backlitMat, thunderMat, shockwaveMat;

  void ScreenModeBW(float duration);  // black and white
  void ScreenModeThunder(float duration);
  void SetEffect(SCREEN_EFFECTS e);
  void SetEffect(engine::Material* material);
  void SetDefault();
  void LeaveOut(bool on);  // not drawn meanwhile: a cutscene has its own colours, whatever those of the level
  void ResetIfNeeded();

 protected:
  void Wake() override;

 private:
  void Swap(engine::Material* material, float duration);
  engine::Sequence Show(engine::Ref<engine::Material> material, float duration);

  engine::Ref<engine::Camera> _camera;
  engine::Ref<engine::Material> screenEffect;  // the one besides the shockwaves
  bool _leftOut = false;
  engine::SequenceHandle swapSequence;
  bool _swapped = false;  // since the last reset
};

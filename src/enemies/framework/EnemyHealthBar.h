#pragma once
#include "core/EntityStatus.h"
#include "core/PoolObject.h"
#include "engine/math/Curve.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

class Enemy;

// Floats above an enemy from its first wound to its death, while the flag SHOW_ENEMY_BAR is set. A pale bar behind the
// red one shows what the last blows took.
class EnemyHealthBar : public PoolObject {
  COMPONENT(EnemyHealthBar, PoolObject)
  // Authored.
  engine::Curve HealthLossAnimationCurve = engine::Curve::Linear();  // how the pale bar follows, by seconds
  int MaxSizeBar = 16;
  float PositionStep = -0.03125f;  // a missing unit moves a bar by so much, which keeps its left end in place
  float FadeInTime = 0.2f, FadeOutTime = 0.5f;
  engine::Ref<engine::Object> barRoot;  // its frame; the bars are below it
  engine::Ref<engine::Object> instantBar, animatedBar;

  bool IsEnabled = false;
  void UpdateParent(Enemy& parent);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr std::string_view FLAG_ID = "SHOW_ENEMY_BAR";

  void OnDamaged();
  void OnDead();
  void UpdateOffset();
  void SetBarSizeAndPos(engine::Object& bar, int size) const;
  void SetSpritesAlpha(float alpha);
  engine::Tween Fade(float alpha, float seconds);
  void ShowLife();

  engine::Ref<Enemy> Owner;
  EntityOrientation currentOrientation = EntityOrientation::Right;
  engine::Ref<engine::SpriteRenderer> _sprites[3];
  float _spritesAlpha = 0;
  engine::Tween tweenIn, tweenOut;
  int currentAnimated = 0;  // the pale bar's length
  float _damageTimeElapsed = 0;
};

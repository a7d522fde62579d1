/*
 * Shows an enemy's life as two bars that shrink at different speeds. UpdateParent has to bind the
 * owner first; the owner's damage event then fades the bars in and its death event fades them out.
 * In between, Tick follows the owner's alpha and facing, and ShowLife sizes both bars from the
 * current life.
 */
#include "enemies/framework/EnemyHealthBar.h"

#include "core/Core.h"
#include "core/EventManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Time.h"

DESCRIBE(EnemyHealthBar, FIELDS(HealthLossAnimationCurve, MaxSizeBar, PositionStep, FadeInTime, FadeOutTime, barRoot,
                                instantBar, animatedBar))

void EnemyHealthBar::Wake() {
  currentAnimated = MaxSizeBar;
  int count = 0;
  for (const engine::Ref<engine::Object>& one : {barRoot, instantBar, animatedBar})
    _sprites[count++] = one->Get<engine::SpriteRenderer>();
  SetBarSizeAndPos(*instantBar, MaxSizeBar);
  SetBarSizeAndPos(*animatedBar, MaxSizeBar);
  SetSpritesAlpha(0);
}

void EnemyHealthBar::UpdateParent(Enemy& parent) {
  Owner = &parent;
  barRoot->SetActive(false);
  parent.OnDamaged.Add(this, &EnemyHealthBar::OnDamaged);
  parent.OnDeath.Add(this, &EnemyHealthBar::OnDead);
  UpdateOffset();
}

void EnemyHealthBar::UpdateOffset() {
  currentOrientation = Owner->Status.Orientation;
  const float side = currentOrientation == EntityOrientation::Left ? -1 : 1;
  Host().SetLocalPosition({Owner->healthOffset * glm::vec2(side, 1), 0});
}

void EnemyHealthBar::SetBarSizeAndPos(engine::Object& bar, int size) const {
  bar.SetLocalScale({size, 1, 1});
  // At 12 of 16 with a step of -0.03125, the bar moves by -0.125.
  bar.SetLocalPosition({PositionStep * float(MaxSizeBar - size), 0, 0});
}

void EnemyHealthBar::SetSpritesAlpha(float alpha) {
  _spritesAlpha = alpha;
  for (const auto& sprite : _sprites) sprite->colour = engine::Colour(1, 1, 1, alpha);
}

engine::Tween EnemyHealthBar::Fade(float alpha, float seconds) {
  return engine::Tween::Value(
      this, [this] { return _spritesAlpha; }, [this](float to) { SetSpritesAlpha(to); }, alpha, seconds);
}

void EnemyHealthBar::OnDamaged() {
  if (Owner->Status.Dead || !Core::Events->GetFlag(FLAG_ID)) return;
  barRoot->SetActive(Owner->UseHealthBar);
  if (!Owner->UseHealthBar) return;
  _damageTimeElapsed = 0;
  // Later wounds end here: they have restarted the curve's clock above, but must not restart the
  // fade.
  if (std::exchange(IsEnabled, true)) return;
  UpdateOffset();
  tweenIn = Fade(1, FadeInTime);
}

void EnemyHealthBar::OnDead() {
  IsEnabled = false;
  // Both fades write the same alpha, so the first has to end before the second begins.
  tweenIn.Kill();
  tweenOut = Fade(0, FadeOutTime);
}

void EnemyHealthBar::Tick() {
  // After the death IsEnabled is false, but the bar keeps updating while the fade-out runs.
  if (!Owner || (!IsEnabled && !tweenOut)) return;
  // The bar takes the alpha of its owner's sprite.
  if (!tweenOut && !tweenIn && Owner->SpriteRenderer) SetSpritesAlpha(Owner->SpriteRenderer->colour.a);
  if (Owner->Status.Orientation != currentOrientation) UpdateOffset();
  ShowLife();
}

// std::nearbyint rounds a half to the even number.
void EnemyHealthBar::ShowLife() {
  const float left = Owner->CurrentLife() / Owner->Stats.Life.Final();
  // Can reach 0 while the enemy lives: 3% of 16 is 0.48.
  const int size = int(std::nearbyint(left * float(MaxSizeBar)));
  SetBarSizeAndPos(*instantBar, size);
  if (size == currentAnimated) return;
  _damageTimeElapsed += engine::Time::delta;
  const float share = std::clamp(HealthLossAnimationCurve.At(_damageTimeElapsed), 0.f, 1.f);
  // The share applies to the gap that is left now, so it compounds: from 16 towards 8, a share of
  // 0.25 gives 14, and 0.25 again gives 12.5, rounded to 12.
  currentAnimated = int(std::nearbyint(float(currentAnimated) + float(size - currentAnimated) * share));
  SetBarSizeAndPos(*animatedBar, currentAnimated);
}

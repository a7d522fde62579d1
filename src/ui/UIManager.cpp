/*
 * Finds the permanent widgets whenever the generic elements have loaded and hangs a health bar on
 * an enemy, both prepared by Initialize.
 */
#include "ui/UIManager.h"

#include "console/NavigationWidget.h"
#include "core/Log.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyHealthBar.h"
#include "engine/content/Copy.h"
#include "levels/LevelManager.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/overlays/CinematicBars.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/GlowWidget.h"

void UIManager::Initialize() {
  LevelManager::OnGenericsElementsLoaded.Add(this, &UIManager::RefreshReferences);
  _healthBar = engine::Assets::Template("Core/EnemyHealthBar");
}

void UIManager::AttachHealthBarToEnemy(Enemy& enemy) {
  // The bar is a copy placed under the enemy's own object. Without a template the enemy gets none.
  if (_healthBar) engine::Copy(*_healthBar, &enemy.Host()).Need<EnemyHealthBar>().UpdateParent(enemy);
}

void UIManager::RefreshReferences() {
  Log::Trace("UI", "Refreshing UI widget references.");
  // A reference that still holds is kept, so the event can come repeatedly.
  if (!Glow) Glow = engine::Scene::FindAny<GlowWidget>();
  if (!Fade) Fade = engine::Scene::FindAny<FadeWidget>();
  if (!GameplayUI) GameplayUI = engine::Scene::FindAny<GameplayWidget>();
  if (!Cinematic) Cinematic = engine::Scene::FindAny<CinematicBars>();
  if (!NavigationUI) NavigationUI = engine::Scene::FindAny<NavigationWidget>();
}

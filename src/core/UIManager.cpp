/*
 * Looks up the scene's fade widget whenever OnGenericsElementsLoaded fires, and keeps the one it
 * already holds.
 */
#include "core/UIManager.h"

#include "core/LevelManager.h"
#include "core/Log.h"
#include "ui/FadeWidget.h"

void UIManager::Initialize() { LevelManager::OnGenericsElementsLoaded.Add(this, &UIManager::RefreshReferences); }

void UIManager::RefreshReferences() {
  Log::Trace("UI", "Refreshing UI widget references.");
  if (!Fade) Fade = engine::Scene::FindAny<FadeWidget>();
}

#pragma once
#include "core/GameSystem.h"
#include "engine/base/Ref.h"

class CinematicBars;
class Enemy;
class FadeWidget;
class GameplayWidget;
class GlowWidget;
class NavigationWidget;
namespace engine {
class Object;
}

// Reaches the widgets that are always there. They live in the scene that all levels share, and are found anew each time
// it has loaded.
class UIManager : public GameSystem {
 public:
  bool ShowGamePlayUI = true;          // the game wants its in-game display
  bool ShowGamePlayUIForDebug = true;  // and no developer hides it
  bool ConsoleShowDebugUI = true;
  bool ShowTouchGamePlayUI = true;

  engine::Ref<FadeWidget> Fade;
  engine::Ref<GlowWidget> Glow;
  engine::Ref<CinematicBars> Cinematic;
  engine::Ref<GameplayWidget> GameplayUI;
  engine::Ref<NavigationWidget> NavigationUI;

  bool MustShowGamePlayUI() const { return ShowGamePlayUI && ShowGamePlayUIForDebug; }
  void AttachHealthBarToEnemy(Enemy& enemy);  // every enemy has one of its own
  void RefreshReferences();
  void Initialize() override;

 private:
  engine::Ref<engine::Object> _healthBar;  // its template
};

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

// Holds the widgets that always exist, and whether the in-game display is shown. It looks them up when the scene
// GenericElements has loaded.
class UIManager : public GameSystem {
 public:
  bool ShowGamePlayUI = true;          // cleared by the game to hide the in-game display
  bool ShowGamePlayUIForDebug = true;  // cleared by the console to hide it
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

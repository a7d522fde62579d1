#pragma once
#include <memory>

#include "core/Core.h"

namespace engine {
class Camera;
class RenderTexture;
}  // namespace engine

// The game is drawn on a virtual screen of 640 by 360. The game's camera and the interface's draw into two textures,
// and a third camera shows these on the window, as large as they fit.
class ScreenManager : public GameSystem {
 public:
  static constexpr int HORIZONTAL_RESOLUTION = 640, VERTICAL_RESOLUTION = 360;
  static constexpr float PPU = 32;  // virtual pixels in a world unit

  enum class ScalingMode { Letterbox, Scale };  // by whole numbers, with borders; or exactly
  enum class Dimensions { Vertical, Horizontal };
  using ScreenEvent = engine::Event<>;
  static ScreenEvent OnLoad;             // the virtual screen has been created
  static ScreenEvent OnSettingsChanged;  // it was fitted to the window

  ScreenManager();
  ~ScreenManager() override;

  ScalingMode mode = ScalingMode::Letterbox;
  Dimensions fitDimension = Dimensions::Horizontal;  // the side of the window that limits the scale; unused so far
  int CurrentWidth() const { return currentWidth; }
  int CurrentHeight() const { return currentHeight; }
  engine::Camera* GameCamera() const { return gameCamera; }
  engine::Camera* VirtualCamera() const { return virtualCamera; }
  engine::Camera* UICamera() const { return uiCamera; }

  void FitScreenCamera();
  static bool ResolutionRequireStrategyScale(int width,
                                             int height);  // the two modes give different sizes for this window

  void Initialize() override;
  void Update() override;

 private:
  void OnGenericsLoaded() { InitializeManager(); }
  void InitializeManager();

  int currentWidth = 0, currentHeight = 0;
  engine::Ref<engine::Camera> gameCamera, virtualCamera, uiCamera;
  std::unique_ptr<engine::RenderTexture> gameRenderTexture, uiRenderTexture;
};

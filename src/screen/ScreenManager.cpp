/*
 * Builds the virtual screen once the generic elements are loaded: it finds the three cameras by
 * tag, gives two of them textures to draw into, and shows those on the camera manager's quads.
 * After that, Update compares the window's size with the last one fitted and calls FitScreenCamera
 * when it differs.
 */
#include "screen/ScreenManager.h"

#include "camera/CameraManager.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Window.h"
#include "levels/LevelManager.h"
#include "screen/PictureSettings.h"
#include "ui/UIController.h"

ScreenManager::ScreenEvent ScreenManager::OnLoad;
ScreenManager::ScreenEvent ScreenManager::OnSettingsChanged;

ScreenManager::ScreenManager() = default;
ScreenManager::~ScreenManager() = default;

void ScreenManager::Initialize() {
  LevelManager::OnGenericsElementsLoaded.Add(this, &ScreenManager::OnGenericsLoaded);
  Log::Trace("VScreen", "Virtual Screen has been initialized.");
}

static engine::Camera* CameraTagged(std::string_view tag) {
  const engine::Object* object = engine::Scene::FindTagged(tag);
  return object ? object->Get<engine::Camera>() : nullptr;
}

void ScreenManager::InitializeManager() {
  virtualCamera = CameraTagged("VirtualCamera");
  gameCamera = CameraTagged("MainCamera");
  uiCamera = CameraTagged("UICamera");
  CameraManager* manager = CameraManager::Instance;
  if (!virtualCamera || !gameCamera || !uiCamera || !manager)
    return Log::Error("VScreen", "Missing components on ScreenManager.");

  constexpr glm::vec2 kSize{HORIZONTAL_RESOLUTION, VERTICAL_RESOLUTION};
  gameRenderTexture = std::make_unique<engine::RenderTexture>(kSize);
  uiRenderTexture = std::make_unique<engine::RenderTexture>(kSize);
  gameRenderTexture->path = "Game Texture";
  uiRenderTexture->path = "UI Texture";
  manager->gameQuadRenderer->texture = gameRenderTexture.get();
  manager->uiQuadRenderer->texture = uiRenderTexture.get();
  gameCamera->target = gameRenderTexture.get();
  uiCamera->target = uiRenderTexture.get();
  // The stored filtering has to be in place before the fit, which refreshes the picture by it.
  PictureSettings::Restore();
  FitScreenCamera();
  OnLoad();
  Log::Trace("VScreen", "Virtual camera initialized.");
}

static float FitScale(glm::vec2 screen) {
  // The smaller ratio wins so that the whole picture fits: 1920 by 1200 gives 3 and 3.33, hence 3.
  return std::min(screen.x / ScreenManager::HORIZONTAL_RESOLUTION, screen.y / ScreenManager::VERTICAL_RESOLUTION);
}

bool ScreenManager::ResolutionRequireStrategyScale(int width, int height) {
  const float scale = FitScale({width, height});
  return scale != std::floor(scale);
}

void ScreenManager::FitScreenCamera() {
  const glm::ivec2 screen = engine::Window::Size();
  // Cross-multiplying compares the proportions in whole numbers: for 1280 by 800, 460800 is less
  // than 512000, so the width limits the scale.
  const bool narrow = screen.x * VERTICAL_RESOLUTION < screen.y * HORIZONTAL_RESOLUTION;
  fitDimension = narrow ? Dimensions::Horizontal : Dimensions::Vertical;

  const float fitScale = FitScale(screen), realFitScale = std::floor(fitScale);
  if (const UIController* ui = UIController::instance; ui && fitScale != realFitScale)
    mode = ui->GetScalingStrategy() == OptionsWidget::SCALING_STRATEGY::PIXEL_PERFECT ? ScalingMode::Letterbox
                                                                                      : ScalingMode::Scale;
  // A window smaller than the virtual screen has no whole scale.
  const float scale = mode == ScalingMode::Scale || realFitScale < 1 ? fitScale : realFitScale;
  // A window without area gives a scale of 0, which must not become a divisor. The old size is
  // then kept, so Update tries again.
  if (virtualCamera && uiCamera && scale > 0) {
    // Half the window's height in virtual pixels: 1080 at scale 3 gives 180, exactly half of 360.
    // At 1200 it gives 200, which leaves 20 as a border above and below.
    virtualCamera->size = uiCamera->size = float(screen.y) * 0.5f / scale;
    engine::Canvas::pixelsPerPoint = scale;
    currentWidth = screen.x;
    currentHeight = screen.y;
  }
  // The filtering depends on pixelsPerPoint, so this follows the new scale.
  PictureSettings::RefreshPicture();
  OnSettingsChanged();
}

void ScreenManager::Update() {
  if (engine::Window::Size() != glm::ivec2(currentWidth, currentHeight)) FitScreenCamera();
}

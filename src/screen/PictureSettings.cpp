/*
 * Keeps one set of picture options in memory and passes it to the window, the preferences and the
 * quads that show the game. Restore fills it at the start, Apply replaces it, and both end in
 * RefreshPicture, which reads the shared copy.
 */
#include "screen/PictureSettings.h"

#include <algorithm>
#include <cmath>

#include "camera/CameraManager.h"
#include "engine/content/Assets.h"
#include "engine/files/Preferences.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/QuadRenderer.h"
#include "engine/picture/Window.h"

using engine::Preferences;

static PictureSettings pictureInUse;

PictureSettings PictureSettings::Current() {
  if (engine::Window::Handle()) {
    pictureInUse.vsync = engine::Window::VerticalSync();
    pictureInUse.fullScreen = engine::Window::Fullscreen();  // a key switches it too
  }
  return pictureInUse;
}

void PictureSettings::Apply() const {
  // This comes first because RefreshPicture reads the shared copy, not this object.
  pictureInUse = *this;
  engine::Window::SetFullscreen(fullScreen);
  engine::Window::SetVerticalSync(vsync);
  RefreshPicture();
  Preferences::Set("vsync", double(vsync));
  Preferences::Set("brightness", double(brightness));
  Preferences::Set("filtering", double(int(filtering)));
}

void PictureSettings::Restore() {
  const auto stored = [](const char* key, int otherwise, int highest) {
    // A stored value out of range is pulled in before the cast: a brightness of 500 becomes 100.
    return int(std::clamp<double>(Preferences::Number(key, otherwise), 0, highest));
  };
  pictureInUse = {stored("vsync", 1, 1) != 0, engine::Window::Fullscreen(), stored("brightness", kPlainBrightness, 100),
                  Filtering(stored("filtering", int(Filtering::Enable), int(Filtering::ForceEnable)))};
  if (!pictureInUse.vsync) engine::Window::SetVerticalSync(false);
  RefreshPicture();
}

void PictureSettings::RefreshPicture() {
  const CameraManager* cameras = CameraManager::Instance;
  if (!cameras) return;
  const float scale = engine::Canvas::pixelsPerPoint;
  // With Enable, a scale of 1.5 is smoothed and a scale of 2 stays sharp.
  const bool smooth = pictureInUse.filtering == Filtering::ForceEnable ||
                      (pictureInUse.filtering == Filtering::Enable && scale != std::floor(scale));
  for (const auto& quad : {cameras->gameQuadRenderer, cameras->uiQuadRenderer})
    if (quad->texture) quad->texture->smooth = smooth;

  constexpr float kStepsThatHalveGamma = 70;
  const int above = pictureInUse.brightness - kPlainBrightness;
  engine::Material* brightness = above ? engine::Assets::Get<engine::Material>("effects/brightness") : nullptr;
  // Brightness 100 is 40 above plain and gives a gamma of about 0.67; 0 gives about 1.81. Plain
  // brightness needs no material at all.
  if (brightness) brightness->Set("_Gamma", std::exp2(-float(above) / kStepsThatHalveGamma));
  cameras->gameQuadRenderer->SetMaterial(brightness);
}

// Draws a level as a PNG file; tools/draw-room builds and calls it.
#include <cstdio>
#include <cstdlib>

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/content/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

// A level may be split into several scenes named after it with an underscore. Those are loaded
// together, without logic and audio. If there are none, the name is taken as that of a single
// scene.
static void Load(const std::string& level) {
  bool isLevel = false;
  for (const std::string& scene : Scenes::Build())
    if (scene.starts_with(level + '_') && !scene.ends_with("_LOGIC") && !scene.ends_with("_AUDIO")) {
      Scenes::Load(scene, Scenes::Mode::Add);
      isLevel = true;
    }
  if (!isLevel) Scenes::Load(level, Scenes::Mode::Add);
  Frame::Run();
}

// The first bounds replace the empty rectangle instead of joining it, or the origin would be
// included in every picture.
static Rect Everything() {
  Rect all;
  for (Renderer* renderer : Scene::FindAll<Renderer>())
    if (renderer->sortingLayer.Name() == "Ground")
      all = all.Size().x ? all.Joined(renderer->Bounds()) : renderer->Bounds();
  return all;
}

int main(int count, char** arguments) {
  if (count < 3) return std::puts("Says which level, and which file."), 1;
  const bool near = count > 4;
  FMODAudioManager audio;  // some scenery can be heard
  audio.Initialize();
  Core::Audio = &audio;
  Load(arguments[1]);
  const Rect all = Everything();
  // A close view shows 11.25 units in 720 pixels, which is 64 to a unit. A whole level gets 16.
  Window::OpenOffscreen(near ? glm::ivec2(1280, 720) : glm::ivec2(all.Size() * 16.f));

  Camera* camera = Camera::Main();
  if (!camera) camera = Object::Create("camera").Add<Camera>();
  camera->size = near ? 5.625f : all.Size().y / 2;
  bool saved = true;
  // Arguments come in threes of file, x and y, so one run can save several views. A file without a
  // place shows the centre.
  for (int view = 2; view < count; view += 3) {
    const glm::vec2 place =
        view + 2 < count ? glm::vec2(std::atof(arguments[view + 1]), std::atof(arguments[view + 2])) : all.Centre();
    camera->Host().SetPosition({place, 0});
    for (int left = 60; left > 0; --left) {
      Window::SetDrawing(left <= 2);  // water mirrors the frame before
      Frame::Run();
    }
    saved &= Window::SavePicture(arguments[view]);
  }
  Window::Close();
  return saved ? 0 : 1;
}

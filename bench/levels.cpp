// Draws a level as a PNG file, to look at while it is written:
//
//   build/check/bench-levels D01Z01S01 level.png                all of it, four pixels to a unit of stone and more
//   build/check/bench-levels D01Z01S01 level.png 12 3           as the player sees it from there
#include <cstdio>
#include <cstdlib>

#include "engine/content/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

static void Load(const std::string& level) {
  for (const std::string& scene : Scenes::Build())
    if (scene.starts_with(level + '_') && !scene.ends_with("_LOGIC")) Scenes::Load(scene, Scenes::Mode::Add);
  Frame::Run();
}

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
  Load(arguments[1]);
  const Rect all = Everything();
  Window::OpenOffscreen(near ? glm::ivec2(1280, 720) : glm::ivec2(all.Size() * 12.f));

  Camera* camera = Camera::Main();
  if (!camera) camera = Object::Create("camera").Add<Camera>();
  camera->size = near ? 5.625f : all.Size().y / 2;
  camera->Host().SetPosition({near ? glm::vec2(std::atof(arguments[3]), std::atof(arguments[4])) : all.Centre(), 0});
  for (int frame = 0; frame < 60; ++frame) Frame::Run();
  const bool saved = Window::SavePicture(arguments[2]);
  Window::Close();
  return saved ? 0 : 1;
}

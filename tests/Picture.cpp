/*
 * Lets tests save what they play as PNG files. OpenForPictures makes the hidden window and leaves
 * drawing off; Picture turns it on just for the frames it needs. Without the folder from the
 * environment both return at once.
 */
#include "Picture.h"

#include <cstdlib>

#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/texts/Texts.h"

static const char* Folder() {
  static const char* const folder = std::getenv("PICTURES");
  return folder;
}

bool OpenForPictures(glm::ivec2 size) {
  if (!Folder()) return false;
  const bool opened = engine::Window::OpenOffscreen(size);
  engine::Window::SetDrawing(false);
  return opened;
}

void Picture(const std::string& name) {
  if (!Folder()) return;
  engine::Window::SetDrawing(true);
  for (int frame = 0; frame < 3; ++frame) engine::Frame::Run();
  engine::Window::SavePicture(std::string(Folder()) + "/" + name + "-" + engine::Texts::Current().code + ".png");
  engine::Window::SetDrawing(false);
}

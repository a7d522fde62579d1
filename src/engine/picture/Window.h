#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/picture/Pixels.h"

struct SDL_Window;

namespace engine {

// The one window of the game. Without a display it draws unseen; when nothing can draw at all, or nobody opened it,
// the game runs all the same and only pictures are missing.
//
//   engine::Window::Open("My game", {1280, 720});    // once, before the first frame
//   while (!quit) engine::Frame::Run(seconds);       // draws and shows each frame
//   engine::Window::SavePicture("shot.png");         // what the last frame showed
//   engine::Window::Close();
class Window {
 public:
  static bool Open(const std::string& title, glm::ivec2 size = {1280, 720}, bool fullscreen = false);
  static bool OpenUnseen(glm::ivec2 size = {1280, 720});  // draws without a display, also where there is one
  static void Close();

  static bool CanDraw();
  static void SetDrawing(bool on);                   // off: the next frames paint nothing, as if there were no window
  static Pixels Picture();                           // what the last frame showed; empty if nothing can be drawn
  static bool SavePicture(const std::string& path);  // as a PNG; false, with a word in the log, if that failed

  static glm::ivec2 Size();  // in pixels; also known without a window
  static void SetSize(glm::ivec2 size);
  static bool Fullscreen();
  static void SetFullscreen(bool on);
  static bool VerticalSync();
  static void SetVerticalSync(bool on);

  struct Resolution {
    glm::ivec2 size{0};
    int rate = 0;  // pictures a second
    bool operator==(const Resolution&) const = default;
  };
  static std::vector<Resolution> Resolutions();  // that the display offers, the smallest first
  static Resolution CurrentResolution();         // of the display
  static Event<> OnResized;

  static SDL_Window* Handle();  // none when nothing is shown
  static void Resized();        // told by who polls the window's events

 private:
  friend class Painter;
  static void Show();
};

}  // namespace engine

#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/picture/Pixels.h"

struct SDL_Window;

namespace engine {
class GraphicsContext;

// The game's only window. Without a display it draws offscreen. Without OpenGL, or before Open, the game runs all the
// same, but draws nothing.
//
//   engine::Window::Open("My game", {1280, 720});    // once, before the first frame
//   while (!quit) engine::Frame::Run(seconds);       // draws a frame and shows it
//   engine::Window::SavePicture("shot.png");         // what the last frame showed
//   engine::Window::Close();
class Window {
 public:
  static bool Open(const std::string& title, glm::ivec2 size = {1280, 720});
  static bool OpenOffscreen(glm::ivec2 size = {1280, 720});  // doesn't use the display, even if there is one
  static void Close();
  static const std::string& Problem();  // why the first attempt to open it failed, if it did

  static bool CanDraw();
  static void SetDrawing(bool on);                   // while it is off, frames draw nothing
  static Pixels Picture();                           // what the last frame showed; empty if nothing can be drawn
  static bool SavePicture(const std::string& path);  // as a PNG; false, and logged, if that fails

  static glm::ivec2 Size();  // in pixels; also known without a window
  static void SetSize(glm::ivec2 size);
  static bool Fullscreen();
  static void SetFullscreen(bool on);  // and Open does the same at the next start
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

  static SDL_Window* Handle();         // null without a display
  static void HandleResize();          // to be called after SDL's event
  static void HandleExposure();        // the same; part of the window was covered
  static GraphicsContext* Graphics();  // null without a window

 private:
  friend class GraphicsContext;
  static void SwapBuffers();
};

}  // namespace engine

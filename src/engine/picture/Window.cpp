/*
 * Owns the one window of the program with its OpenGL ES 3 context. Open tries a visible window and
 * falls back to an offscreen one; both go through OpenWith, which closes what was there and builds
 * video driver, window, context and GraphicsContext in that order. Close takes them down in
 * reverse. The state lies in variables of this file, and a missing context is what the other
 * functions take as the sign that nothing can be drawn.
 */
#include "engine/picture/Window.h"

#include <SDL.h>

#include <cstdlib>
#include <cstring>
#include <string_view>

#include "engine/files/Preferences.h"
#include "engine/picture/Atlas.h"
#include "engine/picture/GraphicsContext.h"

namespace engine {

Event<> Window::OnResized;

namespace {
constexpr const char* kFullScreen = "fullScreen";  // in the preferences

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
std::unique_ptr<GraphicsContext> graphics;
// While a window is open, its drawable pixels, which on dense displays can be more than was asked
// for.
glm::ivec2 size{1280, 720};
bool offscreen = false, drawsFrames = true;
std::string problem;

// Takes SDL's message before Close, whose own calls to SDL could replace it. Only the first
// problem is kept: if the visible and then the offscreen window fail, Problem tells about the
// visible one.
bool Failed(const char* what) {
  const std::string reason = std::string(what) + ": " + SDL_GetError();
  Warn("no pictures: " + reason);
  if (problem.empty()) problem = reason;
  Window::Close();
  return false;
}

// Without a driver SDL chooses one. The flags are added to those that every window here gets.
bool OpenWith(const char* driver, const std::string& title, Uint32 flags) {
  Window::Close();
  if (driver) SDL_SetHint(SDL_HINT_VIDEODRIVER, driver);
  const char* running = SDL_GetCurrentVideoDriver();
  // SDL chooses its driver when video starts, so another one needs a restart of that part. A
  // driver that already fits is kept.
  if (running && driver && std::strcmp(running, driver)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO)) return Failed("no display");
  SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
  // These attributes count only for windows and contexts made after them.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  if (!running && SDL_GL_LoadLibrary(nullptr)) return Failed("no OpenGL");  // it stays loaded when the window closes
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                            flags | SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) return Failed("no window");
  context = SDL_GL_CreateContext(window);
  if (!context) return Failed("no OpenGL ES 3");
  // From here on the size is what can be drawn, not what was wanted.
  SDL_GL_GetDrawableSize(window, &size.x, &size.y);
  // Comes last, as creating the context has also made it current.
  graphics = std::make_unique<GraphicsContext>();
  return true;
}
}  // namespace

bool Window::Open(const std::string& title, glm::ivec2 wanted) {
  size = wanted;
#ifdef __linux__
  // Wayland lives in that folder; without it, its library complains to the terminal when SDL asks for it.
  if (!std::getenv("XDG_RUNTIME_DIR"))
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "x11,KMSDRM,offscreen", SDL_HINT_DEFAULT);
#endif
  if (!OpenWith(nullptr, title, Preferences::Number(kFullScreen) ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0))
    return OpenOffscreen(wanted);
  // SDL may have chosen that driver by itself; then there is no screen to swap to, and the window
  // counts as offscreen although the first try succeeded.
  offscreen = SDL_GetCurrentVideoDriver() == std::string_view("offscreen");  // where SDL ends up without a display
  SetVerticalSync(true);
  return true;
}

// Also the fallback of Open. The flag is set before the try and stays set if it fails.
bool Window::OpenOffscreen(glm::ivec2 wanted) {
  size = wanted;
  offscreen = true;
  return OpenWith("offscreen", "", 0);
}

// Does nothing if nothing is open, so OpenWith and Failed can call it at any stage. What holds
// OpenGL objects goes before the context, because deleting them needs it.
void Window::Close() {
  if (context) {
    Atlas::Clear();
    Shader::Clear();
    graphics.reset();
    SDL_GL_DeleteContext(context);
  }
  if (window) SDL_DestroyWindow(window);
  context = nullptr, window = nullptr;
}

const std::string& Window::Problem() { return problem; }
// False also while drawing is switched off with a window open; sprites then give no region and
// load no pixels.
bool Window::CanDraw() { return context && drawsFrames; }
void Window::SetDrawing(bool on) { drawsFrames = on; }
GraphicsContext* Window::Graphics() { return graphics.get(); }
Pixels Window::Picture() { return graphics ? graphics->ReadScreen() : Pixels(); }

bool Window::SavePicture(const std::string& path) {
  const Pixels pixels = Picture();
  if (!pixels) return Error(path + ": there is no picture, since nothing can be drawn"), false;
  return pixels.Save(path);
}

void Window::SwapBuffers() {
  if (!offscreen) SDL_GL_SwapWindow(window);
}

glm::ivec2 Window::Size() { return size; }

// On screen this is only a request: the size and the event follow in HandleResize, once the
// drawable area has really changed. Offscreen or without a window both happen here at once.
void Window::SetSize(glm::ivec2 wanted) {
  if (window) SDL_SetWindowSize(window, wanted.x, wanted.y);
  if (!window || offscreen) size = wanted, OnResized();
}

// Needs an open window. Several calls for the same change raise the event once, since the size is
// compared first.
void Window::HandleResize() {
  glm::ivec2 now;
  SDL_GL_GetDrawableSize(window, &now.x, &now.y);
  if (now == size) return;
  size = now;
  OnResized();
}

void Window::HandleExposure() {
  if (graphics) graphics->ShowAgain();
}

bool Window::Fullscreen() { return window && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }
// Offscreen or without a window the wish is dropped and not stored, so the preference remains that
// of the last visible window.
void Window::SetFullscreen(bool on) {
  if (!window || offscreen) return;
  // This kind of full screen covers the desktop in its present resolution instead of switching the
  // display's mode.
  SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  Preferences::Set(kFullScreen, double(on));
}
bool Window::VerticalSync() { return context && SDL_GL_GetSwapInterval(); }
void Window::SetVerticalSync(bool on) {
  if (context) SDL_GL_SetSwapInterval(on);
}

static Window::Resolution ResolutionOf(const SDL_DisplayMode& mode) { return {{mode.w, mode.h}, mode.refresh_rate}; }

std::vector<Window::Resolution> Window::Resolutions() {
  std::vector<Resolution> found;
  const int display = window ? SDL_GetWindowDisplayIndex(window) : 0;
  // Counts down, so the result begins with the smallest. SDL reports a failure as a negative
  // number, which ends the loop at once and leaves the list empty.
  for (int i = window ? SDL_GetNumDisplayModes(display) : 0; i-- > 0;) {  // SDL has the largest first
    SDL_DisplayMode mode;
    // A result other than 0 means failure; that mode is left out.
    if (SDL_GetDisplayMode(display, i, &mode)) continue;
    // SDL also tells modes apart by pixel format, which a Resolution doesn't hold, so neighbours
    // can look equal here; one of them is enough.
    if (found.empty() || found.back() != ResolutionOf(mode)) found.push_back(ResolutionOf(mode));
  }
  return found;
}

Window::Resolution Window::CurrentResolution() {
  SDL_DisplayMode mode;
  // Without a window or an answer from SDL, the size of the picture and 60 frames a second stand
  // in.
  if (!window || SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window), &mode)) return {size, 60};
  return ResolutionOf(mode);
}

// Null also when offscreen, so callers must be ready for having no window although pictures can be
// drawn.
SDL_Window* Window::Handle() { return offscreen ? nullptr : window; }

}  // namespace engine

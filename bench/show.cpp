// dev only: bench-show TEMPLATE SECONDS FILE [W H]
#include <cstdio>
#include <cstdlib>
#include <chrono>
#include "engine/content/Copy.h"
#include "engine/content/Assets.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
using namespace engine;
static long news = 0;
// Replaces the allocation of the whole program, so news counts what the engine allocates too.
// Array new ends up here as well, by default.
void* operator new(size_t n) { ++news; return std::malloc(n); }
void operator delete(void* p) noexcept { std::free(p); }
void operator delete(void* p, size_t) noexcept { std::free(p); }
int main(int n, char** a) {
  Window::OpenUnseen({n > 4 ? atoi(a[4]) : 1280, n > 5 ? atoi(a[5]) : 720});
  Object* t = Assets::Template(a[1]);
  if (!t) return 1;
  Copy(*t);
  // Seconds at 60 frames each: 1.5 runs 90 frames.
  for (int i = 0; i < int(atof(a[2]) * 60); ++i) Frame::Run();
  Window::SavePicture(a[3]);
  // Read after the picture was saved, so that neither loading nor saving counts.
  long before = news;
  auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < 60; ++i) Frame::Run();
  std::printf("%.1f news a frame, ", (news - before) / 60.0);
  std::printf("%.2f ms a frame\n", std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 60);
  auto measure = [](const char* what) {
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 200; ++i) Frame::Run();
    std::printf("%s %.3f ms\n", what, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 200);
  };
  Time::scale = 0;
  measure("standing still");
  // Time runs again for the last measurement, so it compares with the first figure, which had a
  // window, and not with the one standing still.
  Time::scale = 1;
  Window::Close();
  measure("without a window");
}

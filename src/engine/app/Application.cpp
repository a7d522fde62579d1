#include "engine/app/Application.h"

#include "engine/scene/Frame.h"

namespace engine {

static std::vector<std::string> arguments;

const std::vector<std::string>& Application::Arguments() { return arguments; }

int Application::Run(int count, char** texts) {
  arguments.assign(texts + 1, texts + count);
  while (!Quitting()) Frame::Run();
  return 0;
}

}  // namespace engine

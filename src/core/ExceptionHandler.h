#pragma once
#include "core/GameSystem.h"

namespace engine {
struct LogMessage;
}

// Repeats exceptions that nobody caught as errors of the game, with the functions that they came through.
class ExceptionHandler : public GameSystem {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void HandleException(const engine::LogMessage& message);
};

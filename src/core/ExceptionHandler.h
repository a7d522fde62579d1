#pragma once
#include "core/GameSystem.h"

namespace engine {
struct LogMessage;
}

// Writes uncaught exceptions to the game's log as errors, with their stack trace.
class ExceptionHandler : public GameSystem {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void HandleException(const engine::LogMessage& message);
};

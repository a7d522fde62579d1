#pragma once
#include "engine/base/Event.h"

namespace engine {

// Raised for each message of the log, after it was printed.
Event<const LogMessage&>& OnLogMessage();

}  // namespace engine

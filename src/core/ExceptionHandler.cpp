/*
 * Listens to the engine's log from Initialize until Dispose, and writes a message of Exception
 * severity again as an error that joins its text and trace.
 */
#include "core/ExceptionHandler.h"

#include "engine/base/LogEvent.h"

void ExceptionHandler::Initialize() { engine::OnLogMessage().Add(this, &ExceptionHandler::HandleException); }
void ExceptionHandler::Dispose() { engine::OnLogMessage().Remove(this, &ExceptionHandler::HandleException); }

void ExceptionHandler::HandleException(const engine::LogMessage& message) {
  if (message.severity == engine::Severity::Exception)
    engine::Error("Ups! There was an unhandled exception: " + message.text + "\n" + message.trace);
}

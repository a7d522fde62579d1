#include "core/Log.h"

#include "core/util/Text.h"
#include "engine/base/Log.h"

std::string Log::CustomFormat(std::string_view module, std::string_view text) {
  if (IsBlank(module)) return std::string(module) + std::string(text);
  const std::string marked = Replaced(Replaced(text, "<!", "<i><color=blue>"), "!>", "</color></i>");
  return std::string(MODULE_PREFIX) + UpperCase(module) + std::string(MODULE_SUFFIX) + " " + marked;
}

void Log::Raw(std::string_view text) { engine::Note(std::string(text)); }
void Log::Trace(std::string_view module, std::string_view text) {
  engine::Note("[TRACE]" + CustomFormat(module, text));
}
void Log::Debug(std::string_view module, std::string_view text) {
  engine::Note("[DEBUG]" + CustomFormat(module, text));
}
void Log::Warning(std::string_view module, std::string_view text) {
  engine::Warn("[WARN]" + CustomFormat(module, text));
}
void Log::Error(std::string_view module, std::string_view text) {
  engine::Error("[ERROR]" + CustomFormat(module, text));
}

/*
 * Builds a line from a level tag, an optional upper-case module in brackets and the text, then
 * passes it to the engine's note, warning or error output. Raw passes its text on unchanged.
 */
#include "core/Log.h"

#include "core/util/Text.h"
#include "engine/base/Log.h"

void Log::AddFormatted(std::string& line, std::string_view module, Parts text) {
  const bool grouped = !IsBlank(module);
  if (grouped)
    line.append(MODULE_PREFIX).append(UpperCase(module)).append(MODULE_SUFFIX).append(" ");
  else
    line += module;
  for (const std::string_view part : text) line += part;
  // Without a module the marks "<!" and "!>" stay in the text as they are.
  if (!grouped) return;
  // Trace("Audio", "<!x!>") ends as "[TRACE][AUDIO] <i><color=blue>x</color></i>".
  Replace(line, "<!", "<i><color=blue>");
  Replace(line, "!>", "</color></i>");
}

std::string Log::CustomFormat(std::string_view module, std::string_view text) {
  std::string line;
  AddFormatted(line, module, {text});
  return line;
}

void Log::Raw(std::string_view text) { engine::Note(text); }
void Log::Trace(std::string_view module, Parts text) {
  static std::string line;  // kept, so that a line allocates nothing
  line = "[TRACE]";
  AddFormatted(line, module, text);
  engine::Note(line);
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

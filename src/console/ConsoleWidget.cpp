/*
 * Runs the console: takes lines from the input field, a file of presses or other code, finds the
 * command for the first word and shows the answers as children of a scrolled list. The commands
 * are replaced at a player spawn and updated in Tick, whether the console is open or not. Submit
 * adds history, echo and the console's own words, then hands other lines to ProcessCommand, which
 * falls back to the shared scripts. The history is static and outlives a widget, while the
 * commands and the open state belong to the instance.
 */
#include "console/ConsoleWidget.h"

#include <algorithm>

#include "console/Commands.h"
#include "core/Core.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "engine/app/Application.h"
#include "engine/content/Copy.h"
#include "engine/input/Input.h"
#include "engine/input/PressScript.h"
#include "engine/interface/Controls.h"
#include "engine/interface/ScrollView.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"

DESCRIBE(ConsoleWidget, FIELDS(input, content, scrollRect, elements, lineTemplate, forceScrollPosition,
                               forceScrollPositionValue) CALLS(ConsoleDebugTouch, KeepFocus))

// ---- life cycle

void ConsoleWidget::Wake() {
  SpawnManager::OnPlayerSpawn.Add(this, &ConsoleWidget::OnPlayerSpawn);
  input->OnEntered.Add(this, [this](std::string) { SubmitInput(); });
}

void ConsoleWidget::OnPlayerSpawn(Zerizazu*) {
  // This drops the list's hold on the old commands, perhaps while one of them is running; the
  // pointers copied in Tick and ProcessCommand keep that one alive until it returns.
  commands = MakeConsoleCommands();
  for (const auto& command : commands) {
    // Kept apart from the list for ProcessCommand, which tries a script when no command fits.
    if (auto scripts = std::dynamic_pointer_cast<SharedCommandsCommand>(command)) SharedCommand = std::move(scripts);
    command->Initialize(*this);
    command->Start();
  }
  if (isEnabled) SetEnabled(false);  // with its blocker, which no level change clears after a spawn in the same level
  Instance = this;
}

void ConsoleWidget::Tick() {
  TakePressedLines();
  static const engine::Key toggle("F2");
  // An Update may make the player spawn and so replace the list. The loop therefore goes by index,
  // reads the size anew and holds its own pointer during the call.
  for (size_t i = 0; i < commands.size(); ++i) std::shared_ptr(commands[i])->Update();
  if (engine::Input::WentDown(toggle) && engine::Application::IsDebugBuild()) SetEnabled(!isEnabled);
  if (isEnabled) {
    // The flag stays set while the console is closed, so lines submitted then are scrolled to once
    // it opens. Position 0 is the bottom.
    if (std::exchange(scrollToBottom, false)) {
      engine::Canvas::UpdateLayout(*elements);  // the new lines have no height yet
      scrollRect->SetVertical(0);
    }
    KeepFocus();
    ReadKeys();
  }
  if (forceScrollPosition) scrollRect->SetVertical(forceScrollPositionValue);
}

void ConsoleWidget::SetEnabled(bool enabled) {
  isEnabled = enabled;
  elements->SetActive(enabled);
  Core::Input->SetBlocker("CONSOLE", enabled);
  if (enabled) return KeepFocus();
  engine::Interface::Select(nullptr);
  input->SetValue("");
  // Just past the newest entry, so that the next Up brings back the last line.
  currentInputCommand = int(previousCommands.size());
}

void ConsoleWidget::KeepFocus() {
  if (isEnabled && !input->IsEditing()) input->SetEditing(true);
}

// Those of a file of presses wait until a player stands in a level, since nearly every command needs both.
void ConsoleWidget::TakePressedLines() {
  std::vector<std::string>& lines = engine::PressScript::linesForConsole;
  while (!lines.empty() && Core::Logic->Zerizazu && !Core::LevelManager->InsideChangeLevel) {
    // The line is copied and taken off the list before it runs, since erasing would invalidate a
    // reference. The conditions above are tested again for each line, so one that starts a level
    // change holds back those after it.
    const std::string line = lines.front();
    lines.erase(lines.begin());
    Submit(line);
  }
}

// ---- keys

void ConsoleWidget::ReadKeys() {
  constexpr float kPageStep = 0.5f;
  static const engine::Key upKey("Up"), downKey("Down"), pageUp("PageUp"), pageDown("PageDown");
  const bool up = engine::Input::WentUp(upKey), down = engine::Input::WentUp(downKey);
  if (up || down) {
    const std::string entry = up ? PreviousCommand() : NextCommand();
    // A blank entry means that there is nothing further in that direction, and the typed text
    // stays.
    input->SetValue(IsBlank(entry) ? input->Value() : entry);  // also moves the caret to the end
  }
  if (engine::Input::WentUp(pageDown)) ScrollPages(-kPageStep);
  if (engine::Input::WentUp(pageUp)) ScrollPages(kPageStep);
}

void ConsoleWidget::ScrollPages(float amount) {
  const float view = scrollRect->Need<engine::ScreenRect>().Size().y, all = content->Size().y;
  // Scroll positions are shares of the whole content: half a page with a view of 400 and content
  // of 2000 moves by 0.5 * 400 / 2000 = 0.1. The test avoids a division by zero when there are no
  // lines.
  if (all > 0) scrollRect->SetVertical(scrollRect->Vertical() + amount * view / all);
}

std::string ConsoleWidget::NextCommand() {
  const int count = int(previousCommands.size());
  // With three entries the position stops at 2, the newest. Right after a line was submitted it is
  // 3, and Down then gives an empty text instead of an entry.
  if (currentInputCommand < count - 1) ++currentInputCommand;
  TraceHistory();
  return count == 0 || currentInputCommand >= count ? "" : previousCommands[size_t(currentInputCommand)];
}

std::string ConsoleWidget::PreviousCommand() {
  // At position 0 the oldest entry has already been shown, so the position stays and the answer is
  // empty.
  const bool any = currentInputCommand > 0;
  if (any) --currentInputCommand;
  TraceHistory();
  return any ? previousCommands[size_t(currentInputCommand)] : "";
}

void ConsoleWidget::TraceHistory() {
  Log::Trace("Console", Formatted("Current: %d Count: %zu", currentInputCommand, previousCommands.size()));
}

void ConsoleWidget::ResetPreviousCommands() {
  previousCommands.clear();
  currentInputCommand = -1;
}

// ---- running a line

void ConsoleWidget::SubmitInput() {
  const std::string line = input->Value();  // a copy, since a command may close the console and so empty the field
  if (IsBlank(line)) return;
  Submit(line);
  input->SetValue("");
}

void ConsoleWidget::Submit(const std::string& line) {
  previousCommands.push_back(line);
  currentInputCommand = int(previousCommands.size());
  scrollToBottom = true;
  Write("> " + line);
  // The console's own words must be the whole line, in either case: "clear all" goes to the
  // commands instead.
  const std::string word = UpperCase(line);
  if (word == "CLEAR" || word == "CLS") {
    ClearLines(0);
    scrollRect->SetVertical(1);
  } else if (word == "MIRRORLOG") {
    mirrorToDebugLog = !mirrorToDebugLog;
    Write("Mirror to the log: " + ConsoleTruth(mirrorToDebugLog));
  } else {
    ProcessCommand(line);
  }
}

// Leading blanks are skipped; two blanks elsewhere have an empty word between them.
static ConsoleCommand::Words SplitAtBlanks(const std::string& line) {
  // The line must hold something other than blanks, since substr throws if the search finds
  // nothing. ProcessCommand turns blank lines away first.
  ConsoleCommand::Words words(1);
  for (const char letter : line.substr(line.find_first_not_of(' ')))
    if (letter == ' ')
      words.emplace_back();
    else
      words.back() += letter;
  return words;
}

void ConsoleWidget::ProcessCommand(const std::string& rawText) {
  const std::string line = Replaced(rawText, "\r", "");
  if (IsBlank(line)) return;
  // Also guards the fallback below, because SharedCommand is null until the first spawn.
  if (commands.empty()) return Write("There are no commands before the player has spawned.");

  ConsoleCommand::Words parameters = SplitAtBlanks(line);
  const std::string word = LowerCase(parameters[0]);
  parameters.erase(parameters.begin());
  const auto [command, name] = FindCommand(word);
  if (!command) {
    // The copied pointer keeps the script command alive if the script makes the player spawn,
    // which replaces SharedCommand.
    if (!std::shared_ptr(SharedCommand)->ExecuteIfIsCommand(word))
      Write("Command not found. Use Help for more information.");
    return;
  }
  if (command->HasLowerParameters() || command->ToLowerAll())
    for (std::string& parameter : parameters) parameter = LowerCase(parameter);
  command->Execute(name, parameters);
}

// A whole name anywhere in the list wins over the beginning of an earlier one.
ConsoleWidget::Match ConsoleWidget::FindCommand(const std::string& word) const {
  // The names are copied into the match, since GetNames returns a temporary list. The first name
  // that begins with the word is remembered while the search goes on for a whole one: "ki" finds
  // "kill" this way.
  Match firstBegun;
  for (const auto& command : commands)
    for (const std::string& name : command->GetNames()) {
      const std::string lower = LowerCase(name);
      if (lower == word) return {command, name};
      if (!firstBegun.command && lower.starts_with(word)) firstBegun = {command, name};
    }
  return firstBegun;
}

std::vector<std::string> ConsoleWidget::GetAllNames() const {
  std::vector<std::string> names;
  for (const auto& command : commands) std::ranges::copy(command->GetNames(), std::back_inserter(names));
  std::ranges::sort(names);
  return names;
}

// ---- the output

int ConsoleWidget::LineAmount() const { return int(content->Host().Children().size()); }

void ConsoleWidget::Write(const std::string& message) {
  // Tested before the new line is added, so the list settles at 201 lines, one more than
  // MAX_LINES.
  if (LineAmount() > MAX_LINES) ClearLines(1);
  engine::Copy(*lineTemplate, &content->Host()).Need<engine::Text>().text = message;
  if (mirrorToDebugLog) engine::Note("[CONSOLE] - " + message);
}

void ConsoleWidget::ClearLines(int amount) {
  // Asking for more lines than there are leaves none. The loop counts the children again after
  // each Destroy, so it relies on the child leaving the list at once.
  const int kept = amount < 1 ? 0 : std::max(LineAmount() - amount, 0);
  while (LineAmount() > kept) content->Host().Children().front()->Destroy();
}

#pragma once
#include <memory>

#include "core/util/Text.h"
#include "ui/UIWidget.h"
#include "ui/controls/ButtonReader.h"

class ConsoleCommand;
class SharedCommandsCommand;
class Zerizazu;
namespace engine {
class InputField;
class ScreenRect;
class ScrollView;
}  // namespace engine

// The developers' console: a line to type in, above the answers. F2 opens it in debug builds.
class ConsoleWidget : public UIWidget, public ButtonReader {
  COMPONENT(ConsoleWidget, UIWidget)
  static inline engine::Ref<ConsoleWidget> Instance;  // from the first spawn of the player on

  // Authored.
  engine::Ref<engine::InputField> input;
  engine::Ref<engine::ScreenRect> content;  // has a child for each line, the oldest first
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::Object> elements;  // all that is seen of it
  engine::Ref<engine::Object> lineTemplate;
  bool forceScrollPosition = false;
  float forceScrollPositionValue = 0;  // 1 is the top

  // Opens or closes it. Unlike the base's SetEnabled, this leaves the component running.
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return isEnabled; }
  bool TakesButtons() const override { return isEnabled; }
  void ConsoleDebugTouch() { SetEnabled(!isEnabled); }
  void KeepFocus();

  void Submit(const std::string& line);             // as if typed: with history, echo and the console's own words
  void ProcessCommand(const std::string& rawText);  // without these; it need not be open
  std::vector<std::string> GetAllNames() const;     // sorted
  static void ResetPreviousCommands();

  void Write(const std::string& message);
  template <class... Values>
  void WriteFormat(const char* format, Values... args) {  // like printf
    Write(Formatted(format, args...));
  }
  int LineAmount() const;

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr int MAX_LINES = 200;

  struct Match {
    std::shared_ptr<ConsoleCommand> command;  // keeps it alive if it makes the player spawn
    std::string name;
  };
  Match FindCommand(const std::string& word) const;
  void OnPlayerSpawn(Zerizazu*);
  void SubmitInput();
  void TakePressedLines();
  void ReadKeys();
  void ScrollPages(float amount);
  void ClearLines(int amount);  // the oldest; 0 means all
  static std::string NextCommand();
  static std::string PreviousCommand();
  static void TraceHistory();

  static inline std::vector<std::string> previousCommands;  // the history, oldest first
  static inline int currentInputCommand = -1;               // where the arrow keys stand in it

  std::vector<std::shared_ptr<ConsoleCommand>> commands;
  std::shared_ptr<SharedCommandsCommand> SharedCommand;
  bool isEnabled = false, mirrorToDebugLog = false, scrollToBottom = false;
};

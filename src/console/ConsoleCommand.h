#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

class ConsoleWidget;
class Zerizazu;

// Base of the console's commands. They are made anew at every spawn of the player (the list is in Commands.cpp), so
// what must last longer is static. A command with subcommands is a table; FlagCommand is a short one.
class ConsoleCommand : public engine::Referable, public std::enable_shared_from_this<ConsoleCommand> {
 public:
  using Words = std::vector<std::string>;

  engine::Ref<ConsoleWidget> Console;
  engine::Ref<::Zerizazu> Zerizazu;  // the player at the time when the commands were made

  virtual ~ConsoleCommand() = default;
  void Initialize(ConsoleWidget& console);
  virtual void Start() {}
  virtual void Update() {}  // every frame, also while the console is closed

  // The parameters keep the case in which they were typed only if both answer false.
  virtual bool ToLowerAll() const { return true; }
  virtual bool HasLowerParameters() const { return true; }

  // "command" is the full name, even if only its beginning was typed.
  virtual void Execute(const std::string& /*command*/, const Words& /*parameters*/) {}
  virtual std::string GetName() const { return ""; }
  virtual Words GetNames() const { return {GetName()}; }

 protected:
  // What one parameter must be. Bounds are inclusive.
  struct Check {
    enum class Kind { Word, Integer, Float } kind = Kind::Word;
    float min = 0, max = 0;
  };
  using Takes = std::optional<std::vector<Check>>;  // a check for each parameter
  static Check Word() { return {}; }
  static Check Integer(int min, int max) { return {Check::Kind::Integer, float(min), float(max)}; }
  static Check Float(float min, float max) { return {Check::Kind::Float, min, max}; }
  template <class... Checks>
  static Takes Exactly(Checks... checks) {
    return std::vector<Check>{checks...};
  }
  static constexpr std::nullopt_t kUnchecked = std::nullopt;

  // A line that has passed its checks.
  struct Call {
    std::string label;           // the command and the subcommand: "flag set"
    Words words;                 // what follows the subcommand
    std::vector<float> numbers;  // the same as numbers; 0 for a Word
  };
  struct Subcommand {
    std::string word;
    Takes takes;
    std::string help;  // follows the command and the word in its help line: " IDFLAG: Set flag to true"
    std::function<void(const Call&)> run;
  };
  // How a command words its help and its refusal.
  struct Manner {
    static constexpr bool kBareHelp = true;  // its help lines don't begin with its name
    Manner(std::string heading, bool bareHelp = false, std::string unknown = "Command unknow")
        : heading(std::move(heading)), bareHelp(bareHelp), unknown(std::move(unknown)) {}
    Manner(const char* heading) : Manner(std::string(heading)) {}
    std::string heading;
    bool bareHelp;
    std::string unknown;
  };
  // Checks the line and runs its row, or writes the help or one error line. "help" needs no row, but may have one.
  void Dispatch(const std::string& command, const Words& parameters, const Manner& manner,
                const std::vector<Subcommand>& rows);
  void WriteHelp(const std::string& command, const Manner& manner, const std::vector<Subcommand>& rows) const;
  // "off", "on" and "current" for one flag.
  std::vector<Subcommand> SwitchRows(bool& flag, const std::string& inHelp, const std::string& inAnswer) const;

  static std::string GetSubcommand(const Words& parameters, Words& paramList);  // "help" if there is none

  // Each of these writes an error line when it answers false.
  bool ValidateParams(const std::string& command, int number, const Words& paramList) const;
  bool ValidateParam(const std::string& param, int& value, int min, int max) const;
  bool ValidateParam(const std::string& param, float& value, float min, float max) const;
  bool ValidatePlayer() const;
  static std::optional<float> FiniteNumber(const std::string& text);

  void Write(const std::string& line) const;
  void WriteEach(const std::string& beginning, const Words& endings) const;
  void WriteCommandResult(const std::string& command, bool result) const;

 private:
  bool Passes(const std::vector<Check>& checks, Call& call) const;
};

// A command with one name: class Restart : public NamedCommand<"restart">
template <size_t N>
struct CommandName {
  constexpr CommandName(const char (&name)[N]) { std::copy_n(name, N, letters); }
  char letters[N];
};
template <CommandName kName>
class NamedCommand : public ConsoleCommand {
 public:
  std::string GetName() const override { return kName.letters; }
};

// How the console writes values.
std::string ConsoleNumber(float value);
inline std::string ConsoleTruth(bool value) { return value ? "True" : "False"; }

/*
 * Supplies what the commands share: running a line against a table of subcommands, checking
 * parameters and writing answers. Dispatch splits off the first word, finds its row, has Passes
 * check and convert the remaining words, and calls the row with the gathered Call. A failed check
 * writes its own error line, so the callers simply stop. Initialize must come before any of this,
 * since output goes through Console.
 */
#include "console/ConsoleCommand.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "console/ConsoleWidget.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "player/Zerizazu.h"

// Up to seven significant digits without trailing zeros: 0.5 gives "0.5", and 10000000 gives
// "1e+07".
std::string ConsoleNumber(float value) { return Formatted("%.7g", value); }

void ConsoleCommand::Initialize(ConsoleWidget& console) {
  Console = &console;
  Zerizazu = Core::Logic->Zerizazu;
}

// ---- tables

void ConsoleCommand::Dispatch(const std::string& command, const Words& parameters, const Manner& manner,
                              const std::vector<Subcommand>& rows) {
  Call call;
  const std::string word = GetSubcommand(parameters, call.words);
  call.label = command + " " + word;
  if (const auto row = std::ranges::find(rows, word, &Subcommand::word); row != rows.end()) {
    // A row marked kUnchecked skips Passes, so its function gets however many words were typed and
    // an empty list of numbers.
    if (!row->takes || Passes(*row->takes, call)) row->run(call);
    return;
  }
  if (word != "help") return Write(manner.unknown + ", use " + command + " help");
  // Help takes no parameters: "flag help x" is answered with an error that "flag help" needs 0
  // params. A missing subcommand also ends here, since GetSubcommand turns it into "help".
  if (ValidateParams(call.label, 0, call.words)) WriteHelp(command, manner, rows);
}

void ConsoleCommand::WriteHelp(const std::string& command, const Manner& manner,
                               const std::vector<Subcommand>& rows) const {
  Write("Available " + manner.heading + " commands:");
  // A row with an empty help text can be run but isn't listed.
  for (const Subcommand& row : rows)
    if (!row.help.empty()) Write((manner.bareHelp ? "" : command + " ") + row.word + row.help);
}

// The rows keep a reference to the flag and a pointer to this command, so both must outlive them.
// The answer's text is copied into its function, because the parameter may be gone when the row
// runs.
std::vector<ConsoleCommand::Subcommand> ConsoleCommand::SwitchRows(bool& flag, const std::string& inHelp,
                                                                   const std::string& inAnswer) const {
  const auto current = [this, &flag, inAnswer](const Call&) {
    Write("*** Current " + inAnswer + ": " + ConsoleTruth(flag));
  };
  return {{"off", Exactly(), ": Turn off " + inHelp, [&flag](const Call&) { flag = false; }},
          {"on", Exactly(), ": Turn on " + inHelp, [&flag](const Call&) { flag = true; }},
          {"current", Exactly(), ": Show the current option", current}};
}

bool ConsoleCommand::Passes(const std::vector<Check>& checks, Call& call) const {
  // The count comes first, since the loop indexes the words by the number of checks.
  if (!ValidateParams(call.label, int(checks.size()), call.words)) return false;
  for (size_t i = 0; i < checks.size(); ++i) {
    const auto& [kind, min, max] = checks[i];
    int whole = 0;
    float number = 0;
    if (kind == Check::Kind::Integer && !ValidateParam(call.words[i], whole, int(min), int(max))) return false;
    if (kind == Check::Kind::Float && !ValidateParam(call.words[i], number, min, max)) return false;
    // One entry is added for each check, also for a Word, so that numbers[i] belongs to words[i].
    // Checks for a word, an integer and a float turn "a 3 0.5" into 0, 3 and 0.5.
    call.numbers.push_back(kind == Check::Kind::Integer ? float(whole) : number);
  }
  return true;
}

// ---- parameters

std::string ConsoleCommand::GetSubcommand(const Words& parameters, Words& paramList) {
  paramList.clear();
  if (parameters.empty()) return "help";
  paramList.assign(parameters.begin() + 1, parameters.end());
  return parameters[0];
}

// The allowed letters keep out "nan", "inf" and hexadecimal numbers.
static std::optional<double> NumberWithin(const std::string& text, const char* letters, double min, double max) {
  if (text.empty() || text.find_first_not_of(letters) != text.npos) return {};
  char* end = nullptr;
  const double number = std::strtod(text.c_str(), &end);
  // strtod stops at the first letter it can't use, so a rest means a malformed number: "1-2" stops
  // at the "-", and a lone "+" isn't consumed at all.
  if (*end || number < min || number > max) return {};
  return number;
}

bool ConsoleCommand::ValidateParams(const std::string& command, int number, const Words& paramList) const {
  if (int(paramList.size()) == number) return true;
  Write("The command " + command + " needs " + std::to_string(number) + " params. You passed " +
        std::to_string(paramList.size()));
  return false;
}

bool ConsoleCommand::ValidateParam(const std::string& param, int& value, int min, int max) const {
  // The range is tested while the number is still a double, so "99999999999" is refused before the
  // cast to int, which couldn't hold it.
  const auto number = NumberWithin(param, "+-0123456789", min, max);
  if (number)
    value = int(*number);
  else
    Write("The parameter " + param + " must be an integer between " + std::to_string(min) + " and " +
          std::to_string(max));
  return number.has_value();
}

// The limits keep the conversion to float within its range: "1e39" is refused, and so is "1e999",
// which strtod turns into infinity.
std::optional<float> ConsoleCommand::FiniteNumber(const std::string& text) {
  constexpr double kLargest = std::numeric_limits<float>::max();
  return NumberWithin(text, "+-0123456789.eE", -kLargest, kLargest);
}

bool ConsoleCommand::ValidateParam(const std::string& param, float& value, float min, float max) const {
  // The bounds are compared as floats, so that "0.1" lies within a bound of 0.1f.
  const std::optional<float> number = FiniteNumber(param);
  const bool valid = number && *number >= min && *number <= max;
  if (valid)
    value = *number;
  else
    Write("The parameter " + param + " must be a float between " + ConsoleNumber(min) + " and " + ConsoleNumber(max));
  return valid;
}

bool ConsoleCommand::ValidatePlayer() const {
  if (!Zerizazu) Write("There is no player.");
  return bool(Zerizazu);
}

// ---- output

void ConsoleCommand::Write(const std::string& line) const { Console->Write(line); }

void ConsoleCommand::WriteEach(const std::string& beginning, const Words& endings) const {
  for (const std::string& ending : endings) Write(beginning + ending);
}

void ConsoleCommand::WriteCommandResult(const std::string& command, bool result) const {
  Write("The command " + command + (result ? " executed successfully" : " has a problem and return false"));
}

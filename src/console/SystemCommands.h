/*
 * Each class ties one typed word, given as the template argument of NamedCommand, to an override
 * of Execute that receives the command and its parameters. The classes declare no fields, so
 * nothing declared here carries over from one call to the next. The word is part of the base type,
 * so changing it changes what the console answers to without touching the class name.
 */
#pragma once
// The commands that show and tune the game's services.
#include "console/ConsoleCommand.h"

class AudioCommand : public NamedCommand<"audio"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class CameraCommand : public NamedCommand<"camera"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class LanguageCommand : public NamedCommand<"language"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

// Switches the debug text of single game systems.
class DebugCommand : public NamedCommand<"debug"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class DebugUICommand : public NamedCommand<"show_debug_ui"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class ShowUICommand : public NamedCommand<"showui"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class ShowCursor : public NamedCommand<"showcursor"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

// Answers to "cloudsave", which differs from the class name, so look for the typed word when
// tracing a command back to its class.
class CloudMobileCommand : public NamedCommand<"cloudsave"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class MetricsCommand : public NamedCommand<"metrics"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class SendEvent : public NamedCommand<"sendevent"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

class TimescaleCommand : public NamedCommand<"timescale"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};

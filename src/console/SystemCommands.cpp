/*
 * Console commands for the systems around the game: sound, cameras, language, debug switches,
 * cloud saves, metrics, events and time scale. Most of them build a table of subcommands, whose
 * handlers capture local state, and pass it to Dispatch, which checks the parameters against the
 * chosen row. The simpler ones test their parameters themselves and write their own message on bad
 * input. The work is done by managers reached mainly through Core, so these must exist before a
 * command runs.
 */
#include "console/SystemCommands.h"

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Window.h"
#include "engine/texts/Texts.h"
#include "levels/LevelInitializer.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "screen/ScreenManager.h"
#include "ui/UIManager.h"
#include "ui/hud/DebugInformation.h"

void AudioCommand::Execute(const std::string& command, const Words& parameters) {
  using Audio = FMODAudioManager;
  // Ties a channel's label to its volume and to the setter that changes it, so one loop can make
  // the subcommands for all the channels.
  struct Channel {
    std::string name;
    float now;
    void (Audio::*set)(float);
  };
  // The volumes are read here, once per call, so list shows them as they were when the command
  // began.
  const Channel channels[] = {{"Master", Core::Audio->MasterVolume(), &Audio::SetMasterVolume},
                              {"Sfx", Core::Audio->GetSfxVolume(), &Audio::SetSfxVolume},
                              {"Music", Core::Audio->GetMusicVolume(), &Audio::SetMusicVolume},
                              {"Voiceover", Core::Audio->GetVoiceoverVolume(), &Audio::SetVoiceoverVolume}};
  std::vector<Subcommand> rows = {{"list", Exactly(), ": List all volumes", [&](const Call&) {
                                     for (const Channel& channel : channels)
                                       Write(channel.name + " volume: " + ConsoleNumber(channel.now));
                                   }}};
  // The handler captures by reference, and as the loop variable is itself a reference, that leads
  // to the element of the array, which lives until Execute returns. A loop over copies would leave
  // the handlers with a dead object.
  for (const Channel& channel : channels)
    rows.push_back({LowerCase(channel.name), Exactly(Float(0, 1)),
                    " VALUE: Change the " + LowerCase(channel.name) + " volumen, 0-1", [&](const Call& call) {
                      (*Core::Audio.*channel.set)(call.numbers[0]);
                      Write(channel.name + " volume setted");
                    }});
  Dispatch(command, parameters, "AUDIO", rows);
}

// Projection, viewport and clipping planes are the same for every camera, and so are constants here.
static ConsoleCommand::Words CameraBlock(const engine::Camera& camera) {
  constexpr const char* SEPARATOR = "-------------------";
  const glm::vec3 at = camera.Position();
  // A camera that draws into a target reports that target's size, and one without a target the
  // window's. The aspect follows from it: 1920 by 1080 prints as 1.77778.
  const glm::vec2 pixels = camera.target ? camera.target->size : glm::vec2(engine::Window::Size());
  return {SEPARATOR,
          "Camera name: " + camera.Host().name,
          Formatted("Camera position: (%g, %g, %g)", at.x, at.y, at.z),
          Formatted("Camera aspect: %g", pixels.x / pixels.y),
          "Camera rect: (x:0, y:0, width:1, height:1)",
          "Camera isOrtho: True",
          Formatted("Camera orthoSize: %g", camera.size),
          Formatted("Camera pixelSize: (%g, %g)", pixels.x, pixels.y),
          "Camera far plane: none",
          "Camera near plane: none",
          "Camera FOV: 0",
          SEPARATOR,
          ""};
}

void CameraCommand::Execute(const std::string&, const Words& parameters) {
  const ScreenManager& screen = *Core::Screen;
  // The whole map is built on each call, so the scene is searched for cameras even when another
  // choice was typed. Cameras are looked up afresh this way, and no pointer is kept from one call
  // to the next.
  const std::map<std::string, std::vector<engine::Camera*>> choices = {
      {"ui", {screen.UICamera()}},
      {"game", {screen.GameCamera()}},
      {"virtual", {screen.VirtualCamera()}},
      {"all", {screen.GameCamera(), screen.VirtualCamera(), screen.UICamera()}},
      {"scene", engine::Scene::FindAll<engine::Camera>()}};
  // Receives the words after the subcommand, which this command does not use, so extra words do no
  // harm.
  Words ignored;
  const auto chosen = choices.find(GetSubcommand(parameters, ignored));
  // A missing or unknown argument ends up here, and so does "help", as none of them is a key of
  // the map.
  if (chosen == choices.end())
    return WriteEach("", {"Shows camera information.", "USAGE: camera ARGUMENT", "Valid values for ARGUMENT are:",
                          "ui: Shows info for the UI camera", "game: Shows info for the game camera",
                          "virtual: Shows info for the virtual (final composition) camera",
                          "all: Shows info for the ui, game and virtual cameras",
                          "scene: Shows info every loaded camera (dynamic)"});
  // A single camera may be null, for example when a screen has none at the moment, and is then
  // passed over without a message.
  for (const engine::Camera* camera : chosen->second)
    if (camera) WriteEach("", CameraBlock(*camera));
}

void LanguageCommand::Execute(const std::string& command, const Words& parameters) {
  using engine::Texts;
  const auto list = [this](const Call&) {
    Write("The available languages are:");
    // Disabled languages are left out of the list.
    for (const engine::Language& language : Texts::Languages())
      if (language.enabled) Write(language.code + ": " + language.name);
  };
  const auto current = [this](const Call&) {
    Write("The current language is " + Texts::Current().name + " with code " + Texts::Current().code);
  };
  const auto set = [this](const Call& call) {
    // The row for set is unchecked, so the count is tested here. This must come before the first
    // word is read, which would not exist if no code was typed.
    if (!ValidateParams("set", 1, call.words)) return;
    const std::string& code = call.words[0];
    // SetLanguage reports whether it accepted the code, and its answer alone picks the message.
    Write(Texts::SetLanguage(code) ? "Language setted"
                                   : "language set: Language code " + code + " not supported, use language list");
  };
  const std::vector<Subcommand> rows = {{"list", kUnchecked, ": List all available languages", list},
                                        {"current", kUnchecked, ": Show the current language", current},
                                        {"set", kUnchecked, " LANGUAGE_CODE: Sets the language", set}};
  // A leading "help" is turned into an empty list, so "language help" takes the same path as
  // "language" with nothing after it.
  Dispatch(command, !parameters.empty() && parameters[0] == "help" ? Words() : parameters, "LANGUAGE", rows);
}

void DebugCommand::Execute(const std::string& command, const Words& parameters) {
  const auto list = [this](const Call&) {
    Write("All systems ID:");
    WriteEach("", Core::Instance()->GetSystemsId());
  };
  // Makes the handler for either switch. The inner lambda copies the flag, because the parameter
  // of the outer one is gone by the time the handler runs.
  const auto set = [this](bool on) {
    return [this, on](const Call& call) {
      // The first word can be read without a test here because both rows demand exactly one word.
      Core::Instance()->SetDebug(call.words[0], on);
      Write((on ? "Setting on " : "Setting off ") + call.words[0]);
    };
  };
  Dispatch(command, parameters, "DEBUG",
           {{"list", Exactly(), ": List all debug systems", list},
            {"on", Exactly(Word()), " SYSTEM: Turn on debug for this system", set(true)},
            {"off", Exactly(Word()), " SYSTEM: Turn off debug for this system", set(false)}});
}

void DebugUICommand::Execute(const std::string& command, const Words& parameters) {
  // The switch is read from the UI manager while the rows are being built, so the manager must
  // exist whatever the parameters are.
  Dispatch(command, parameters, "show_debug_ui", SwitchRows(Core::UI->ConsoleShowDebugUI, "DEBUG UI", "Debug UI"));
}

void ShowUICommand::Execute(const std::string& command, const Words& parameters) {
  Dispatch(command, parameters, "SHOWUI", SwitchRows(Core::UI->ShowGamePlayUIForDebug, "UI", "ShowUI"));
}

void ShowCursor::Execute(const std::string&, const Words& parameters) {
  // Compares the whole list, not just its first word, so no parameter at all, or "y" followed by
  // another word, is refused below.
  const bool show = parameters == Words{"y"};
  if (!show && parameters != Words{"n"}) return Write("Parameter must be Y/n");
  // The scene may hold no such widget, in which case there is no flag to set.
  if (auto* widget = engine::Scene::FindAny<DebugInformation>()) widget->showCursor = show;
  Write(show ? "Show Cursor enabled." : "Show Cursor disabled.");
}

void CloudMobileCommand::Execute(const std::string& command, const Words& parameters) {
  // Turns a member function of the save manager into a handler, so get and del differ only in the
  // request they pass. The pointer is copied into the handler, and the manager's instance is
  // fetched only when it runs.
  const auto ask = [this](void (CloudMobileSaveManager::*request)()) {
    return [this, request](const Call&) {
      Write("****** Cloud Save Games ****: ");
      (CloudMobileSaveManager::Instance().*request)();
    };
  };
  Dispatch(command, parameters, {"cloudsave", false, "Command unknown"},
           {{"get", Exactly(), ": get cloud saves", ask(&CloudMobileSaveManager::getAll)},
            {"del", Exactly(), "", ask(&CloudMobileSaveManager::delAll)}});
}

void MetricsCommand::Execute(const std::string& command, const Words& parameters) {
  MetricManager& metrics = *Core::Metrics;
  const auto current = [&](const Call&) {
    // The metrics whose label differs from the name of their enumerator.
    const std::map<int, std::string> labels = {{MetricManager::JOYSTICK, "JYSTICK"},
                                               {MetricManager::EMPOWERED_BOSS_KILLED, "EMPOWERED_BOOS_KILLED"},
                                               {MetricManager::PRIEDIEU_ACTIVATED, "PREDIEU_ACTIVATED"}};
    Write("*** Current Metrics globalCounter: " + std::to_string(metrics.globalCounter));
    // Uses one number as enumerator, key of the labels and index of the counters. The enumerators
    // must therefore run from 0 without gaps, and counters needs at least kDesignEvents entries.
    for (int event = 0; event < MetricManager::kDesignEvents; ++event) {
      const std::string name(engine::NameOf(MetricManager::DESIGN_EVENTS(event)));
      // A listed label wins over the enumerator's name, so JOYSTICK is shown as JYSTICK, while a
      // metric that is not in the map keeps its own name.
      Write("*** Current Metrics " + (labels.contains(event) ? labels.at(event) : name) + ": " +
            std::to_string(metrics.counters[event]));
    }
  };
  const auto device = [&](const Call&) { Write("*** Current Metrics gamepad name: " + metrics.joystickName); };
  Dispatch(command, parameters, "METRICS",
           {{"reset", Exactly(), ": reset metrics", [&](const Call&) { metrics.MetricsReset(); }},
            {"device", Exactly(), ": show gamepad device name:guid", device},
            {"current", Exactly(), ": Show the all metrics", current}});
}

void SendEvent::Execute(const std::string&, const Words& parameters) {
  if (parameters.empty()) return;
  // The id is formatted before it is shown, so the console prints exactly what is launched and not
  // what was typed. Words after the first are ignored.
  const std::string id = FormattedId(parameters[0]);
  Write("Sending event: " + id);
  Core::Events->LaunchEvent(id);
}

void TimescaleCommand::Execute(const std::string&, const Words& parameters) {
  if (parameters.size() != 1) return Write("Command Timescale must be invoked with 1 parameter");
  // Text that gives no finite number leaves this empty and is refused, whereas a number outside
  // the range passes and is clamped at the end: 2.5 becomes 1 and -1 becomes 0.
  const std::optional<float> scale = FiniteNumber(parameters[0]);
  if (!scale) return Write("Parameter must be a float number between 0 and 1.0");
  // The scale is set on the level's configuration, so there has to be a current level before it is
  // dereferenced.
  if (!Core::Logic->CurrentLevelConfig) return Write("There is no level.");
  Core::Logic->CurrentLevelConfig->SetTimeScale(std::clamp(*scale, 0.f, 1.f));
}

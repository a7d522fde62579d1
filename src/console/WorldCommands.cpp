/*
 * Runs the console commands for flags, dialogs, level changes and layout sprites. The flag and
 * dialog commands hand Dispatch a table of subcommands, each with its expected words, help text
 * and handler, while the level and graybox commands read their words themselves. A "load" goes on
 * after Execute returns: the command holds itself in the shared _waiting until OnLevelLoaded
 * fires, then opens the navigation list.
 */
#include "console/WorldCommands.h"

#include "console/NavigationWidget.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/picture/SpriteRenderer.h"
#include "levels/LevelManager.h"
#include "levels/LevelMarkers.h"
#include "levels/SpawnManager.h"
#include "story/DialogData.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"

void FlagCommand::Execute(const std::string& command, const Words& parameters) {
  // Builds a handler for either value, so "set" and "clear" share one body. The inner lambda
  // copies value, because it is used after this outer call has returned.
  const auto set = [this](bool value) {
    return [this, value](const Call& call) {
      // A blank word goes to ValidateParams and leaves the flags as they are; the cast drops its
      // result, so the handler returns void on both paths.
      if (IsBlank(call.words[0])) return void(ValidateParams(call.label, 1, {}));
      Core::Events->SetFlag(call.words[0], value);
      Write("Flag: " + call.words[0] + (value ? " set to true." : " set to false."));
    };
  };
  const auto test = [this](const Call& call) {
    Write("Flag: " + call.words[0] + (Core::Events->GetFlag(call.words[0]) ? " is: true." : " is: false."));
  };
  Dispatch(command, parameters, "FLAG",
           {{"set", Exactly(Word()), " IDFLAG: Set flag to true", set(true)},
            {"clear", Exactly(Word()), " IDFLAG: Set flag to false", set(false)},
            {"test", Exactly(Word()), " IDFLAG: Outputs the current value of flag", test}});
}

void DialogCommand::Execute(const std::string& command, const Words& parameters) {
  const auto list = [this](const Call&) {
    Write("All dialogs ID:");
    for (const DialogObject* dialog : Core::Dialog->GetAllDialogs())
      Write(dialog->id + " - " + dialog->sortDescription);
  };
  // The id is put in upper case before the lookup, so "intro" and "INTRO" start the same dialog.
  const auto start = [this](const Call& call) {
    WriteCommandResult(call.label, Core::Dialog->StartConversation(UpperCase(call.words[0])));
  };
  Dispatch(command, parameters, "DIALOG",
           {{"list", Exactly(), ": List all dialogs", list},
            {"start", Exactly(Word()), " IDDIALOG: Start a dialog", start}});
}

// ---- load

void LoadLevel::Execute(const std::string& command, const Words& parameters) {
  // Leaves before a level name is read, so "loadmenu" needs no parameter.
  if (command == "loadmenu") return Core::Logic->LoadMenuScene(false);
  Words ignored;
  const std::string level = UpperCase(GetSubcommand(parameters, ignored));
  // Checked before anything is registered or prepared, so a mistyped name changes neither the
  // respawn point nor the waiting command.
  if (!Core::LevelManager->HasLevel(level)) return Write("There is no level " + level);
  const bool refused = Core::LevelManager->InsideChangeLevel;  // the respawn point must not move then
  if (command == "load") {
    // Registered even while another change is under way; the list then opens at the next
    // OnLevelLoaded, whichever level that brings.
    ShowListAfterNextLoad();
    if (!refused) Core::SpawnManager->PrepareForSpawnFromEditor();  // a safe place of the last level may be a pit here
  } else if (!refused) {
    UIController::instance->HideAllNotInGameUI();
    Core::SpawnManager->PrepareForCommandSpawn(level);
  }
  Core::LevelManager->ChangeLevel(level, false, true, true);
}

void LoadLevel::ShowListAfterNextLoad() {
  // The same command given twice before a level has loaded must not add its handler twice.
  if (_waiting.get() == this) return;
  _waiting = shared_from_this();
  LevelManager::OnLevelLoaded.Add(this, &LoadLevel::OnLevelLoaded);
}

void LoadLevel::OnLevelLoaded(Level*, Level*) {
  // Takes over what may be the last reference to this command. Clearing _waiting without keeping
  // it could destroy the object before the lines below have finished with it.
  const auto self = std::exchange(_waiting, nullptr);
  LevelManager::OnLevelLoaded.Remove(this, &LoadLevel::OnLevelLoaded);
  Core::UI->NavigationUI->Show(true);
}

// ---- graybox

void Graybox::Execute(const std::string&, const Words& parameters) {
  if (parameters.empty()) return Write("Invalid parameters. Type help for more information.");
  const bool show = parameters[0] == "show";
  // Words other than "show" and "hide" are passed over without an answer.
  if (!show && parameters[0] != "hide") return;
  ShowGraybox(show);
  Write(show ? "Graybox is now showing." : "Graybox is now hidding.");
}

// Static, so it can be used without a command object. Hiding still leaves the sprites of an
// element with showInGame enabled, since the condition is visible or showInGame. The logged count
// is of layout elements, not of sprites.
void Graybox::ShowGraybox(bool visible) {
  const auto elements = engine::Scene::FindAll<LayoutElement>();
  Log::Trace("Decoration", "Modifiying graybox visibility. Visible: " + ConsoleTruth(visible) +
                               " Afecteds: " + std::to_string(elements.size()));
  for (const LayoutElement* element : elements)
    for (auto* sprite : element->Host().GetAllBelow<engine::SpriteRenderer>())
      sprite->SetEnabled(visible || element->showInGame);
}

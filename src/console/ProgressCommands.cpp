/*
 * Lets the console read and change the state of the progress managers, such as achievements, alms,
 * guilt, skills, skins and penitences. An Execute makes a function per subcommand and gives
 * Dispatch a table of word, expected parameters, help and function. Many of these functions hold
 * locals of Execute by reference, so Dispatch has to run the chosen one before it returns. Typed
 * ids are mostly put in upper case before a look-up, and many subcommands that change the game ask
 * ValidatePlayer first.
 */
#include "console/ProgressCommands.h"

#include "core/EventManager.h"
#include "core/util/Text.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "progression/AlmsManager.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/DemakeManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"

void AchievementCommand::Execute(const std::string& command, const Words& parameters) {
  AchievementsManager& all = *Core::AchievementsManager;
  // Makes a row about one achievement from a function that returns the end of its line.
  const auto about = [&](std::function<std::string(const std::string& id, const Call&)> ending) {
    // ending is copied, since about() has returned when the row runs. It is called for a known
    // achievement alone, so a mistyped id reaches none of the changing calls below.
    return [&, ending](const Call& call) {
      const std::string& id = call.words[0];
      const bool known = all.Achievements.contains(UpperCase(id));
      Write("Achievement: " + id + (known ? ending(id, call) : " doesn't exist!"));
    };
  };
  const auto check = about([&](const std::string& id, const Call&) {
    return all.CheckAchievementGranted(id) ? " is granted." : " is not granted.";
  });
  const auto grant = about([&](const std::string& id, const Call&) {
    // Returns before granting, so an achievement is not granted twice from here. Below, the
    // manager is asked again after the grant, so a grant without effect shows in the answer.
    if (all.CheckAchievementGranted(id)) return " is already granted.";
    all.GrantAchievement(id);
    return all.CheckAchievementGranted(id) ? " has been granted." : " hasn't been granted. Something went wrong.";
  });
  const auto clear = about([&](const std::string& id, const Call&) {
    // Checked after the reset in the same way, with the meaning turned round: still granted means
    // that the reset failed.
    all.DebugResetAchievement(id);
    return all.CheckAchievementGranted(id) ? " hasn't been cleared. Something went wrong." : " has been cleared.";
  });
  const auto add = about([&](const std::string& id, const Call& call) {
    // The number comes from the second word, checked against the range 0 to 100; the answer
    // repeats that word as it came.
    all.AddAchievementProgress(id, call.numbers[1]);
    return " has been added a progress of: " + call.words[1];
  });
  const auto progress = about([&](const std::string& id, const Call&) {
    return " has a progress of: " + ConsoleNumber(all.CheckAchievementProgress(id));
  });
  const auto popUp = [&](bool on) {
    // Sets ShowPopUp and picks the answer from the value just set, so the two cannot differ.
    return [&, on](const Call&) { Write((all.ShowPopUp = on) ? "Popup is enabled" : "Popup is disabled"); };
  };
  // Stands behind both Steam rows and changes nothing. Those rows are unchecked, so the answer
  // comes with or without an id.
  const auto noStore = [this](const Call&) { Write("This build is not using Steam"); };
  Dispatch(command, parameters, {"ACHIEVEMENT", Manner::kBareHelp},
           {{"enablepopup", Exactly(), ": Show the popup when achievement is granted", popUp(true)},
            {"disablepopup", Exactly(), ": Dont show the popup when achievement is granted", popUp(false)},
            {"check", Exactly(Word()), " acxx: checks whether the achievement with acxx as its ID is granted or not.",
             check},
            {"grant", Exactly(Word()), " acxx: grants the achievement with acxx as its ID.", grant},
            {"clear", Exactly(Word()), " acxx: clears the progress of the achievement with acxx as its ID.", clear},
            {"clearsteam", kUnchecked, " acxx: clears the progress of the achievement with acxx on Steam.", noStore},
            {"clearall", Exactly(), ": clears the progress of all the achievements.",
             [&](const Call&) { all.DebugReset(); }},
            {"clearsteamall", kUnchecked, ": clears the progress of all the achievements on Steam.", noStore},
            {"addprogress", Exactly(Word(), Float(0, 100)),
             " acxx progress: adds progress (from 0f to 100f) to the achievement with acxx as its ID.", add},
            {"checkprogress", Exactly(Word()), " acxx: checks the progress of the achievement with acxx as its ID.",
             progress}});
}

void AlmsCommand::Execute(const std::string& command, const Words& parameters) {
  AlmsManager& alms = *Core::Alms;
  const auto current = [&](const Call&) {
    Write("Current tears given: " + std::to_string(alms.TearsGiven()));
    Write("Current tier: " + std::to_string(alms.CurentTier()));
    Write("Altar level: " + std::to_string(alms.GetAltarLevel()));
    Write("PrieDieu level: " + std::to_string(alms.GetPrieDieuLevel()));
  };
  const auto list = [&](const Call&) {
    Write("Tears to reach tier:");
    // The counter is raised before it is printed, so tiers are numbered from 1: a list of 100 and
    // 300 gives "Tier 1: 100 tears needed." and "Tier 2: 300 tears needed."
    for (int tier = 0; const int tears : alms.Config->GetTearsList())
      Write(Formatted("Tier %d: %d tears needed.", ++tier, tears));
  };
  const auto consume = [&](const Call& call) {
    const int tears = int(call.numbers[0]);
    // The order matters: there must be a player, then the manager must allow the amount, and then
    // the tears are taken, so a refused amount changes nothing.
    if (!ValidatePlayer()) return;
    if (!alms.CanConsumeTears(tears)) return Write(Formatted("Error can't consume %d tears", tears));
    alms.ConsumeTears(tears);
    Write("Tears consumed.");
  };
  // Writes the given total directly, without asking for a player or CanConsumeTears, so it can
  // also lower the total.
  const auto set = [&](const Call& call) {
    alms.DEBUG_SetTearsGiven(int(call.numbers[0]));
    Write("Alms setted");
  };
  const Takes tears = Exactly(Integer(0, 99999));
  Dispatch(command, parameters, "ALMS",
           {{"current", Exactly(), ": Get current alms and tier", current},
            {"list", Exactly(), ": List all tiers requeriments", list},
            {"consume", tears, " NUMBER: Consume NUMBER of tears", consume},
            {"set", tears, " NUMBER: Set the current alms", set}});
}

void GameModeCommand::Execute(const std::string& command, const Words& parameters) {
  const auto list = [this](const Call&) { WriteEach("Game Mode: ", GameModeManager::GetAllGameModesNames()); };
  const auto current = [this](const Call&) {
    Write("Current Game Mode: " + Core::GameModeManager->GetCurrentGameModeName());
  };
  const auto set = [this](const Call& call) {
    // The name is checked in upper case before the change, so ChangeMode gets a name that exists:
    // "new_game" is looked up as NEW_GAME.
    const std::string mode = UpperCase(call.words[0]);
    if (!GameModeManager::GameModeExists(mode)) return Write("A Game Mode with name: " + mode + " doesn't exist!");
    Core::GameModeManager->ChangeMode(mode);
    Write("Game Mode has been changed to: " + mode);
  };
  Dispatch(command, parameters, {"GAMEMODE", Manner::kBareHelp},
           {{"list", Exactly(), ": get all the possible game modes.", list},
            {"current", Exactly(), ": get the currently active game mode.", current},
            {"set", Exactly(Word()), " GAME_MODE: sets the currently active game mode to a given value.", set}});
}

// Reading the guilt works without a player; resetting and adding need one and change nothing
// otherwise.
void GuiltCommand::Execute(const std::string& command, const Words& parameters) {
  const auto get = [this](const Call&) {
    Write("Current guilt: " + std::to_string(Core::GuiltManager->GetDropsCount()));
  };
  const auto reset = [this](const Call&) {
    if (!ValidatePlayer()) return;
    Core::GuiltManager->ResetGuilt(true);
    Write("Guilt reset to 0.");
  };
  const auto add = [this](const Call&) {
    if (!ValidatePlayer()) return;
    Core::GuiltManager->AddGuilt();
    Write("Guilt added.");
  };
  Dispatch(command, parameters, "GUILT",
           {{"get", Exactly(), ": Get the level of guilt", get},
            {"reset", Exactly(), ": Reset guilt to 0", reset},
            {"add", Exactly(), ": Add guilt to current position", add}});
}

void SkillCommand::Execute(const std::string& command, const Words& parameters) {
  SkillManager& skills = *Core::SkillManager;
  const auto list = [&](const Call&) {
    Write("*** All skills:");
    // The highest tier is included, hence <=. A tier without skills gets no heading, so gaps in
    // the numbering stay out of the list.
    for (int tier = 0; tier <= skills.GetMaxSkillsTier(); ++tier) {
      if (!skills.GetSkillsByTier(tier).empty()) Write("Tier " + std::to_string(tier));
      for (const auto& skill : skills.GetSkillsByTier(tier))
        Write("  " + skill->id + "  -- " + skill->caption + (skill->unlocked ? " (Unlocked)" : " (Locked)"));
    }
  };
  // Brings both directions to one result, so one() and all() need a bool instead of two versions
  // each.
  const auto set = [&](const std::string& id, bool unlocked) {
    return unlocked ? skills.UnlockSkill(id, true) : skills.LockSkill(id);
  };
  const auto one = [&](bool unlocked) {
    return [&, unlocked](const Call& call) {
      if (ValidatePlayer()) WriteCommandResult(call.label, set(UpperCase(call.words[0]), unlocked));
    };
  };
  const auto all = [&](bool unlocked) {
    return [&, unlocked](const Call&) {
      if (!ValidatePlayer()) return;
      // Skills that are already in the wanted state are passed over, so the manager hears of real
      // changes alone. Tiers go upwards for locking too.
      for (int tier = 0; tier <= skills.GetMaxSkillsTier(); ++tier)
        for (const auto& skill : skills.GetSkillsByTier(tier))
          if (skill->unlocked != unlocked) set(skill->id, unlocked);
      if (unlocked) Write("All skills unlocked");
    };
  };
  const auto show = [this](const Call&) {
    if (ValidatePlayer()) UIController::instance->ShowUnlockSKill();
  };
  Words ignored;
  // The subcommand is read here for this message alone; Dispatch gets the parameters whole. For
  // "skill foo" the text is "Command skill foo is unknow".
  const std::string unknown = "Command skill " + GetSubcommand(parameters, ignored) + " is unknow";
  Dispatch(command, parameters, {"SKILL", false, unknown},
           {{"list", Exactly(), ": List all skills and the current status", list},
            {"lock", Exactly(Word()), " SKILLNAME: Locks the skill SKILLNAME", one(false)},
            {"lockall", Exactly(), ": Locks all the skills", all(false)},
            {"unlock", Exactly(Word()), " SKILLNAME: Unlocks the skill SKILLNAME", one(true)},
            {"unlockall", Exactly(), ": Unlocks all skills", all(true)},
            {"showui", Exactly(), ": Show the unlock UI", show}});
}

// ---- skin

void SkinCommand::UnlockAllColorPalettes() {
  ColorPaletteManager& skins = *Core::ColorPaletteManager;
  // The worn skin is noted before the loop and set again after it, so that the player keeps it
  // whatever the unlocking does to the current one.
  const std::string worn = skins.GetCurrentColorPaletteId();
  for (const std::string& id : skins.GetAllColorPalettesId()) skins.UnlockColorPalette(id, false);
  skins.SetCurrentSkinToSkinSettings(worn);
}

// DEFAULT_SKIN is left out, so there is still a skin to wear when the others are locked.
void SkinCommand::LockAllColorPalettes() {
  for (const std::string& id : Core::ColorPaletteManager->GetAllColorPalettesId())
    if (id != ColorPaletteManager::DEFAULT_SKIN) Core::ColorPaletteManager->LockColorPalette(id);
}

void SkinCommand::Execute(const std::string& command, const Words& parameters) {
  ColorPaletteManager& skins = *Core::ColorPaletteManager;
  // Looks for the exact id, so callers pass it in upper case.
  const auto exists = [&](const std::string& id) { return std::ranges::count(skins.GetAllColorPalettesId(), id) > 0; };
  const auto list = [&](const Call&) { WriteEach("Skin ID: ", skins.GetAllColorPalettesId()); };
  const auto unlocked = [&](const Call&) { WriteEach("Skin UNLOCKED ID: ", skins.GetAllUnlockedColorPalettesId()); };
  const auto get = [&](const Call&) { Write("Current Skin ID: " + skins.GetCurrentColorPaletteId()); };
  const auto set = [&](const Call& call) {
    const std::string id = UpperCase(call.words[0]);
    exists(id) ? skins.SetCurrentColorPaletteId(id) : Write("Skin ID '" + id + "' doesn't exist.");
  };
  const auto change = [&](bool unlock) {
    return [&, unlock](const Call& call) {
      const std::string id = UpperCase(call.words[0]);
      // "ALL" is tested before exists(), which would turn it down as an unknown id. It also
      // returns before the line about a single skin.
      if (id == "ALL") return unlock ? UnlockAllColorPalettes() : LockAllColorPalettes();
      if (!exists(id)) return Write("A skin with ID: " + id + " doesn't exist!");
      unlock ? skins.UnlockColorPalette(id, true) : skins.LockColorPalette(id);
      Write("Skin with ID: " + id + (unlock ? " has been unlocked." : " has been locked."));
    };
  };
  Dispatch(command, parameters, {"SKIN", Manner::kBareHelp},
           {{"list", Exactly(), ": get all the possible SKIN_IDs.", list},
            {"listunlocked", Exactly(), ": get all the unlocked SKIN_IDs.", unlocked},
            {"get", Exactly(), ": get the current SKIN_ID.", get},
            {"set", Exactly(Word()), ": set the current skin with a given SKIN_ID.", set},
            {"unlock", Exactly(Word()), " [SKIN_ID | ALL]: unlocks the skin with SKIN_ID or all of them", change(true)},
            {"lock", Exactly(Word()), " [SKIN_ID | ALL]: locks the skin with SKIN_ID or all of them", change(false)}});
}

void PenitenceCommand::Execute(const std::string& command, const Words& parameters) {
  constexpr const char* kNone = "There is no penitence currently active!";
  using Manager = PenitenceManager;
  Manager& penitences = *Core::PenitenceManager;
  // Serves both "penitence activate pe01" and the short "penitence pe01". The id is checked before
  // the player, and the change comes after both.
  const auto activate = [&](const std::string& typed) {
    const std::string id = UpperCase(typed);
    if (!penitences.CheckPenitenceExists(id)) return Write("A penitence with name: " + id + " doesn't exist!");
    if (!ValidatePlayer()) return;
    penitences.ActivatePenitence(id);
    Write("Penitence '" + id + "' has been activated.");
  };
  const auto current = [&](const Call&) {
    const IPenitence* active = penitences.GetCurrentPenitence();
    Write(active ? "Current Penitence: " + std::string(active->Id()) : kNone);
  };
  // how is the method that ends the penitence and done the word for it in the answer, so three
  // rows share the same checks. With no active penitence the method is not called.
  const auto end = [&](void (Manager::*how)(), const char* done) {
    return [&, how, done](const Call&) {
      // Taken before the call, since afterwards the manager may have no current penitence to name.
      // The object has to outlive the call, as its id is read below.
      const IPenitence* active = penitences.GetCurrentPenitence();
      if (!active) return Write(kNone);
      if (!ValidatePlayer()) return;
      (penitences.*how)();
      Write("Previously current penitence '" + std::string(active->Id()) + "' has been " + done + ".");
    };
  };
  // which is a getter of the manager, called when the row runs, so the list is up to date. If it
  // is empty, none is written and the loop has nothing to do.
  const auto list = [&](Manager::Penitences (Manager::*which)() const, const char* label, const char* none) {
    return [&, which, label, none](const Call&) {
      if ((penitences.*which)().empty()) Write(none);
      for (const auto& penitence : (penitences.*which)()) Write(label + std::string(penitence->Id()));
    };
  };
  Words rest;
  // Has to come before Dispatch, whose table has no row for an id. No word in that table starts
  // with "pe", so none is caught by this. The id must stand alone: ValidateParams is told to
  // expect 0 further words.
  if (const std::string word = GetSubcommand(parameters, rest); word.starts_with("pe")) {
    if (ValidateParams(command + " " + word, 0, rest)) activate(word);
    return;
  }
  Dispatch(
      command, parameters, {"PENITENCE", Manner::kBareHelp},
      {{"current", Exactly(), ": gets the currently active penitence, if any.", current},
       {"activate", Exactly(Word()), " PEXX: activates the penitence with the given id.",
        [&](const Call& call) { activate(call.words[0]); }},
       {"deactivate", Exactly(), ": deactivates the currently active penitence.",
        end(&Manager::DeactivateCurrentPenitence, "deactivated")},
       {"abandon", Exactly(), ": abandons the currently active penitence.",
        end(&Manager::MarkCurrentPenitenceAsAbandoned, "marked as abandoned")},
       {"complete", Exactly(), ": completes the currently active penitence.",
        end(&Manager::MarkCurrentPenitenceAsCompleted, "marked as completed")},
       {"listall", Exactly(), ": lists all the penitences.",
        list(&Manager::GetAllPenitences,
             "Penitence: ", "Something went wrong! It seems that there are no penitences.")},
       {"listabandoned", Exactly(), ": lists all the abandoned penitences.",
        list(&Manager::GetAllAbandonedPenitences, "Abandoned penitence: ", "There are no abandoned penitences.")},
       {"listcompleted", Exactly(), ": lists all the completed penitences.",
        list(&Manager::GetAllCompletedPenitences, "Completed penitence: ", "There are no completed penitences.")}});
}

void VevidaCommand::Execute(const std::string& command, const Words& parameters) {
  EventManager& quest = *Core::Events;
  const auto status = [&](const Call&) {
    Write("Vevida started: " + ConsoleTruth(quest.IsVevidaQuestStarted));
    Write("Vevida finished: " + ConsoleTruth(quest.IsVevidaQuestFinished));
    Write("Vevida current portal: " + quest.VevidaCurrentScenePortal);
    Write("Vevida closed portals: " + std::to_string(quest.VevidaClosedPortals.size()));
    // Writes a line per closed portal, so after a count of 0 none follows.
    WriteEach("   Portal from scene ", quest.VevidaClosedPortals);
  };
  // Wraps an operation of the quest: with no player it is not run, and its bool becomes the result
  // of the command. operation is copied because step() has returned by then.
  const auto step = [this](std::function<bool()> operation) {
    return [this, operation](const Call& call) {
      if (ValidatePlayer()) WriteCommandResult(call.label, operation());
    };
  };
  // A single empty word counts as no words at all, so it is not taken for an unknown subcommand.
  Dispatch(command, parameters == Words{""} ? Words() : parameters, "VEVIDA",
           {{"status", Exactly(), ": Write the quest status", status},
            {"start", Exactly(), ": Start vevida quest", step([&] { return quest.StartVevidaQuest(); })},
            {"end", Exactly(), ": End vevida quest", step([&] { return quest.FinishVevidaQuest(); })},
            {"activateportal", Exactly(), ": Start the next vevida portal and teleport",
             step([&] { return quest.ActivateVevidaPortalAndTeleport(true); })},
            {"deactivateportal", Exactly(), ": End the current portal and teleport outside",
             step([&] { return quest.EndVevidaPortalAndReturn(true); })},
            {"gotogoal", Exactly(), "", step([&] { return quest.TeleportZerizazuToGoal(); })}});
}

void TutorialsCommand::Execute(const std::string& command, const Words& parameters) {
  std::vector<Tutorial*> tutorials = engine::Assets::All<Tutorial>("Tutorial/");
  // Tutorials with the same order stay as they were loaded. Both the list and the search below go
  // by this sequence.
  std::ranges::stable_sort(tutorials, {}, &Tutorial::order);
  const auto list = [&](const Call&) {
    Write("Available tutorials:");
    for (const Tutorial* tutorial : tutorials) Write(tutorial->id + ": " + tutorial->description);
  };
  const auto show = [&](const Call& call) {
    // The start of an id is enough, in either case, and the first match by order wins: with ids
    // JUMP and JUMP_HIGH the word "jump" fits both, and the one with the lower order is shown.
    // void drops the result of Start, so that the function returns nothing on both ways.
    for (const Tutorial* tutorial : tutorials)
      if (UpperCase(tutorial->id).starts_with(UpperCase(call.words[0])))
        return void(Core::Instance()->Start(Core::TutorialManager->ShowTutorial(tutorial->id, true)));
    Write("Unknown tutorial: " + call.words[0]);
  };
  // Kept under a name because the words of the rows are compared with the first parameter before
  // Dispatch gets them.
  const std::vector<Subcommand> rows = {{"show", Exactly(Word()), " TUTORIAL_ID: Show TUTORIAL_ID tutorial", show},
                                        {"list", kUnchecked, ": Show tutorials list", list}};
  // A first word that is not in the rows is dropped with the rest, so an unknown subcommand is
  // treated like none at all. The test for empty comes first, since parameters[0] needs a word.
  Dispatch(command,
           !parameters.empty() && std::ranges::count(rows, parameters[0], &Subcommand::word) ? parameters : Words(),
           "tutorial", rows);
}

void SaveGameCommand::Execute(const std::string& command, const Words& parameters) {
  const auto load = [this](const Call& call) {
    const int slot = int(call.numbers[0]);
    // LoadGame is reached for a slot that exists and not otherwise. Unlike saving, loading does
    // not ask for a player.
    if (!Core::Persistence->ExistSlot(slot)) return Write(Formatted("Slot %d not found", slot));
    Core::Persistence->LoadGame(slot);
  };
  const auto save = [this](const Call& call) {
    if (ValidatePlayer()) Core::Persistence->SaveGame(int(call.numbers[0]), true);
  };
  const auto plus = [](const Call&) { Core::Persistence->HACK_EnableNewGamePlusInCurrent(); };
  Dispatch(command, parameters, "SAVEGAME",
           {{"load", Exactly(Integer(0, 10)), " SLOT: Loads the current game to slot", load},
            {"save", Exactly(Integer(0, 10)), " SLOT: Save the current game to slot", save},
            {"enablenewgameplus", Exactly(), ": Enable new game plus in this slot.", plus}});
}

void DemakeCommand::Execute(const std::string& command, const Words& parameters) {
  const auto enter = [this](const Call&) {
    if (ValidatePlayer()) Core::DemakeManager->StartDemakeRun();
  };
  Dispatch(command, parameters, {"DEMAKE", Manner::kBareHelp}, {{"enter", Exactly(), ": enter the demake.", enter}});
}

void BossRushCommand::Execute(const std::string& command, const Words& parameters) {
  BossRushManager& rush = *Core::BossRushManager;
  const auto start = [&](const Call& call) {
    BossRushCourseId course;
    BossRushCourseMode mode;
    // Both enums are without a value until EnumFrom fills them, so a failed name must return
    // before StartCourse reads them. The names are matched in upper case, and the answer repeats
    // the word as it came.
    if (!engine::EnumFrom(UpperCase(call.words[0]), course)) return Write("There is no course " + call.words[0]);
    if (!engine::EnumFrom(UpperCase(call.words[1]), mode)) return Write("There is no difficulty " + call.words[1]);
    if (ValidatePlayer()) rush.StartCourse(course, mode, -1);
  };
  // Guards the four rows that need a running course, "hub", "next", "golast" and "end"; outside a
  // run they write a line and do nothing else. step is copied, as inRun() has returned when the
  // row runs.
  const auto inRun = [&](std::function<void()> step) {
    return [&, step](const Call&) { rush.IsRunning() ? step() : Write("No course is running."); };
  };
  const auto unlock = [&](const Call& call) {
    // A false result is reported as an unknown course; success writes nothing here.
    if (!rush.DEBUGUnlockCourse(UpperCase(call.words[0]))) Write("There is no course " + call.words[0]);
  };
  Dispatch(
      command, parameters, {"BOSS RUSH", Manner::kBareHelp},
      {{"start", Exactly(Word(), Word()), " course_x y: starts the x boss rush course with the difficulty y.", start},
       {"hub", Exactly(), ": loads the hub scene.", inRun([&] { rush.LoadHub(true); })},
       {"next", Exactly(), ": loads the next course scene.", inRun([&] { rush.LoadCourseNextScene(); })},
       {"golast", Exactly(), ": goes to last boss.", inRun([&] { rush.LoadLastScene(); })},
       {"end", Exactly(), ": ends the current boss rush run if any, showing the results.",
        inRun([&] { rush.EndCourse(true); })},
       {"printscore", Exactly(), ": prints in the console the current score.",
        [&](const Call&) { rush.LogHighScoreObtained(); }},
       {"unlock", Exactly(Word()), " course_x: unlocks course_x.", unlock}});
}

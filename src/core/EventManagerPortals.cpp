// Vevida's portal quest. Its state is saved with the flags, in EventManager.cpp.
#include <algorithm>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"

// Answers false so that a caller can log the reason and leave in one statement.
static bool RefuseQuestStep(const std::string& reason) {
  engine::Error(reason);
  return false;
}

bool EventManager::StartVevidaQuest() {
  if (IsVevidaQuestStarted) return RefuseQuestStep("*** StartVevidaQuest. quest was started");
  if (IsVevidaQuestFinished) return RefuseQuestStep("*** StartVevidaQuest. quest was finished");
  IsVevidaQuestStarted = true;
  return true;
}

bool EventManager::CheckStatusVevidaQuest() const {
  // This is no silent query: each negative answer logs an error. IsVevidaPortalEnabled tests the
  // same two marks without logging.
  if (!IsVevidaQuestStarted) return RefuseQuestStep("*** VevidaQuest. quest was not started");
  if (IsVevidaQuestFinished) return RefuseQuestStep("*** EndVevidaQuest. quest was finished");
  return true;
}

bool EventManager::FinishVevidaQuest() {
  if (!CheckStatusVevidaQuest()) return false;
  // The started mark stays set, so a finished quest has both marks and StartVevidaQuest refuses to
  // begin it again.
  IsVevidaQuestFinished = true;
  return true;
}

bool EventManager::IsPortalClosed(const std::string& levelName) const {
  return std::ranges::find(VevidaClosedPortals, levelName) != VevidaClosedPortals.end();
}

bool EventManager::IsVevidaPortalEnabled(const std::string& levelName) const {
  return IsVevidaQuestStarted && !IsVevidaQuestFinished && !IsPortalClosed(levelName);
}

// ---- in and out

bool EventManager::ActivateVevidaPortalAndTeleport(bool UseFade) {
  if (!CheckStatusVevidaQuest()) return false;
  if (!VevidaCurrentScenePortal.empty())
    engine::Warn("ActivateVevidaPortalAndTeleport and have current portal " + VevidaCurrentScenePortal);
  // The number of closed portals is the index of the next challenge: with two closed, Scenes[2]
  // follows. Anything that adds to or removes from that list therefore shifts the sequence.
  const size_t next = VevidaClosedPortals.size();
  if (!VevidaQuest || next >= VevidaQuest->Scenes.size())
    return RefuseQuestStep("ActivateVevidaPortalAndTeleport no more portals in quest");
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  if (IsPortalClosed(level)) return RefuseQuestStep("ActivateVevidaPortalAndTeleport " + level + " is closed.");

  // The level is kept twice. The first copy marks a challenge as under way and is cleared on
  // leaving it; the second outlasts that, so a cancelled challenge knows where to return.
  VevidaCurrentScenePortal = VevidaCurrentScenePortalToReturn = level;
  // Ending or cancelling a challenge doesn't unsubscribe, so removing first keeps repeated entries
  // from piling up listeners.
  Core::GameModeManager->OnEnterMenuMode.Remove(this, &EventManager::ClearVevidaChallengeSpawn);
  Core::GameModeManager->OnEnterMenuMode.Add(this, &EventManager::ClearVevidaChallengeSpawn);
  VevidaCurrentSceneDestination = VevidaQuest->Scenes[next];
  Core::SpawnManager->SpawnFromVevida(VevidaCurrentSceneDestination, "", UseFade);
  return true;
}

bool EventManager::EndVevidaPortalAndReturn(bool useFade) {
  if (!CheckStatusVevidaQuest()) return false;
  if (VevidaCurrentScenePortal.empty())
    return RefuseQuestStep("EndThisActivatePortalAndGetScene and don't have current portal");
  // A portal that is already closed isn't added again, as a duplicate would skip a challenge and
  // finish the quest early. The return itself goes ahead.
  if (IsPortalClosed(VevidaCurrentScenePortal))
    engine::Error("EndThisActivatePortalAndGetScene: Portal " + VevidaCurrentScenePortal +
                  " was closed and want to close again");
  else
    VevidaClosedPortals.push_back(VevidaCurrentScenePortal);
  const VevidasConfig& quest = *VevidaQuest;
  // Each challenge won closes one portal, so with five scenes the fifth closing finishes the
  // quest.
  if (VevidaClosedPortals.size() == quest.Scenes.size()) FinishVevidaQuest();
  VevidaCurrentScenePortal = VevidaCurrentSceneDestination = "";

  // Counted after the closing above: with the default names, the first win sets VEVIDA_CHALLENGE_1
  // and VEVIDA_CHALLENGE_1_RETURN besides the cutscene flag. They are set before the level change
  // is requested.
  const std::string won = quest.PortalFlagPrefix + std::to_string(VevidaClosedPortals.size());
  for (const std::string& flag : {quest.CutsceneFlag, won, won + quest.PortalFlagSufix}) SetFlag(flag, true);
  UIController::instance->HideVevidaTimer();
  Core::LevelManager->ChangeLevelAndPlayEvent(quest.PortalSceneName, quest.PortalScriptEventName, true, useFade, false,
                                              {}, true);
  return true;
}

bool EventManager::CancelVevidaPortalAndReturn(bool useFade) {
  if (!CheckStatusVevidaQuest()) return false;
  if (VevidaCurrentScenePortal.empty())
    return RefuseQuestStep("CancelVevidaPortalAndReturn and don't have current portal");
  // AreInVevidaLevel is false from here on. No portal is closed, so the next activation offers the
  // same challenge again.
  VevidaCurrentScenePortal = VevidaCurrentSceneDestination = "";
  UIController::instance->HideVevidaTimer();
  Core::SpawnManager->SpawnFromVevida(VevidaCurrentScenePortalToReturn, "", useFade);
  return false;
}

bool EventManager::TeleportZerizazuToGoal() {
  if (!CheckStatusVevidaQuest()) return false;
  // Outside a challenge the search is skipped and goal stays null, so that case and a level
  // without a GoalPoint share one refusal.
  const engine::Object* goal = AreInVevidaLevel() ? engine::Scene::FindNamed("GoalPoint") : nullptr;
  if (!goal) return RefuseQuestStep("TeleportZerizazuToGoal and we are not in Vevida Level!");
  Core::Logic->Zerizazu->Teleport(goal->Position());
  return true;
}

void EventManager::ClearVevidaChallengeSpawn() {
  // Unsubscribes itself, so it runs once per activation. Unlike a cancel, it also forgets the
  // level to return to.
  Core::GameModeManager->OnEnterMenuMode.Remove(this, &EventManager::ClearVevidaChallengeSpawn);
  VevidaCurrentScenePortal = VevidaCurrentScenePortalToReturn = VevidaCurrentSceneDestination = "";
}

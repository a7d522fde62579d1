/*
 * Lets scripts change, watch and move the player. Changes that must last as long as a level go
 * through UntilAnotherLevel, which repeats them when the same level loads again and undoes them
 * when another does. Full life and fervour are kept by sequences that run on the script and refill
 * once a frame. Code that runs later and touches the player first tests that there is one, and the
 * tables at the end tie these helpers to the names scripts use.
 */
#include <limits>
#include <map>

#include "actions/Actions.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "inventory/InventoryManager.h"
#include "player/AnimatorInyector.h"
#include "player/abilities/Dash.h"
#include "player/abilities/DrivePlayer.h"
#include "player/abilities/Healing.h"
#include "player/prayers/FervourPenance.h"
#include "player/prayers/PrayerUse.h"
#include "player/sword/VerticalAttack.h"
#include "ui/UIController.h"

namespace actions {
namespace {

// Undoes changes to the player when another level has loaded. The same level brings a new player, who is changed again.
// It outlives the scripts, which leave with their level.
class UntilAnotherLevel : public engine::Referable {
 public:
  // While a change of that name is in force its first undo step is kept, since that one knows the original value.
  static void Add(std::string_view name, std::function<void()> change, std::function<void()> undo) {
    // Made by the first call, which is also when the listener for loaded levels is added; later
    // calls share it.
    static UntilAnotherLevel self;
    // Runs even if the name is already known, and before "change" is moved from below.
    change();
    // An existing entry is left as it is and only its level is set again. If DisableStuntFall runs
    // twice, the second call reads a limit that is already infinite; keeping its undo step would
    // make that permanent.
    self._changes.try_emplace(name, Change{{}, std::move(change), std::move(undo)}).first->second.level =
        Core::LevelManager->GetCurrentLevelName();
  }

 private:
  struct Change {
    // The level in which the change was last asked for, compared by name on each load.
    std::string level;
    std::function<void()> again, undo;
  };
  UntilAnotherLevel() { LevelManager::OnLevelLoaded.Add(this, &UntilAnotherLevel::OnLevelLoaded); }
  void OnLevelLoaded(Level*, Level* loaded) {
    // The predicate does the work as well as choosing what to erase. A change made in level A is
    // applied again when A loads, and when B loads it is undone and forgotten, so each undo runs
    // once.
    std::erase_if(_changes, [loaded](const auto& entry) {
      const bool stays = entry.second.level == loaded->LevelName;
      stays ? entry.second.again() : entry.second.undo();
      return !stays;
    });
  }
  // The keys are views and do not own their text. Names must outlive the entry, as the string
  // literals passed here do.
  std::map<std::string_view, Change> _changes;
};

// Takes a pointer to a member and not the ability itself, so each call finds the ability of the
// player who exists then, including the new one after a reload. The result is a function without
// parameters, ready for a table row.
template <class T>
auto DisableAbility(std::string_view name, engine::Ref<T> Zerizazu::*ability) {
  return [=] {
    const auto enable = [ability](bool on) {
      if (const Zerizazu* player = Core::Logic->Zerizazu; player && player->*ability)
        (player->*ability)->SetEnabled(on);
    };
    UntilAnotherLevel::Add(
        name, [enable] { enable(false); }, [enable] { enable(true); });
  };
}

// No finite falling speed can exceed an infinite limit.
void DisableStuntFall() {
  const auto limitTo = [](float speed) {
    if (Core::Logic->Zerizazu) Player().AnimatorInyector->MaxVSpeedFallStunt = speed;
  };
  // The usual limit is read while the arguments are built, before Add applies the change; read any
  // later, it would already be infinite.
  UntilAnotherLevel::Add(
      "DisableStuntFall", [limitTo] { limitTo(std::numeric_limits<float>::infinity()); },
      [limitTo, usual = Player().AnimatorInyector->MaxVSpeedFallStunt] { limitTo(usual); });
}

void DisableInventoryAndUnequip() {
  UntilAnotherLevel::Add(
      "DisableInventoryAndUnequip", [] { UIController::instance->CanOpenInventory = false; },
      [] { UIController::instance->CanOpenInventory = true; });
  // Taking things off stands outside Add, so a later load neither repeats it nor puts them back.
  // Relics and swords are not touched here.
  Core::InventoryManager->RemoveBeads();
  Core::InventoryManager->RemovePrayers();
}

// Works through a pointer to the script's own field, which must stay valid while this runs;
// setting the field to false ends the loop at its next check.
engine::Sequence KeepFervourFull(engine::ScriptValue<bool>* keepRefilling) {
  while (*keepRefilling) {
    if (Core::Logic->Zerizazu) Stats().Fervour.SetToCurrentMax();
    co_await engine::NextFrame();
  }
}

// The level name is taken by value because the sequence goes on after the call that started it,
// when a reference might point to nothing.
engine::Sequence KeepLifeFull(std::string level) {
  co_await engine::NextFrame();
  // Ends by itself once the current level has another name; reloading the same level does not
  // satisfy that test.
  while (Core::LevelManager->GetCurrentLevelName() == level) {
    if (Core::Logic->Zerizazu) Stats().Life.SetToCurrentMax();
    co_await engine::NextFrame();
  }
}

void ResetVodoDizuv() {
  engine::LevelScript::Broadcast("ON HW RESET");
  Stats().Refill();
  Stats().Fervour.SetToCurrentMax();
  Player().Physics->Enable2DCollision(true);
  // Not every player has the plunge, and it is stopped only while it is being cast.
  if (const auto& plunge = Player().VerticalAttack; plunge && plunge->Casting()) plunge->StopCast();
}

void RideElevator(bool physics, Target elevator) {
  engine::Object& body = Player().Host();
  if (physics) {
    // The height is set to zero while the elevator is still the parent, so it is the elevator's
    // height. With an upright, unscaled elevator at 12, the player ends up at 12. After SetParent
    // the same line would mean height 0 in the world.
    body.SetLocalPosition({body.LocalPosition().x, 0, body.LocalPosition().z});
    // The body has just been moved by hand, so the controller must forget where it was before.
    Player().PlatformCharacterController->ResetPreviousPosition();
  }
  body.SetParent(physics ? nullptr : elevator.Get());
  // Physics comes back only after the body is placed and detached, and goes off only after it is
  // attached.
  Player().Physics->EnablePhysics(physics);
}

// Raises "yes" once, as soon as the condition holds. With "onlyOnce" it asks at the start alone, and may raise "no".
auto WatchPlayer(bool (*holds)()) {
  return [holds](ScriptAction& action, bool onlyOnce, Event yes, Event no) {
    // If the condition holds at the start, "yes" is raised at once, whatever onlyOnce says.
    if (holds()) return action.Raise(yes);
    if (onlyOnce) return action.Raise(no);
    // The raised flag lives in the lambda, so each run of the step starts afresh. After the event
    // the function is still called every frame but returns immediately.
    action.EachFrame([&action, &yes, holds, raised = false]() mutable {
      if (raised || !Core::Logic->Zerizazu || !holds()) return;
      raised = true;
      action.Raise(yes);
    });
  };
}

const ScriptCall kPlayerRows[] = {
    {"EnableUnlimitedFervour",
     "Keeps the fervour full until any level is loaded.",
     {{"keepRefilling", true}},
     [](ScriptAction& action, Field<bool> keepRefilling) {
       // Overwrites what the script gave, since the loop would stop at once on false.
       keepRefilling = true;
       // Started on the script and not on the action, which finishes a few lines further down.
       action.Script().Start(KeepFervourFull(&keepRefilling));
       action.ListenOnce(LevelManager::OnLevelLoaded, [&](Level*, Level*) { keepRefilling = false; });
       action.Finish();
     }},
    {"SetZerizazuInvincible",
     "Keeps the life full while this level lasts. False does not end that.",
     {"isInvincible", Unread("currentLevelName")},
     [](ScriptAction& action, bool invincible) {
       // The name of the current level is fixed here and becomes the condition for the refilling
       // to go on.
       if (invincible) action.Script().Start(KeepLifeFull(Core::LevelManager->GetCurrentLevelName()));
       action.Finish();
     }},
    {"ResetVodoDizuv", "Broadcasts ON HW RESET, fills life, fervour and flasks, and ends a plunge.", &ResetVodoDizuv},
    {"EnableZerizazuPhysics", "Switches the player's controller on again, after a boss's death has switched it off.",
     [] { Player().Physics->EnablePhysics(true); }},
    {"PlayZerizazuState",
     "Plays a state of the player's animation graph.",
     {"state"},
     [](std::string state) { Player().Animator->Play(engine::AnimatorId(state)); }},
    {"DisableZerizazuBloodPenance", "No blood penance until another level.",
     DisableAbility("DisableZerizazuBloodPenance", &Zerizazu::Penance)},
    {"DisableZerizazuHealing", "No flasks until another level.",
     DisableAbility("DisableZerizazuHealing", &Zerizazu::Healing)},
    {"DisableZerizazuPrayers", "No prayers until another level.",
     DisableAbility("DisableZerizazuPrayers", &Zerizazu::PrayerCast)},
    {"DisableStuntFall", "No fall stuns until another level.", {Unread("oldMaxVSpeedFallStunt")}, &DisableStuntFall},
    {"DisableInventoryAndUnequip", "Takes off beads and prayer; the inventory stays shut until another level.",
     &DisableInventoryAndUnequip},
    {"PlayerUseHealing", "Makes the player drink a flask. Never finishes.",
     [](ScriptAction&) { Player().Healing->Cast(); }},
};
const ScriptTable kPlayerTable("The player", kAction, kPlayerRows);

const ScriptCall kPlayerBodyRows[] = {
    {"BlockDash",
     "Never finishes; ends the player's dash when the state is left.",
     {Unread("zerizazu"), Unread("dialogStart"), Unread("startdialog")},
     [](ScriptAction& action) {
       // The player is taken when the state is entered, so the exit ends the dash of that player
       // and does not look up another.
       action.AtExit([player = Core::Logic->Zerizazu] {
         if (player) player->Dash->StopCast();
       });
     }},
    {"DrivePlayer",
     "Walks the player to an object and finishes there. Without one it only turns him, and never finishes.",
     {"Destination", "FinalPlayerOrientation"},
     [](ScriptAction& action, Target destination, EntityOrientation facing) {
       if (!destination) return Player().SetOrientation(facing, true, false);
       // Listens before the walk begins, in case the player is already there and stops at once.
       action.ListenOnce(Player().DrivePlayer->OnStopMotion, [&] { action.Finish(); });
       Player().DrivePlayer->MoveToPosition(destination->Position(), facing);
     }},
    {"ZerizazuOnElevator",
     "False fixes the player to an object; true sets him down at its height.",
     {"enableZerizazuPhysics", "parentToElement"},
     &RideElevator},
    {"PlayerGrounded",
     "Raises its event once the player stands; with CheckOnlyOnce it branches at once. Never finishes.",
     {"CheckOnlyOnce", "IsGrounded", "IsNotGrounded", Unread("alreadyTriggeredAnEvent")},
     WatchPlayer([] { return Player().Status.IsGrounded; })},
    {"PlayerVerticalAttack",
     "Like PlayerGrounded, for a plunge.",
     {"CheckOnlyOnce", "IsVerticalAttacking", "IsNotVerticalAttacking", Unread("alreadyTriggeredAnEvent")},
     WatchPlayer([] { return Player().VerticalAttack && Player().VerticalAttack->Casting(); })},
};
const ScriptTable kPlayerBodyTable("The player", kOlderAction, kPlayerBodyRows);

const ScriptCall kPoseRows[] = {
    {"SetDialogueMode",
     "Makes the player stand and listen, or ends that.",
     {"IsDialogueMode", "PlaySheathedAnimDirectly", Unread("_sheathedAnim")},
     [](bool listens, bool sheathedAtOnce) {
       if (sheathedAtOnce) Player().Animator->Play("SheathedToIdle");
       // Playing the animation directly implies the pose: with IsDialogueMode false and
       // PlaySheathedAnimDirectly true, it is still switched on.
       SetDialoguePose(listens || sheathedAtOnce);
     }},
};
const ScriptTable kPoseTable("The player", "", kPoseRows);

}  // namespace
}  // namespace actions

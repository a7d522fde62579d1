/*
 * Holds the calls with which a script waits for something in the game. A typical row subscribes to
 * an event when the script enters it, may store the object concerned in an output field, and then
 * finishes with the script's event. Three helpers build such functions: they run once, while the
 * table is set up, and what they return runs for each script that waits. Listening starts with the
 * call, so what happened earlier does not count.
 */
#include "actions/Actions.h"
#include "core/EventManager.h"
#include "core/util/Text.h"
#include "levels/Region.h"
#include "story/Cinematics.h"
#include "world/breakables/BreakableObject.h"
#include "world/interactables/Interactable.h"
#include "world/mechanisms/ActionableSwitch.h"

namespace actions {
namespace {

constexpr const char* kWaiting = "Waiting for the game";

// The ids arrive in upper case with "_" for blanks; the name is compared as it is written.
auto WaitForFlag(bool wanted) {
  // The current value of the flag is not looked at: a flag that is already true does not finish
  // FlagRaised, which needs a change to come.
  return [wanted](ScriptAction& action, Field<Text> name, Event onSuccess) {
    // wanted is copied because the function object that holds it may be gone when the flag
    // changes, as in ActionableSwitchOrFlagRaised. The name is held by reference and read at each
    // change.
    action.Listen(Core::Events->OnFlagChanged, [&, wanted](const Text& id, bool value) {
      // Changes of other flags, and changes to the opposite value, leave the script waiting.
      // FlagDropped, for instance, passes over its flag being set to true.
      if (value == wanted && id == name.Get()) action.Finish(onSuccess);
    });
  };
}

auto WaitForEntity(Core::EntityEvent& source) {
  // Only a reference to the event is bound while the table is built. It is used when a script
  // runs, so the order in which source files set up their globals does not matter here.
  return [&source](ScriptAction& action, Field<Target> output, Event onSuccess) {
    action.Listen(source, [&](Entity* entity) {
      // Stored before finishing, so that whatever follows from onSuccess can already read it.
      output = &entity->Host();
      action.Finish(onSuccess);
    });
  };
}

// With "onlySelf", a sender other than the one on or below the script's object finishes it without its event.
template <class Sender>
auto WaitForSender(engine::Event<Sender*>& source) {
  return [&source](ScriptAction& action, Field<Target> output, bool onlySelf, Event onSuccess) {
    action.Listen(source, [&, onlySelf](Sender* sender) {
      // Compares with the one Sender that is found on or below the object. If another one comes
      // first, the wait is over, and output keeps its old value.
      if (onlySelf && sender != action.Owner().template GetBelow<Sender>()) return action.Finish();
      output = &sender->Host();
      action.Finish(onSuccess);
    });
  };
}

// Looks on the script's object itself and not below it. The result is null after the warning, so
// callers have to test it.
ActionableSwitch* SwitchOf(const ScriptAction& action) {
  auto* own = action.Owner().Get<ActionableSwitch>();
  if (!own) engine::Warn(action.Owner().name + " has no ActionableSwitch for its script to wait for");
  return own;
}

// In the rows that use a helper, the fields follow the parameters of the returned function: the
// output or flag name first and the event last, with Unread names after it.
const ScriptCall kWaitingRows[] = {
    {"WaitForLevel", "Finishes when the level is shown, also if the player comes back to it from a cutscene elsewhere.",
     [](ScriptAction& action) {
       // Listens to the script's own unanswered events and not to a manager. Either of the two
       // names finishes the call, and they must match exactly.
       action.Listen(action.Script().OnUnanswered, [&action](std::string_view event) {
         if (event == "ON LEVEL READY" || event == "POST CUTSCENE") action.Finish();
       });
     }},
    {"FlagRaised",
     "Waits until a flag is set to true. Write its name in upper case, with _ for blanks.",
     {"flagName", "onSuccess", Unread("category"), Unread("runtimeFlag")},
     WaitForFlag(true)},
    {"FlagDropped",
     "Waits until a flag is set to false. Write its name as for FlagRaised.",
     {"flagName", "onSuccess", Unread("category"), Unread("runtimeFlag")},
     WaitForFlag(false)},
    {"ActionableSwitchOrFlagRaised",
     "Waits like FlagRaised, or for the switch on the script's object.",
     {"flagName", "onFlagChanged", "onSwitchUsed", Unread("category"), Unread("runtimeFlag")},
     [](ScriptAction& action, Field<Text> name, Event flagChanged, Event switchUsed) {
       // Builds the waiting function and calls it on the spot. The temporary is gone after this
       // line, while its listener stays with the action.
       WaitForFlag(true)(action, name, flagChanged);
       // Flag and switch are both listened to, and the first to come decides which event is
       // raised. Without a switch the flag alone is waited for.
       if (auto* own = SwitchOf(action))
         action.Listen(own->OnSwitchUsed, [&](ActionableSwitch&) { action.Finish(switchUsed); });
     }},
    {"ActionableSwitchUsed", "Waits until the switch on the script's object is used.",
     [](ScriptAction& action) {
       // On an object without a switch there is nothing to listen to, so the action stays
       // unfinished after the warning.
       if (auto* own = SwitchOf(action)) action.Listen(own->OnSwitchUsed, [&](ActionableSwitch&) { action.Finish(); });
     }},
    {"CinematicEnded",
     "Waits until a cutscene starts, despite its name.",
     {"onSuccess"},
     [](ScriptAction& action, Event onSuccess) {
       action.Listen(Core::Cinematics->CinematicStarted, [&] { action.Finish(onSuccess); });
     }},
    {"CinematicStarted",
     "Waits until a cutscene ends, despite its name.",
     {"onSuccess"},
     [](ScriptAction& action, Event onSuccess) {
       // The bool that tells whether the cutscene was cancelled is ignored, so a skipped one
       // counts as ended too.
       action.Listen(Core::Cinematics->CinematicEnded, [&](bool) { action.Finish(onSuccess); });
     }},
    {"DestructibleDead",
     "Waits until any prop is broken by a use, not by a hit, and stores it.",
     {"destructible", "onSuccess"},
     [](ScriptAction& action, Field<Target> broken, Event onSuccess) {
       // The event belongs to the class and not to one prop, so a prop anywhere can end the wait.
       // It hands over the object itself, which is why no Host() is needed.
       action.Listen(BreakableObject::OnDead, [&](engine::Object* prop) {
         broken = prop;
         action.Finish(onSuccess);
       });
     }},
    {"EntityAttacked",
     "Waits until any entity is damaged, and stores it.",
     {"entity", "onSuccess"},
     WaitForEntity(Entity::Damaged)},
    {"EntityDead",
     "Waits until any entity dies, the player too, and stores it.",
     {"entity", "onSuccess"},
     WaitForEntity(Entity::Death)},
    {"EntityStarted",
     "Waits for the first frame of any entity, and stores it.",
     {"entity", "onSuccess"},
     WaitForEntity(Entity::Started)},
    {"GameInitialized",
     "Does nothing. Never finishes.",
     {Unread("start"), Unread("debug"), Unread("destroy")},
     &NeverFinish},
    {"InteractableInteractionStarted",
     "Waits until a use begins, and stores what is used. With listenOnlySelf, the use of anything that is not on or "
     "below the script's object finishes it without its event.",
     {"interactable", "listenOnlySelf", "onSuccess"},
     WaitForSender(Interactable::SInteractionStarted)},
    {"InteractableInteractionEnded",
     "Like InteractableInteractionStarted, for the end of a use.",
     {"interactable", "listenOnlySelf", "onSuccess"},
     WaitForSender(Interactable::SInteractionEnded)},
    {"InteractableDeactivation",
     "Like InteractableInteractionStarted, for one that can be used again.",
     {"interactable", "listenOnlySelf", "onSuccess"},
     WaitForSender(Interactable::SConsumed)},
    {"InteractableLocked",
     "Like InteractableInteractionStarted, for locking.",
     {"interactable", "listenOnlySelf", "onSuccess"},
     WaitForSender(Interactable::SLocked)},
    {"InteractableUnlocked",
     "Like InteractableInteractionStarted, for unlocking.",
     {"interactable", "listenOnlySelf", "onSuccess"},
     WaitForSender(Interactable::SUnlocked)},
    {"RegionEnter",
     "Like InteractableInteractionStarted, for entering a Region.",
     {"region", "listenOnlySelf", "onSuccess"},
     WaitForSender(Region::OnRegionEnter)},
    {"RegionExit",
     "Like InteractableInteractionStarted, for leaving a Region.",
     {"region", "listenOnlySelf", "onSuccess"},
     WaitForSender(Region::OnRegionExit)},
};
const ScriptTable kWaitingTable(kWaiting, kEvents, kWaitingRows);

const ScriptCall kDeprecatedWaitingRows[] = {
    {"EventListener",
     "Finishes at a named event of the game, such as a lever's onActivation.",
     {"eventName"},
     [](ScriptAction& action, Field<Text> name) {
       // The second argument of the event is not used; the name alone decides.
       action.Listen(Core::Events->OnEventLaunched, [&](const Text& id, const Text&) {
         // The script's name goes through FormattedId before it is compared, whereas WaitForFlag
         // takes its name exactly as written.
         if (id == FormattedId(name.Get())) action.Finish();
       });
     }},
    {"LevelInitialization",
     "Does nothing. Never finishes.",
     {Unread("start"), Unread("debug"), Unread("destroy")},
     &NeverFinish},
};
const ScriptTable kDeprecatedWaitingTable(kWaiting, kDeprecated, kDeprecatedWaitingRows);

}  // namespace
}  // namespace actions

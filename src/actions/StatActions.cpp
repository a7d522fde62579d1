/*
 * Lets scripts raise, fill, change and read the player's stats, guilt and tears. The changes act
 * on the attributes behind Stats(), with two helpers for the recurring steps: upgrading with a
 * refill, and adding without falling below 0. Adding tears can also open a pop-up, and then the
 * action stays open until a dialog closes. The reading calls return a number or a bool that is
 * stored in the script's output field.
 */
#include "actions/Actions.h"
#include "core/util/Text.h"
#include "input/TouchControllerVisibility.h"
#include "inventory/InventoryManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

namespace actions {
namespace {

// The order matters: the upgrade moves the maximum and the fill then goes up to the new one. If an
// upgrade takes the maximum from 100 to 120, filling first would leave the stat at 100.
void UpgradeAndFill(VariableAttribute& stat) {
  stat.Upgrade();
  stat.SetToCurrentMax();
}

// A negative amount takes away, but the result stops at 0: 30 with an amount of -50 gives 0, not
// -20. No upper limit is applied here.
void AddTo(VariableAttribute& stat, float amount) { stat.SetCurrent(std::max(stat.Current() + amount, 0.f)); }

// Shared by PurgeAdd and TearsAddition. The tears are added before anything is shown, so they
// already count while the pop-up is open.
void AddTears(ScriptAction& action, float amount, bool showMessage, Event onSuccess) {
  AddTo(Stats().Purge, amount);
  if (!showMessage) return action.Finish(onSuccess);
  // Listening starts before the pop-up opens, so its closing can't be missed. The lambda keeps the
  // event by reference until then, which means that callers must pass one that lives that long.
  action.ListenOnce(PopUpWidget::OnDialogClose, [&] { action.Finish(onSuccess); });
  const TearsObject& tears = *Core::InventoryManager->TearsGenericObject;
  UIController::instance->ShowObjectPopUp(UIController::PopupItemAction::GetObejct, tears.Amount(amount), tears.picture,
                                          tears.GetItemType(), kItemPopUpSeconds, true);
}

// Rows without fields run a function without parameters. Upgrades that fill use UpgradeAndFill;
// the others leave the current value alone, which is why FlaskAdd gives an empty flask.
const ScriptCall kStatRows[] = {
    {"BeadUpgrade", "More slots for beads.", [] { Stats().BeadSlots.Upgrade(); }},
    {"FervourUpgrade", "More fervour, filled.", [] { UpgradeAndFill(Stats().Fervour); }},
    {"FlaskAdd", "One more flask, empty.", [] { Stats().Flask.Upgrade(); }},
    {"FlaskHealthUpgrade", "Flasks heal more.", [] { Stats().FlaskHealth.Upgrade(); }},
    {"LifeUpgrade", "More life, filled.", [] { UpgradeAndFill(Stats().Life); }},
    {"SwordGradeUpgrade", "The sword's next grade.", [] { Stats().SwordGrade.Upgrade(); }},
    {"StrengthUpgrade", "More strength.", [] { Stats().Strength.Upgrade(); }},
    {"LifeRefill", "Fills the life.", [] { Stats().Life.SetToCurrentMax(); }},
    {"FlaskRefill", "Fills the flasks.",
     [] {
       // Full flasks go together with an enabled flask button on the touch controls. FlaskAdd does
       // not touch the button, as its new flask is empty.
       Stats().Flask.SetToCurrentMax();
       TouchControllerVisibility::FlaskButtonEnable(true);
     }},
    {"FlaskRemove", "One flask fewer.", [] { Stats().Flask.SetPermanentBonus(Stats().Flask.PermanetBonus - 1); }},
    {"GuiltReset", "Clears all guilt and gives back the tears that it kept.",
     [] { Core::GuiltManager->ResetGuilt(true); }},

    {"FervourAdd",
     "Adds fervour, or takes it down to 0.",
     {"value"},
     [](float value) { AddTo(Stats().Fervour, value); }},
    {"LifeAdd",
     "Adds life; one stock where life counts in stocks. Never finishes for a dead player.",
     {"value"},
     [](ScriptAction& action, float value) {
       // Returns before anything is added or finished, so this call can't bring back a player
       // whose life is at 0, and the script stays here.
       if (Stats().Life.Current() <= 0) return;
       // Where life counts in stocks, value is not read at all: 5 and 500 both add HealthPerStock.
       AddTo(Stats().Life, Core::PenitenceManager->UseStocksOfHealth ? PenitenceManager::HealthPerStock : value);
       action.Finish();
     }},
    {"PurgeSet", "Sets the tears.", {"value"}, [](float value) { Stats().Purge.SetCurrent(std::max(value, 0.f)); }},
    {"PurgeAdd",
     "Adds tears. With a message it finishes when the pop-up closes.",
     {"value", "ShowMessage"},
     [](ScriptAction& action, float value, bool showMessage) {
       // Static because AddTears keeps a reference to it until the pop-up closes, long after this
       // function has returned. A local event would be gone by then.
       static const engine::ScriptEvent kNoEvent;
       AddTears(action, value, showMessage, kNoEvent);
     }},

    {"GetLife", "Stores the life.", {"output"}, [] { return Stats().Life.Current(); }},
    {"GetLifeMax",
     "Stores the life's base plus its bonuses.",
     {"output"},
     [] { return Stats().Life.Base + Stats().Life.Bonus(); }},
    {"GetFervour", "Stores the fervour.", {"output"}, [] { return Stats().Fervour.Current(); }},
    {"GetFervourMax", "Stores the fervour's maximum.", {"output"}, [] { return Stats().Fervour.CurrentMax(); }},
    {"GetFilledFlask", "Stores the number of full flasks.", {"output"}, [] { return Stats().Flask.Current(); }},
    {"GetFlaskMax", "Stores the number of flasks.", {"output"}, [] { return Stats().Flask.CurrentMax(); }},
    {"GetFlaskUpgrades",
     "Stores how often the flasks were made stronger.",
     {"output"},
     [] { return float(Stats().FlaskHealth.GetUpgrades()); }},
    {"GetBeadSlots", "Stores the number of slots for beads.", {"output"}, [] { return Stats().BeadSlots.Final(); }},
    {"GetSwordGrade", "Stores the sword's grade.", {"output"}, [] { return Stats().SwordGrade.Final(); }},
    {"Purge", "Stores the tears.", {"output"}, [] { return Stats().Purge.Current(); }},
    {"GetGuilt",
     "Stores the number of guilt drops.",
     {"output"},
     [] { return float(Core::GuiltManager->GetDropsCount()); }},
    {"IsFervourMaxed",
     "Stores whether the fervour is full.",
     {"output"},
     [] {
       // The comparison is exact, so 99.5 of 100 is not full. Both values go to the log first,
       // which shows why a script took its branch.
       const VariableAttribute& fervour = Stats().Fervour;
       Log::Raw(Formatted("Fervour:  %g Max: %g", fervour.Current(), fervour.CurrentMax()));
       return fervour.Current() == fervour.CurrentMax();
     }},
};
const ScriptTable kStatTable("Stats", kAction, kStatRows);

// AddTears takes the action and then these three fields in this order, so it can be used without a
// wrapper.
const ScriptCall kTearsRows[] = {
    {"TearsAddition",
     "Like PurgeAdd, and raises its event before it finishes.",
     {"Tears", "ShowMessage", "onSuccess"},
     &AddTears},
};
const ScriptTable kTearsTable("Stats", kOlderAction, kTearsRows);

}  // namespace
}  // namespace actions

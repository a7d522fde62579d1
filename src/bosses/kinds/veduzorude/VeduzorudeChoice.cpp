// How the boss chooses what it does next: a forced move, or a weighted draw from what its filters leave.
#include <algorithm>
#include <numeric>

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "engine/math/Random.h"
#include "player/Zerizazu.h"
#include "player/abilities/Healing.h"

namespace {
using AttackList = VeduzorudeBehaviour::Attacks;
using enum VEDUZORUDE_ATTACKS;

// Combos get a test of their own because GetFilteredAttacks treats them as one group: either
// nothing else is left or none of them is.
bool IsCombo(VEDUZORUDE_ATTACKS attack) { return int(attack) > 100; }
bool IsFastShot(VEDUZORUDE_ATTACKS attack) { return attack == BOW_FastShot || attack == BOW_FastShots; }

// Matches the weapon by the start of the enumerator's name. The sword's attacks begin with FALCATA
// and not SWORD, hence the special case. COMMON_ moves match no weapon.
bool IsMadeFor(VEDUZORUDE_ATTACKS attack, VEDUZORUDE_WEAPON weapon) {
  return engine::NameOf(attack).starts_with(weapon == VEDUZORUDE_WEAPON::SWORD ? "FALCATA" : engine::NameOf(weapon));
}

// Removes the first occurrence of each.
void Drop(AttackList& attacks, std::initializer_list<VEDUZORUDE_ATTACKS> unwanted) {
  // An attack that is not in the list is skipped. If the list holds an attack twice, one copy
  // survives.
  for (const VEDUZORUDE_ATTACKS attack : unwanted)
    if (const auto found = std::ranges::find(attacks, attack); found != attacks.end()) attacks.erase(found);
}

// Leaves nothing but that attack while it is due, and everything else otherwise.
void ForceOrForbid(AttackList& attacks, VEDUZORUDE_ATTACKS special, bool due) {
  // A due special that an earlier filter has already removed leaves the list empty, and
  // GetFilteredAttacks then turns to Fallback.
  std::erase_if(attacks, [&](VEDUZORUDE_ATTACKS attack) { return (attack == special) != due; });
}
}  // namespace

// The history moves on after the launch: with A last and B before it, launching C leaves C last
// and A before it. The filters read both at the next choice.
void VeduzorudeBehaviour::LaunchAutomaticAction() {
  const VEDUZORUDE_ATTACKS move = Choose();
  LaunchAction(move);
  attackBeforeLastAttack = std::exchange(lastAttack, move);
}

// The forced moves are tested in order of priority, so a due change of weapon comes before the
// shield, and the shield before lifting the arena. They return early and so leave both countdowns
// untouched.
VEDUZORUDE_ATTACKS VeduzorudeBehaviour::Choose() {
  const auto forced = [](VEDUZORUDE_ATTACKS move, const char* why) { return engine::Note(why), move; };
  if (needsToSwapWeapon) return forced(COMMON_ChangeWeapon, "<<<NEED TO SWAP WEAPON>>>");
  if (ShouldRechargeShield()) return forced(COMMON_RechargeShield, "<<<NEED TO RECHARGE SHIELD>>>");
  if (CanLiftArena() && actionsBeforeMovingBattlebounds < 1)
    return forced(COMMON_MoveBattleBounds, "<<<NEED TO MOVE BATTLEBOUNDS>>>");

  // Filter before the countdown below: GetFilteredAttacks knows a freshly broken shield by a
  // counter that still has its full value, and would miss the combo if it were lowered first.
  const Attacks candidates = GetFilteredAttacks(availableAttacks);
  if (IsShieldBroken()) {
    --actionsBeforeShieldRecharge;
    if (CanLiftArena()) --actionsBeforeMovingBattlebounds;
  }
  // The list has at least one entry here, since the filtering either keeps a combo or adds a
  // fallback.
  return candidates[RandomizeUsingWeights(candidates)];
}

int VeduzorudeBehaviour::RandomizeUsingWeights(const Attacks& filteredAtks) const {
  const std::vector<float> weights = ActiveConfig().GetWeights(filteredAtks, currentWeapon);
  const float drawn = engine::Random::Range(0.f, std::accumulate(weights.begin(), weights.end(), 0.f));
  float sum = 0;
  for (int i = 0; i < int(weights.size()); ++i)
    if (drawn < (sum += weights[i])) return i;
  // Reached when the draw equals the total, as it does when all weights are 0, or when the list is
  // empty.
  return 0;
}

// Works on its own copy, so availableAttacks stays whole for the next choice.
auto VeduzorudeBehaviour::GetFilteredAttacks(Attacks attacks) const -> Attacks {
  // True only for the first draw after a break, while the countdown is still full. A break that
  // follows an interrupted recharge does not count.
  const bool justBroken = IsShieldBroken() && !lastShieldRechargeWasInterrupted &&
                          actionsBeforeShieldRecharge == currentFightParameters.maxActionsBeforeShieldRecharge;
  if (justBroken && !Veduzorude->IsDedari && std::ranges::any_of(attacks, IsCombo)) {
    // A combo skips the weapon filters and the rule against repeats.
    std::erase_if(attacks, std::not_fn(IsCombo));
    return attacks;
  }
  std::erase_if(attacks, IsCombo);
  if (currentWeapon == VEDUZORUDE_WEAPON::AXE) FilterAxeAttacks(attacks);
  if (currentWeapon == VEDUZORUDE_WEAPON::LANCE) FilterLanceAttacks(attacks);
  if (currentWeapon == VEDUZORUDE_WEAPON::BOW) FilterBowAttacks(attacks);
  if (currentWeapon == VEDUZORUDE_WEAPON::SWORD) FilterFalcataAttacks(attacks);
  // Avoids a repeat only while there is something else to do; a single remaining attack may come
  // twice in a row.
  if (attacks.size() > 1) Drop(attacks, {lastAttack});
  if (attacks.empty()) attacks.push_back(Fallback());
  return attacks;
}

// The attack before the last, unless that was a forced move or belongs to a weapon that it has put down.
VEDUZORUDE_ATTACKS VeduzorudeBehaviour::Fallback() const {
  engine::Note("We have filtered the attacks a bit too much! lastAttack: " + std::string(engine::NameOf(lastAttack)) +
               ", attackBeforeLastAttack: " + std::string(engine::NameOf(attackBeforeLastAttack)));
  // The stomp carries no weapon's name, so it is allowed here by hand.
  if (attackBeforeLastAttack == COMMON_StompAttack || IsMadeFor(attackBeforeLastAttack, currentWeapon))
    return attackBeforeLastAttack;
  return availableAttacks.empty() ? COMMON_BlinkAway : availableAttacks.front();
}

// ---- the filters of the weapons

void VeduzorudeBehaviour::FilterGenericWeapon(Attacks& attacks, VEDUZORUDE_WEAPON wpn) const {
  // Both lists belong to the attack just made. An empty alwaysFollowedBy sets no limit, and a ban
  // wins over it: with A banned and A and B as the followers, only B stays.
  const AttackConfig& last = ActiveConfig().GetAttackConfig(wpn, lastAttack);
  std::erase_if(attacks, [&](VEDUZORUDE_ATTACKS attack) {
    return std::ranges::count(last.cantBeFollowedBy, attack) ||
           (!last.alwaysFollowedBy.empty() && !std::ranges::count(last.alwaysFollowedBy, attack));
  });
}

void VeduzorudeBehaviour::FilterAxeAttacks(Attacks& attacks) const {
  FilterGenericWeapon(attacks, VEDUZORUDE_WEAPON::AXE);
  // Asks the animator and not currentWeapon, which is the axe in both branches.
  if (IsWieldingAxe()) {
    engine::Note("REMOVING ATTACKS WITHOUT WIELDING AXES");
    Drop(attacks, {AXE_DualThrow, AXE_DualThrowCross, AXE_FollowAndLavaBall, AXE_FlyAndSpin, AXE_JumpSmash});
  } else {
    engine::Note("REMOVING ATTACKS WIELDING AXE");
    Drop(attacks,
         {AXE_MeleeAttack, AXE_FollowAndAxeToss, AXE_FollowAndCrawlerAxeToss, AXE_FlameBlade, COMMON_StompAttack});
  }
  if (Veduzorude->IsDedari) return;
  // One pair of pillars for each third of its life that is no longer whole.
  const int allowedPairs = 3 - int(3 * Veduzorude->CurrentLife() / Veduzorude->Stats.Life.Final());
  // With 60 of 100 life, 3 * 60 / 100 is cut to 1, so two pairs are allowed; at full life none is.
  // While a pair is missing this attack is the only one left, otherwise it is removed.
  ForceOrForbid(attacks, AXE_JumpSmashWithPillars, axeAttacks->numActiveFlamePillarPairs < allowedPairs);
}

void VeduzorudeBehaviour::FilterLanceAttacks(Attacks& attacks) const {
  FilterGenericWeapon(attacks, VEDUZORUDE_WEAPON::LANCE);
  if (IsZerizazuInTop())
    Drop(attacks, {COMMON_StompAttack, LANCE_MultiFrontalDash});
  else
    Drop(attacks, {LANCE_FreezeTimeHail});
  // The counter goes down only while the shield is broken, so this bars both attacks from the last
  // draw before the recharge.
  if (actionsBeforeShieldRecharge <= 1) Drop(attacks, {LANCE_FreezeTimeLances, LANCE_FreezeTimeLancesOnZerizazu});
  // Together with the drop of lastAttack in GetFilteredAttacks this keeps the last two attacks
  // from returning while others remain.
  if (attacks.size() > 1) Drop(attacks, {attackBeforeLastAttack});
}

void VeduzorudeBehaviour::FilterBowAttacks(Attacks& attacks) const {
  FilterGenericWeapon(attacks, VEDUZORUDE_WEAPON::BOW);
  if (Veduzorude->IsDedari) return ForceOrForbid(attacks, BOW_LaserShot, CanUseLaserShotAttack());
  // Returning before the healing test keeps that test from forcing a second BOW_FastShot straight
  // after the first.
  if (lastAttack == BOW_FastShot) return;
  if (zerizazuHealing && zerizazuHealing->IsHealing) return ForceOrForbid(attacks, BOW_FastShot, true);
  if (!CanUseFastShotsAttacks() && CanRemoveFastShotsAttacks(attacks)) RemoveFastShotsAttacks(attacks);
  // The size is not tested here. If this empties the list, Fallback gives the same attack back,
  // provided it is a bow attack or the stomp.
  Drop(attacks, {attackBeforeLastAttack});
}

void VeduzorudeBehaviour::FilterFalcataAttacks(Attacks& attacks) const {
  FilterGenericWeapon(attacks, VEDUZORUDE_WEAPON::SWORD);
  if (attacks.size() > 1) Drop(attacks, {attackBeforeLastAttack});
}

bool VeduzorudeBehaviour::IsWieldingAxe() const { return Animator().GetWeapon() == VEDUZORUDE_WEAPON::AXE; }
bool VeduzorudeBehaviour::IsZerizazuInTop() const { return Player().Position().y > battleBounds.Centre().y - 1; }

// Half the height would be the lower edge; dividing by 1.8 sets the limit a little under it. With
// a height of 9 and the centre at 0 the player must be below -5, while the edge is at -4.5.
bool VeduzorudeBehaviour::CanUseLaserShotAttack() const {
  return Player().GetPosition().y < battleBounds.Centre().y - battleBounds.Size().y / 1.8f;
}

// The boss must be more than 1 above the player, less than 3 over the top of the battle area and
// more than 2.5 away.
bool VeduzorudeBehaviour::CanUseFastShotsAttacks() const {
  const glm::vec3 at = Position(), player = Player().Position();
  return at.y > player.y + 1 && at.y < battleBounds.high.y + 3 && glm::distance(at, player) > 2.5f;
}

// With one or two attacks left, both may be fast shots, and removing them would leave nothing.
bool VeduzorudeBehaviour::CanRemoveFastShotsAttacks(const Attacks& attacks) {
  return attacks.size() > 2 || !std::ranges::all_of(attacks, IsFastShot);
}
void VeduzorudeBehaviour::RemoveFastShotsAttacks(Attacks& attacks) { std::erase_if(attacks, IsFastShot); }

/*
 * Picks a boss's next attack from an authored table whose values depend on the third of life that
 * it is in. The attacks of the current third are kept in a list, which is rebuilt at the start and
 * at each swap of fight parameters. A draw copies that list, strikes out what the follow rules,
 * the situation and the recent history forbid, and chooses among the rest by weight. If nothing is
 * left, the fallback decides.
 */
#include "bosses/framework/ActionLoopBrain.h"

#include <array>

#include "bosses/framework/BossBody.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"

DESCRIBE(ActionLoopAttackConfig,
         FIELDS(attackID, activeFirstThird, activeSecondThird, activeThirdPart, active, recoverySeconds1,
                recoverySeconds2, recoverySeconds3, repetitions1, repetitions2, repetitions3, weight1, weight2, weight3,
                alwaysFollowedBy, cantBeFollowedBy))
DESCRIBE(ActionLoopConfig, FIELDS(attacksConfig, debugActions))
DESCRIBE(ActionLoopBrain)

// ---- the data

template <class T>
static T OfThird(bool useHP, float life, T first, T second, T third) {
  // A life of 0.5 is below 0.66 but not below 0.33, so the index is 1 and `second` is taken.
  // Exactly 0.66 still counts as the first third.
  return useHP ? std::array{first, second, third}[ActionLoopConfig::ThirdOf(life)] : first;
}

bool ActionLoopConfig::IsActiveInHpSection(const Attack& atk, float hpPercentage) {
  return OfThird(true, hpPercentage, atk.activeFirstThird, atk.activeSecondThird, atk.activeThirdPart);
}

bool ActionLoopConfig::ShouldReturnAttack(const Attack& atk, bool onlyActive, bool useHP, float hpPercentage) {
  return (atk.active || !onlyActive) && (!useHP || IsActiveInHpSection(atk, hpPercentage));
}

auto ActionLoopConfig::GetAttackConfig(std::string_view atk) const -> const Attack& {
  // Static, because a reference to it is returned. An unknown name therefore gets zero weight,
  // zero repetitions and empty follow lists instead of an error.
  static const Attack none;
  const auto found = std::ranges::find_if(attacksConfig, [&](const Attack& entry) { return entry.attackID == atk; });
  return found == attacksConfig.end() ? none : *found;
}

std::vector<std::string> ActionLoopConfig::GetAttackIds(bool onlyActive, bool useHP, float hpPercentage) const {
  std::vector<std::string> ids;
  for (const Attack& entry : attacksConfig)
    if (ShouldReturnAttack(entry, onlyActive, useHP, hpPercentage)) ids.push_back(entry.attackID);
  return ids;
}

int ActionLoopConfig::GetAttackRepetitions(std::string_view atk, bool useHP, float hpPercentage) const {
  const Attack& entry = GetAttackConfig(atk);
  return OfThird(useHP, hpPercentage, entry.repetitions1, entry.repetitions2, entry.repetitions3);
}

float ActionLoopConfig::GetAttackRecoverySeconds(std::string_view atk, bool useHP, float hpPercentage) const {
  const Attack& entry = GetAttackConfig(atk);
  return OfThird(useHP, hpPercentage, entry.recoverySeconds1, entry.recoverySeconds2, entry.recoverySeconds3);
}

float ActionLoopConfig::GetAttackWeight(std::string_view atk, bool useHP, float hpPercentage) const {
  const Attack& entry = GetAttackConfig(atk);
  return OfThird(useHP, hpPercentage, entry.weight1, entry.weight2, entry.weight3);
}

// ---- the loop

void ActionLoopBrain::Begin() {
  BossBrain::Begin();
  // Begins with the list for full life, without asking the body.
  RefreshAvailableAttacks(1);
}

float ActionLoopBrain::GetHpPercentage() const { return BodyAs<BossBody>().GetHpPercentage(); }

std::vector<std::string> ActionLoopBrain::AttacksOfPhase() const {
  return Config().GetAttackIds(true, true, GetHpPercentage());
}

void ActionLoopBrain::RefreshAvailableAttacks(float hpPercentage) {
  availableAttacks.clear();
  for (const std::string& name : Config().GetAttackIds(true, true, hpPercentage))
    if (const auto attack = Named(name)) availableAttacks.push_back(*attack);
}

float ActionLoopBrain::DrawWait() {
  const glm::vec2 range = WaitingTime();
  // The extra seconds count for one wait and are then zero again: with a range of 1 to 2 and 0.5
  // extra, this wait lasts 1.5 to 2.5 seconds and the next one 1 to 2.
  return engine::Random::Range(range.x, range.y) + std::exchange(extraRecoverySeconds, 0.f);
}

int ActionLoopBrain::Draw() {
  const Attacks filtered = GetFilteredAttacks(availableAttacks);
  // RandomizeUsingWeights returns a position in the filtered list and not an attack, hence the
  // lookup. It must not get an empty list, as its answer would then point at nothing.
  return filtered.empty() ? Fallback() : filtered[RandomizeUsingWeights(filtered)];
}

auto ActionLoopBrain::GetFilteredAttacks(Attacks attacks) const -> Attacks {
  const ActionLoopAttackConfig& last = Config().GetAttackConfig(NameOfAttack(lastAttack.value_or(kNoAttack)));
  // The ban is the stronger rule: an attack that stands in both lists is taken out. A last attack
  // without an entry in the table has two empty lists and so forbids nothing.
  std::erase_if(attacks, [&](int attack) {
    const std::string_view name = NameOfAttack(attack);
    return std::ranges::count(last.cantBeFollowedBy, name) ||
           (!last.alwaysFollowedBy.empty() && !std::ranges::count(last.alwaysFollowedBy, name));
  });
  FilterBySituation(attacks);
  // History comes last because it looks at how many attacks the other filters have left.
  FilterByHistory(attacks);
  return attacks;
}

void ActionLoopBrain::FilterByHistory(Attacks& attacks) const {
  // The size is checked again before each drop, so these two lines never empty the list. From 1,
  // 2, 3 with 1 second last and 2 last, only 3 stays; from 1 and 2 just the last one goes, and 1
  // may come again.
  if (attacks.size() > 2 && secondLastAttack) Drop(attacks, *secondLastAttack);
  if (attacks.size() > 1 && lastAttack) Drop(attacks, *lastAttack);
}

int ActionLoopBrain::Fallback() const {
  // This may repeat an attack that the follow rules have just struck out; it only has to be
  // available in the current list.
  if (lastAttack && std::ranges::count(availableAttacks, *lastAttack)) return *lastAttack;
  engine::Note(Class().name + " has no attack left to draw");
  return kNoAttack;
}

int ActionLoopBrain::RandomizeUsingWeights(const Attacks& filteredAtks) const {
  const auto weight = [&](int attack) {
    return Config().GetAttackWeight(NameOfAttack(attack), true, GetHpPercentage());
  };
  float total = 0, sum = 0;
  for (const int attack : filteredAtks) total += weight(attack);
  const float drawn = engine::Random::Range(0.f, total);
  // Walks along the running sum until it passes the drawn number. With weights 1 and 3 the total
  // is 4; a draw of 2.5 is not below 1 but is below 4, so index 1 wins. A weight of zero adds
  // nothing to the sum and cannot win here.
  for (int i = 0; i < int(filteredAtks.size()); ++i)
    if (drawn < (sum += weight(filteredAtks[i]))) return i;
  // Reached when no sum exceeds the draw, as when all weights are zero; the first attack is then
  // taken.
  return 0;
}

void ActionLoopBrain::DropOne(Attacks& attacks, int unwanted) {
  if (const auto found = std::ranges::find(attacks, unwanted); found != attacks.end()) attacks.erase(found);
}

void ActionLoopBrain::CheckDebugActions() {
  // The name is looked up only for a key that went down, and a name that the kind does not know
  // queues nothing.
  for (const auto& [key, name] : Config().debugActions)
    if (const auto attack = engine::Input::WentDown(engine::Key(key)) ? Named(name) : std::nullopt)
      QueueAttackFirst(*attack);
}

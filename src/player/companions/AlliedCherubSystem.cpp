/*
 * Runs a prayer's flight of cherubs from cast to end. Deploy brings them in one after another,
 * Tick looks for a target at intervals and launches one, and StoreCherub takes back those that
 * have shot, touched an enemy or been sent away. A cherub is in _flight while it is out, also in
 * AvailableCherubs until it is launched, and in cherubList when stored; the system ends only when
 * _flight is empty. AlliedCherubPrayer starts and disposes of it on behalf of the item's effect.
 */
#include "player/companions/AlliedCherubSystem.h"

#include <algorithm>

#include "bosses/kinds/rarazod/HomingBonfire.h"
#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Copy.h"
#include "inventory/ObjectEffect_Stat.h"
#include "player/Zerizazu.h"
#include "player/companions/AlliedCherub.h"
#include "player/prayers/PrayerUse.h"

DESCRIBE(AlliedCherubSystem::AlliedCherubSlot, FIELDS(Offset, AlliedCherub))
DESCRIBE(AlliedCherubSystem, FIELDS(AlliedCherubs, MinDistanceAttack, CheckEnemyLapse))

// ---- coming and going

void AlliedCherubSystem::DeployCherubs() {
  IsCherubDeployed = _disposed = false;
  IsEnable = true;
  currentCheckEnemyLapse = 0;
  Start(Deploy(), _deploying);
}

// Three cherubs take 3 * 0.1 + 0.75 = 1.05 s. The last call is needed because all may have been
// stored before IsCherubDeployed was set, when StoreCherub couldn't end the system.
engine::Sequence AlliedCherubSystem::Deploy() {
  for (const AlliedCherubSlot& slot : AlliedCherubs) {
    GetCherub(slot);
    co_await engine::Seconds(kBetweenCherubs);
  }
  co_await engine::Seconds(kSettlingSeconds);
  IsCherubDeployed = true;
  EndIfAllAreStored();
}

void AlliedCherubSystem::GetCherub(const AlliedCherubSlot& slot) {
  if (!slot.AlliedCherub) return;
  const glm::vec3 place = Core::Logic->Zerizazu->Position();
  std::erase_if(cherubList, [](const AlliedCherub* stored) { return !stored; });  // they left with their level
  AlliedCherub* cherub = nullptr;
  // A whole flight always stays stored; only cherubs beyond it are used again.
  if (cherubList.size() > AlliedCherubs.size()) {
    // With three slots, one is taken from here only when at least four are stored; up to three, a
    // new copy is made.
    cherub = cherubList.back();
    cherubList.pop_back();
    cherub->SetPosition(place);
    cherub->Host().SetActive(true);
  } else {
    cherub = engine::Copy(*slot.AlliedCherub, place).GetBelow<AlliedCherub>();
  }
  if (!cherub) return;
  cherub->Deploy(slot.Offset, *this);
  _flight.emplace_back(cherub);
  AvailableCherubs.emplace_back(cherub);
}

// A cherub can be stored without having been launched: when it touches an enemy.
void AlliedCherubSystem::StoreCherub(AlliedCherub& cherub) {
  const auto same = [&](const AlliedCherub* one) { return one == &cherub; };
  std::erase_if(_flight, same);
  // A launched cherub has left AvailableCherubs already, and its launch reported the depletion if
  // it was the last. Between two arrivals the list may be empty for a moment, so nothing is
  // reported here before the whole flight has appeared.
  const bool wasAvailable = std::erase_if(AvailableCherubs, same) > 0;
  cherubList.emplace_back(&cherub);
  cherub.Host().SetActive(false);
  if (wasAvailable && AvailableCherubs.empty() && IsCherubDeployed) OnCherubsDepleted(*this);
  EndIfAllAreStored();
}

void AlliedCherubSystem::EndIfAllAreStored() {
  if (!_flight.empty() || !(IsCherubDeployed || _disposed)) return;
  IsEnable = false;
  Destroy();
}

// The available ones are cleared first, so that storing them doesn't report a depletion. The loop
// walks a copy because Store erases from _flight. Launched cherubs stay, and the system ends when
// the last of them is stored.
void AlliedCherubSystem::DisposeSystem() {
  _disposed = true;
  _deploying.Stop();
  AvailableCherubs.clear();
  for (AlliedCherub* cherub : Cherubs(_flight))
    if (cherub && !cherub->Behaviour->IsLaunched()) cherub->Store();
  EndIfAllAreStored();
}

void AlliedCherubSystem::Abandon() {
  for (AlliedCherub* cherub : std::exchange(_flight, {}))
    if (cherub) cherub->Host().Destroy();
  DisposeSystem();
}

// ---- the search for a target

static float DistanceToEnemy(const Enemy& e) {
  return glm::distance(glm::vec2(Core::Logic->Zerizazu->Position()), glm::vec2(e.Position()));
}

static bool CanBeDamaged(const Enemy& e) {
  return e.EntityDamageArea && (!e.IsGuarding || dynamic_cast<const Veduzorude*>(&e));
}

void AlliedCherubSystem::FindLevelEnemies() {
  LevelEnemies.clear();
  LevelEnemiesChecked.clear();
  for (Entity* entity : Entity::LivingEntities()) {
    auto* enemy = dynamic_cast<Enemy*>(entity);
    if (dynamic_cast<HomingBonfire*>(entity)) continue;
    if (enemy && enemy->Host().Active() && !enemy->Status.Dead && enemy->Host().tag != "CherubCaptor")
      LevelEnemies.emplace_back(enemy);
  }
}

Enemy* AlliedCherubSystem::GetCloserEnemy() const {
  Enemy* nearest = nullptr;
  for (Enemy* enemy : LevelEnemies) {
    if (!enemy || enemy->Status.Dead || std::ranges::count(LevelEnemiesChecked, enemy, &engine::Ref<Enemy>::Get))
      continue;
    if (!nearest || DistanceToEnemy(*enemy) < DistanceToEnemy(*nearest)) nearest = enemy;
  }
  return nearest;
}

// A Snake is judged by its own test alone, without distance or visibility.
bool AlliedCherubSystem::CanAttackEnemy(const Enemy& e) const {
  if (const auto* snake = dynamic_cast<const Snake*>(&e)) return snake->IsCurrentlyDamageable();
  return DistanceToEnemy(e) < MinDistanceAttack && Entity::IsVisibleFrom(e.SpriteRenderer) && CanBeDamaged(e);
}

// AvailableCherubs must not be empty. Only the newest cherub is asked whether it sees the enemy,
// and it stays available if it doesn't.
bool AlliedCherubSystem::LaunchCherubToEnemy(Enemy& e) {
  AlliedCherubBehaviour& cherub = *AvailableCherubs.back()->Behaviour;
  if (!cherub.CanSeeEnemy(e)) return false;
  AvailableCherubs.pop_back();
  cherub.Attack(e);
  engine::Note("LAUNCHING CHERUB!");
  if (AvailableCherubs.empty()) OnCherubsDepleted(*this);
  return true;
}

// Tries the enemies from the nearest outwards. With some at 3, 5 and 9 units and the nearest
// guarding, the one at 5 is next. If all fail, the timer starts at 0.75 * 0.9 = 0.675, so the next
// search comes after about 0.075 s with a fresh list; if there was none to try, it takes the full
// 0.75 s.
void AlliedCherubSystem::Tick() {
  currentCheckEnemyLapse += engine::Time::delta;
  if (currentCheckEnemyLapse <= CheckEnemyLapse || AvailableCherubs.empty() || !Core::Logic->Zerizazu) return;
  currentCheckEnemyLapse = 0;
  while (Enemy* enemy = GetCloserEnemy()) {
    if (CanAttackEnemy(*enemy) && LaunchCherubToEnemy(*enemy)) return LevelEnemiesChecked.clear();
    LevelEnemiesChecked.emplace_back(enemy);
  }
  if (!LevelEnemiesChecked.empty()) currentCheckEnemyLapse = CheckEnemyLapse * kHeadStart;
  FindLevelEnemies();
}

// ---- on the player

DESCRIBE(AlliedCherubPrayer, FIELDS(systemTemplate))

void AlliedCherubPrayer::Begin() { PreparePoolOnce(systemTemplate, 1); }

void AlliedCherubPrayer::OnDisable() {
  if (_system) _system->Abandon();
}

// A cherub of the last cast that is still on its way counts as one of the new flight.
void AlliedCherubPrayer::InstantiateCherubs() {
  const engine::Object* flight = TakeFromPool(systemTemplate, Core::Logic->Zerizazu->Position());
  _system = flight ? flight->Get<AlliedCherubSystem>() : nullptr;
  if (!_system) return;
  _system->DeployCherubs();
  // The pool may give back a system that still has this handler, if it was disposed of before its
  // depletion; added twice, it could end the prayer twice.
  _system->OnCherubsDepleted.Remove(this, &AlliedCherubPrayer::OnCherubsDepleted);
  _system->OnCherubsDepleted.Add(this, &AlliedCherubPrayer::OnCherubsDepleted);
}

void AlliedCherubPrayer::OnCherubsDepleted(AlliedCherubSystem& system) {
  system.OnCherubsDepleted.Remove(this, &AlliedCherubPrayer::OnCherubsDepleted);
  Host().NeedAbove<Zerizazu>().PrayerCast->ForcePrayerEnd();
}

void AlliedCherubPrayer::DisposeCherubs() {
  if (_system) _system->DisposeSystem();
}

// ---- on the item

// Calls the cherubs, and sends those away that are left when its time is up.
class PrayerAlliedCherubEffect : public ObjectEffect_Stat {
  COMPONENT(PrayerAlliedCherubEffect, ObjectEffect_Stat)
 protected:
  bool OnApplyEffect() override {
    // Kept so that OnRemoveEffect reaches the same AlliedCherubPrayer. Without PrayerCast no
    // cherubs come, but the base effect still applies.
    _cherubs = Player()->PrayerCast ? Player()->PrayerCast->cherubPrayer : nullptr;
    if (_cherubs) _cherubs->InstantiateCherubs();
    return ObjectEffect_Stat::OnApplyEffect();
  }
  void OnRemoveEffect() override {
    if (_cherubs) _cherubs->DisposeCherubs();
    ObjectEffect_Stat::OnRemoveEffect();
  }

 private:
  engine::Ref<AlliedCherubPrayer> _cherubs;
};

DESCRIBE(PrayerAlliedCherubEffect)

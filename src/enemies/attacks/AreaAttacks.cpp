/*
 * Places hazards for boss attacks and runs them. BossAreaSummonAttack takes them from pools,
 * singly or in a timed row, and Adopt gives each its owner and damage. From then on
 * BossSpawnedAreaAttack runs by itself: it prepares, hits in ticks while it loops, then ends, and
 * the end behaviour on its animator reports when that animation is over. BossSpawnedGeoAttack is a
 * separate hazard, made of rock spikes that rise, sink and go back to the pool.
 */
#include "enemies/attacks/AreaAttacks.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/veduzorude/VeduzorudeFightSpawner.h"
#include "camera/CameraManager.h"
#include "core/Core.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/VeduzorudEpike.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/RigShaker.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/Entity.h"
#include "entities/combat/AttackArea.h"
#include "levels/LevelManager.h"

DESCRIBE(BossSpawnedAreaAttack,
         FIELDS(preparationSeconds, loopSeconds, timeBetweenTicks, firstTickDealy, actualPreparationSeconds,
                actualLoopSeconds, DamageAmount, force, damageType, damageElement, unavoidable, unparriable,
                unblockable, onHitEffect, prohibitEffectInSomeScenes, prohibitedScenesForEffect, snapToGround,
                groundMask, RangeGroundDetection, firstState, flipRandomly, PreparationLoopSoundId, AttackLoopSoundId,
                EndingSoundId, HitSoundId, screenshake, vibrato, shakeDuration, shakeOffset)
             CALLS(OnEndAnimationFinished, Recycle, PlaySound))
DESCRIBE(BossSpawnedAreaAttackEndBehaviour)
DESCRIBE(BossAreaSummonAttack, FIELDS(areaTemplate, useDifferentRandomAreas, areaTemplates, poolSize, damageMultiplier,
                                      SpawnedAreaAttackDamage, totalAreas, seconds, curve, offset, distanceBetweenAreas,
                                      yDisplacement, checkCollisions, collisionMask) CALLS(ClearAll))
DESCRIBE(BossSpawnedGeoAttack::VeduzorudeRockSprites, FIELDS(topSprite, bodySprite, dustVFX))
DESCRIBE(BossSpawnedGeoAttack, FIELDS(nightSprites, dawnSprites, daySprites, topSpriteRenderer, bodySpriteRenderer,
                                      snapToGround, groundMask, RangeGroundDetection, duration, spikes))

// ---- one hazard

void BossSpawnedAreaAttack::OnAwake() {
  constexpr int kHitEffects = 10;
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>(engine::Search::All);
  Animator = Host().GetBelow<engine::Animator>(engine::Search::All);
  // Adopt and SetDamage overwrite DamageAmount, so reuse needs this copy to start from.
  _authoredDamage = DamageAmount;
  _cdCounter = firstTickDealy;
  CreateHit();
  PreparePoolOnce(onHitEffect, kHitEffects);
}

// Undoes all that the last user set: damage, strength, callback and times. Whoever takes a hazard
// from the pool must therefore make its own settings afterwards. DamageAmount comes back before
// SetDamageStrength, which builds the hit from it.
void BossSpawnedAreaAttack::OnObjectReuse() {
  DamageAmount = _authoredDamage;
  callbackOnLoopFinish = {};
  SetDamageStrength(1);
  _cdCounter = firstTickDealy;
  if (flipRandomly && SpriteRenderer) SpriteRenderer->flipX = engine::Random::Unit() > 0.5f;
  timer = 0;
  if (Animator) {
    // A trigger left over from the last life could cut the new preparation short.
    Animator->ResetTrigger("LOOP");
    Animator->ResetTrigger("END");
    Animator->Play(engine::AnimatorId(firstState), 0);
  }
  _state = AREA_STATES::PREPARATION;
  SetCustomTimes(preparationSeconds, loopSeconds);
  // Without ground in range the hazard still goes down by the full range: with 10 it ends up 10
  // lower.
  if (snapToGround && !DropToGround(Host(), RangeGroundDetection, groundMask))
    SetPosition(Position() - glm::vec3(0, RangeGroundDetection, 0));
  PlaySound(PreparationLoopSoundId);
}

// Call it on an object just taken from the pool. It returns null if that object isn't a
// BossSpawnedAreaAttack, and without an owner it leaves the present one in place.
BossSpawnedAreaAttack* BossSpawnedAreaAttack::Adopt(engine::Object& placed, const engine::Object& prefab,
                                                    Entity* owner) {
  auto* hazard = placed.Get<BossSpawnedAreaAttack>();
  if (!hazard) return nullptr;
  if (owner) hazard->SetOwner(owner);
  // An importer may have written to the template after the pool was made.
  hazard->DamageAmount = prefab.Need<BossSpawnedAreaAttack>().DamageAmount;
  hazard->CreateHit();
  return hazard;
}

void BossSpawnedAreaAttack::SetOwner(Entity* owner) {
  WeaponOwner = owner;
  // The area is looked up here too, so an owner can be set before OnAwake has found it.
  if (!AttackArea) AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  if (AttackArea) AttackArea->Entity = owner;
}

void BossSpawnedAreaAttack::SetDamageStrength(float s) {
  _hitStrength = s;
  CreateHit();
}

void BossSpawnedAreaAttack::SetDamage(int d) {
  DamageAmount = float(d);
  CreateHit();
}

// The hit is a finished copy, so every change of DamageAmount or _hitStrength must be followed by
// this call. DamageAmount 20 with strength 1.5 gives a hit of 30.
void BossSpawnedAreaAttack::CreateHit() {
  const HitFields fields{HitSoundId, damageType, damageElement, force, unavoidable, unparriable, unblockable};
  _hit = fields.BuildHit(&Host(), DamageAmount * _hitStrength);
  _hit.ThrowbackDirByOwnerPosition = true;
}

// Moves the timer, not the length: with 2 s of preparation and 0.5 remaining it jumps to 1.5. A
// remaining time of 3 sets it to -1, which lengthens the wait. Once the loop has begun the call
// does nothing.
void BossSpawnedAreaAttack::SetRemainingPreparationTime(float remaining) {
  if (_state == AREA_STATES::PREPARATION) timer = actualPreparationSeconds - remaining;
}

void BossSpawnedAreaAttack::SetCustomTimes(float preparation, float loop) {
  actualPreparationSeconds = preparation;
  actualLoopSeconds = loop;
}

void BossSpawnedAreaAttack::PlaySound(const std::string& id) { Core::Audio->PlaySfx(id); }

// While ENDING nothing is counted here; the hazard waits for OnEndAnimationFinished.
void BossSpawnedAreaAttack::OnUpdate() {
  if (_state == AREA_STATES::PREPARATION) return Prepare();
  if (_state == AREA_STATES::LOOPING) Loop();
}

void BossSpawnedAreaAttack::Prepare() {
  timer += engine::Time::delta;
  if (timer <= actualPreparationSeconds) return;
  // The loop uses the same timer, so it must start again from 0.
  timer = 0;
  _state = AREA_STATES::LOOPING;
  OnEnterDamageLoop();
  if (Animator) Animator->SetTrigger("LOOP");
}

void BossSpawnedAreaAttack::OnEnterDamageLoop() {
  PlaySound(AttackLoopSoundId);
  if (screenshake && CameraManager::Instance)
    CameraManager::Instance->RigShake->Shake(
        {.seconds = shakeDuration, .strength = shakeOffset, .vibrato = vibrato, .smoothness = 0.06f});
}

void BossSpawnedAreaAttack::Loop() {
  // The cooldown runs only in the loop, so firstTickDealy counts from the loop's start and not
  // from the spawn.
  if (_cdCounter > 0) _cdCounter -= engine::Time::delta;
  timer += engine::Time::delta;
  // The cooldown is spent only when somebody is inside. If it has run out over an empty area, the
  // next one to enter is hit at once.
  if (_cdCounter <= 0 && !GetDamageableEntities().empty()) {
    _cdCounter = timeBetweenTicks;
    Attack(_hit);
  }
  if (timer <= actualLoopSeconds) return;
  _state = AREA_STATES::ENDING;
  OnEnterEnding();
  callbackOnLoopFinish();
  if (Animator) Animator->SetTrigger("END");
}

void BossSpawnedAreaAttack::Attack(Hit hit) {
  GetDamageableEntities();
  // The effects below and the damage go through the same list, so it is refreshed and rid of
  // repeats before both.
  ListEachOnce();
  if (onHitEffect && ShowsHitEffect())
    for (const auto& victim : DamageableEntities) TakeFromPool(onHitEffect, victim->GetPosition());
  AttackDamageableEntities(std::move(hit));
}

bool BossSpawnedAreaAttack::ShowsHitEffect() const {
  if (!prohibitEffectInSomeScenes) return true;
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  // Entries are beginnings of level names: "D01" covers "D01Z02" as well. An empty entry would
  // match every level.
  return std::ranges::none_of(prohibitedScenesForEffect, [&](const auto& start) { return level.starts_with(start); });
}

void BossSpawnedAreaAttackEndBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // Looked up on the first entry and then kept, since the hazard above the animator stays the same
  // through its pooled lives.
  if (!areaAttack) areaAttack = animator.Host().GetAbove<BossSpawnedAreaAttack>();
}

void BossSpawnedAreaAttackEndBehaviour::OnStateExit(engine::Animator&, const engine::StateInfo&) {
  if (areaAttack) areaAttack->OnEndAnimationFinished();
}

// ---- placing hazards

std::span<const engine::Ref<engine::Object>> BossAreaSummonAttack::Templates() const {
  // The span only points at the members, so it must not outlive them or a change of areaTemplates.
  // With it the callers need just one loop for both modes; entries can be null.
  if (useDifferentRandomAreas) return areaTemplates;
  return {&areaTemplate, 1};
}

void BossAreaSummonAttack::OnStart() {
  EnemyAttack::OnStart();
  // InstantiateArea refuses templates without a pool, so this has to come before the first summon.
  for (const auto& prefab : Templates()) _areas.emplace_back().Claim(prefab, poolSize);
}

// The damage is also written into the templates, which other attacks may share. Hazards already
// placed keep the hit they have.
void BossAreaSummonAttack::SetSpawnsDamage(int d) {
  SpawnedAreaAttackDamage = d;
  for (const auto& prefab : Templates())
    if (auto* attack = prefab ? prefab->Get<IDirectAttack>() : nullptr) attack->SetDamage(d);
  CreateSpawnsHits();
}

void BossAreaSummonAttack::CreateSpawnsHits() {
  for (const auto& prefab : Templates())
    if (auto* attack = prefab ? prefab->Get<IDirectAttack>() : nullptr) attack->CreateHit();
}

// Switches the hazards off at once, without their ending. They stay listed, because the pool will
// hand out the same objects again.
void BossAreaSummonAttack::ClearAll() {
  for (const auto& area : instantiations)
    if (area) area->SetActive(false);
}

void BossAreaSummonAttack::SummonAreas(glm::vec3 position, glm::vec3 direction, EntityOrientation orientation) {
  Start(Row(position, direction, orientation));
}

// Spreads the hazards over time, at most one a frame: the next is due when the curve reaches the
// share already placed. With 4 areas, 2 seconds and a straight curve they come at about 0, 0.5, 1
// and 1.5 s. The arguments are taken by value because the sequence outlives the call that starts
// it. A total of 0 is kept out, as it would be a divisor.
engine::Sequence BossAreaSummonAttack::Row(glm::vec3 origin, glm::vec3 direction, EntityOrientation orientation) {
  const int total = totalAreas;
  const glm::vec3 step = direction * distanceBetweenAreas;
  // With offset 1 and distance 2 the hazards stand 1, 3 and 5 along the direction.
  glm::vec3 point = origin + direction * offset;
  int placed = 0;
  // The first draw of a row may pick any template.
  lastRandomAreaIndex = -1;
  for (float elapsed = 0; total != 0 && elapsed < seconds; elapsed += engine::Time::delta) {
    if (curve.At(elapsed / seconds) >= float(placed) / float(total)) {
      // An obstacle between the origin and the next point ends the whole row; it doesn't just skip
      // that point.
      if (checkCollisions && engine::Physics::Segment(origin, point, collisionMask)) co_return;
      engine::Object* area = useDifferentRandomAreas ? PlaceRandomArea(point, placed % 2 == 0)
                                                     : SummonAreaOnPoint(point, 0, damageMultiplier);
      if (auto* entity = area ? area->Get<Entity>() : nullptr) entity->SetOrientation(orientation);
      // A point counts even if no hazard could be placed there, so the row goes on with a gap.
      ++placed;
      point += step;
    }
    co_await engine::NextFrame();
  }
}

engine::Object* BossAreaSummonAttack::PlaceRandomArea(glm::vec3 point, bool even) {
  constexpr float kLift = 0.1f;
  const int count = int(areaTemplates.size());
  // To avoid the same template twice running, one is drawn from a list shorter by one and moved up
  // past the last. With 3 templates and last index 1, a draw of 0 stays 0 and a draw of 1 becomes
  // 2. A single template may repeat.
  const bool skipsLast = count > 1 && lastRandomAreaIndex >= 0;
  const int drawn = engine::Random::Range(0, count - skipsLast);
  lastRandomAreaIndex = drawn + (skipsLast && drawn >= lastRandomAreaIndex);
  engine::Object* area = SummonAreaOnPoint(lastRandomAreaIndex, point, 0, damageMultiplier);
  if (!area) return nullptr;
  // Neighbours stand at different heights: with yDisplacement 0.2 the even ones are moved by 0.3
  // and the odd ones by -0.1. The odd ones get the higher order.
  area->SetPosition(area->Position() + glm::vec3(0, kLift + (even ? yDisplacement : -yDisplacement), 0));
  if (auto* sprite = area->GetBelow<engine::SpriteRenderer>()) sprite->order = even ? 0 : 2;
  return area;
}

engine::Object* BossAreaSummonAttack::SummonAreaOnPoint(glm::vec3 point, float angle, float damageStrength,
                                                        engine::Callback<> callbackOnLoopFinish) {
  return InstantiateArea(areaTemplate, point, angle, damageStrength, callbackOnLoopFinish);
}

engine::Object* BossAreaSummonAttack::SummonAreaOnPoint(int areaIndex, glm::vec3 point, float angle,
                                                        float damageStrength, engine::Callback<> callbackOnLoopFinish) {
  // The cast turns a negative index into a huge one, so this test catches both ends.
  if (size_t(areaIndex) >= areaTemplates.size()) return nullptr;
  return InstantiateArea(areaTemplates[areaIndex], point, angle, damageStrength, callbackOnLoopFinish);
}

// Returns null instead of making an object when the template has no pool. Objects that aren't a
// BossSpawnedAreaAttack are placed too, but get no owner, damage or callback here.
engine::Object* BossAreaSummonAttack::InstantiateArea(engine::Object* prefab, glm::vec3 point, float angle,
                                                      float damageStrength, engine::Callback<> callback) {
  PoolManager* pools = PoolManager::Instance();
  if (!prefab || !pools || !pools->HasPool(*prefab)) return nullptr;
  engine::Object* area = TakeFromPool(prefab, point, glm::angleAxis(glm::radians(angle), glm::vec3(0, 0, 1)));
  if (!area) return nullptr;
  if (BossSpawnedAreaAttack* hazard = BossSpawnedAreaAttack::Adopt(*area, *prefab, EntityOwner)) {
    hazard->SetDamageStrength(damageStrength);
    // This replaces the damage that Adopt took from the template, and the strength still
    // multiplies it: 10 with strength 2 hits for 20. With 0 the template's damage stays.
    if (SpawnedAreaAttackDamage > 0) hazard->SetDamage(SpawnedAreaAttackDamage);
    hazard->SetCallbackOnLoopFinish(callback);
  }
  // A pooled object comes round many times but must be listed once, or the list would grow with
  // every summon.
  if (!std::ranges::count(instantiations, area, &engine::Ref<engine::Object>::Get)) instantiations.push_back(area);
  return area;
}

// ---- rock spikes

static int CurrentFightNumber() {
  const auto& spawner = VeduzorudeFightSpawner::Instance;
  // Without a spawner the number is 0, which selects the night sprites.
  return spawner ? spawner->veduzorudeFight : 0;
}

void BossSpawnedGeoAttack::OnAwake() { SetupSprite(CurrentFightNumber()); }

const std::vector<BossSpawnedGeoAttack::VeduzorudeRockSprites>& BossSpawnedGeoAttack::GetListFromFightNumber(
    int fightNumber) const {
  if (fightNumber == 0) return nightSprites;
  return fightNumber <= 1 ? dawnSprites : daySprites;
}

void BossSpawnedGeoAttack::SetupSprite(int fightNumber) {
  // Stored even if the list below is empty; the old look then stays until the number changes
  // again.
  _fightNumber = fightNumber;
  const std::vector<VeduzorudeRockSprites>& looks = GetListFromFightNumber(fightNumber);
  if (looks.empty()) return;
  const VeduzorudeRockSprites& look = engine::Random::Pick(looks);
  // All spikes share one dust template, so the first one shows whether a new pool is needed.
  if (spikes.empty() || spikes.front()->dustTemplate != look.dustVFX) PreparePool(look.dustVFX, 1);
  for (const auto& spike : spikes) spike->dustTemplate = look.dustVFX;
  if (topSpriteRenderer) topSpriteRenderer->sprite = look.topSprite;
  if (bodySpriteRenderer) bodySpriteRenderer->sprite = look.bodySprite;
}

void BossSpawnedGeoAttack::OnObjectReuse() {
  if (const int fight = CurrentFightNumber(); fight != _fightNumber) SetupSprite(fight);  // its pool outlives a fight
  // The spikes go down before the rock is placed, even when it doesn't snap to the ground.
  for (const auto& spike : spikes) spike->PutDown();
  if (!snapToGround) return;
  // No spike counts as ground, or it would stay in the air when that one sinks.
  std::vector<engine::Collider*> ignored = Host().GetAllBelow<engine::Collider>();
  for (engine::Collider* collider : ignored) collider->SetEnabled(false);
  // Each pass switches off the spike it hit, so the next probe sees what lies beneath. It ends at
  // the first collider that isn't a spike, or when nothing is in range.
  while (const engine::Hit below = ProbeGround(Position(), RangeGroundDetection, groundMask)) {
    if (!below.collider->Get<VeduzorudEpike>()) break;
    ignored.emplace_back(below.collider)->SetEnabled(false);
  }
  // Must run while the colliders are still off, or the rock would land on a spike after all.
  DropToGround(Host(), RangeGroundDetection, groundMask);
  for (engine::Collider* collider : ignored) collider->SetEnabled(true);
}

void BossSpawnedGeoAttack::SpawnGeo(float delay, float heightPercentage) {
  for (const auto& spike : spikes) spike->Show(0.5f, delay, heightPercentage);
  // The delay is added because the spikes rise that much later; otherwise it would shorten their
  // stay.
  DelayedHide(duration + delay);
}

// Waits the same time twice, so the spikes can sink before the rock is recycled. With duration 2
// and a spawn delay of 0.5 they sink after 2.5 s and the rock goes back after 5.
engine::Sequence BossSpawnedGeoAttack::HideAfter(float delay) {
  co_await engine::Seconds(delay);
  // A spike may be gone after the wait, so each is tested here.
  for (const auto& spike : spikes)
    if (spike) spike->Hide();
  co_await engine::Seconds(delay);
  Recycle();
}

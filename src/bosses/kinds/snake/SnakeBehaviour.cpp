/*
 * Runs the serpent's fight: it registers the attacks, narrows down which may come next, moves the
 * heads on and off and reacts to hits, phase changes and deaths. Most attacks claim a head through
 * TakeTheStage, which sends the other one away first. The animators' events come back to arm bites
 * and switch tongues. What an attack sets going beside itself, such as a head's move, the orbs or
 * a burning chain, is kept in members so that OnInterrupted can end it.
 */
#include "bosses/kinds/snake/SnakeBehaviour.h"

#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "core/LogicManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/HomingTurretAttack.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuAttack.h"
#include "projectiles/BossHomingLaserAttack.h"
#include "projectiles/HomingProjectile.h"
#include "world/areas/WindAreaEffect.h"
#include "world/traps/ElmFireTrapManager.h"

DESCRIBE(SnakeBehaviour::SnakeFightParameters, FIELDS(Phase, HpPercentageBeforeApply, MinMaxWaitingTimeBetweenActions))
DESCRIBE(SnakeBehaviour::OrbsSettings,
         FIELDS(NumOrbs, TailLocation, WaitTimeBetweenSpawns, WaitTimeBeforeFirstLaunch, WaitTimeBetweenLaunchs))
// clang-format off
DESCRIBE(SnakeBehaviour,
  FIELDS(AllFightParameters, AttackConfigData, battleSize, SnakeLeftCorner, SnakeRightCorner, WindToTheRight,
         WindToTheLeft, WindAtTheTop)
  FIELDS(OpenedMouthAttackLeft, OpenedMouthAttackRight, OpenedToClosedAttackLeft, OpenedToClosedAttackRight,
         CastingOpenedMouthAttackLeft, CastingOpenedMouthAttackRight, ChargedBiteAttackLeft, ChargedBiteAttackRight,
         ScalesSpikesFast, ScalesSpikesSlow, ScalesSpikesObstacles)
  FIELDS(ElmFireLoopLeftHead1, ElmFireLoopLeftHead2, ElmFireLoopLeftHead3, ElmFireLoopLeftHeadSeeking,
         ElmFireLoopLeftHeadBig1, ElmFireLoopLeftHeadBig2, ElmFireLoopRightHead1, ElmFireLoopRightHead2,
         ElmFireLoopRightHead3, ElmFireLoopRightHeadSeeking, ElmFireLoopRightHeadBig1, ElmFireLoopRightHeadBig2)
  FIELDS(AllOrbsAttacksSettings, TailOrbsCenterPoint, OrbLeftPoint, OrbRightPoint, TailBeamShootingPoint,
         HomingProjectileAttack, HomingLaserAttack)
  FIELDS(SnakeDeathWaypointLeftHead, SnakeDeathWaypointRightHead, ZerizazuWaypointLeftHead, ZerizazuWaypointRightHead,
         ZerizazuPositionForExecution, SnakePositionForExecution, deadSnakeTemplate, executionTemplate,
         swallowedTemplate))
// clang-format on

void SnakeBehaviour::OnAwake() {
  using enum SNAKE_ATTACKS;
  Snake = Get<::Snake>();
  // Measured around the object's position at this moment; the heads' resting, hiding and biting
  // points are all derived from it.
  BattleBounds = engine::Rect::Around(Position(), battleSize);
  // An attack needs its line here to be tied to a sequence; the filters below work with the same
  // identifiers.
  AddAttack(CHARGED_BITE, &SnakeBehaviour::LaunchAction_ChargedBite);
  AddAttack(SCALES_SPIKES, &SnakeBehaviour::LaunchAction_ScalesSpikes);
  AddAttack(SCALES_SPIKES_OBSTACLES, &SnakeBehaviour::LaunchAction_ScalesSpikesObstacles);
  AddAttack(CHAINED_LIGHTNING, &SnakeBehaviour::LaunchAction_ChainedLightning);
  AddAttack(SEEKING_CHAINED_LIGHTNING, &SnakeBehaviour::LaunchAction_SeekingChainedLightning);
  AddAttack(BIG_CHAINED_LIGHTNING, &SnakeBehaviour::LaunchAction_BigChainedLightning);
  AddAttack(TAIL_ORBS, &SnakeBehaviour::LaunchAction_TailOrbs);
  AddAttack(TAIL_BEAM, &SnakeBehaviour::LaunchAction_TailBeam);
  AddAttack(GO_UP, &SnakeBehaviour::LaunchAction_GoUp);
}

void SnakeBehaviour::OnStart() {
  // The first entry is the opening phase, and at() throws if the list is empty.
  currentFightParameters = AllFightParameters.at(0);
  HideElmFireTraps();
  Heads().PlayCloseMouth();
  // Both pairs of tongues start switched off; the clips' events turn them on later.
  DoActivateCollisionsIdle(false);
  DoActivateCollisionsOpenMouth(false);
  Snake->Audio->PlaySnakeRain();
  WindToTheRight->SetMaxForce();
  WindToTheLeft->SetMaxForce();
  LevelManager::OnBeforeLevelLoad.Add(this, &SnakeBehaviour::StopRainOnLevelLoad);
}

void SnakeBehaviour::HideElmFireTraps() {
  for (const Chain& chain :
       {ElmFireLoopLeftHead1, ElmFireLoopLeftHead2, ElmFireLoopLeftHead3, ElmFireLoopLeftHeadSeeking,
        ElmFireLoopLeftHeadBig1, ElmFireLoopLeftHeadBig2, ElmFireLoopRightHead1, ElmFireLoopRightHead2,
        ElmFireLoopRightHead3, ElmFireLoopRightHeadSeeking, ElmFireLoopRightHeadBig1, ElmFireLoopRightHeadBig2}) {
    // The parent is made active and the flames are hidden instead, so an attack only has to show
    // them.
    chain->Host().Parent()->SetActive(true);
    chain->InstantHideElmFireTraps();
  }
}

SnakeAnimatorInyector& SnakeBehaviour::Heads() const { return *Snake->SnakeAnimatorInyector; }

float SnakeBehaviour::PlayerBetweenCorners() const {
  const float left = SnakeLeftCorner->Position().x, width = SnakeRightCorner->Position().x - left;
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Gives 0 at the left corner and 1 at the right, clamped beyond them: with corners at -10 and
  // 10, a player at -5 gives 0.25. A missing player or corners at the same x also give 0, which
  // avoids a division by zero.
  return player && width != 0 ? std::clamp((player->Position().x - left) / width, 0.f, 1.f) : 0;
}

// ---- choosing

bool SnakeBehaviour::ObstaclesStand() const {
  // Entries may be null or switched off, and a single active spike is enough.
  return std::ranges::any_of(ScalesSpikesObstacles->instantiations,
                             [](const engine::Object* spike) { return spike && spike->Active(); });
}

void SnakeBehaviour::FilterBySituation(Attacks& attacks) const {
  using enum SNAKE_ATTACKS;
  // Before the first attack DUMMY takes its place, which matches none of the tests below.
  const auto last = SNAKE_ATTACKS(lastAttack.value_or(int(DUMMY)));
  const bool right = IsVisible(Head::Right);
  // One kind of lightning rules out all three for the next turn.
  if (last == CHAINED_LIGHTNING || last == SEEKING_CHAINED_LIGHTNING || last == BIG_CHAINED_LIGHTNING)
    Drop(attacks, CHAINED_LIGHTNING, SEEKING_CHAINED_LIGHTNING, BIG_CHAINED_LIGHTNING);
  if (last == GO_UP) Drop(attacks, SEEKING_CHAINED_LIGHTNING, SCALES_SPIKES_OBSTACLES);
  // The beam is dropped while the right head is visible, the obstacles while it is not.
  Drop(attacks, right ? TAIL_BEAM : SCALES_SPIKES_OBSTACLES);
  if (!ObstaclesStand()) return;
  // With obstacles standing and the right head visible, the nine registered attacks shrink to
  // CHARGED_BITE, SEEKING_CHAINED_LIGHTNING, TAIL_ORBS and GO_UP, less what the last attack rules
  // out.
  Drop(attacks, SCALES_SPIKES_OBSTACLES, CHAINED_LIGHTNING, BIG_CHAINED_LIGHTNING, TAIL_BEAM);
  if (right) Drop(attacks, SCALES_SPIKES);
}

void SnakeBehaviour::FilterByHistory(Attacks& attacks) const {
  if (attacks.size() > 1 && lastAttack) Drop(attacks, *lastAttack);
  // The size is tested again after the first drop, so at least one attack is left. From three
  // candidates that include both recent ones, the last goes and the second last stays, since only
  // two remain.
  if (attacks.size() > 2 && secondLastAttack) Drop(attacks, *secondLastAttack);
}

// ---- hits and deaths

void SnakeBehaviour::Damage(const Hit& hit) {
  // Sparks and blood are for the player's own hits; the phase check below runs for every hit that
  // arrives here.
  if (hit.AttackingEntity && hit.AttackingEntity->tag == "Zerizazu") {
    const glm::vec3 wound = IsVisible(Head::Right) ? Snake->GetRightDamagedPosition() : Snake->GetLeftDamagedPosition();
    ZerizazuSword& sword = *Core::Logic->Zerizazu->ZerizazuAttack->Sword();
    sword.GetSwordSparks(wound);
    if (!hit.DontSpawnBlood) sword.Bleed(wound, hit.DamageType);
  }
  if (SwapFightParametersIfNeeded()) QeuePhaseSwitchAttacks();
}

bool SnakeBehaviour::SwapFightParametersIfNeeded() {
  return SwapFightParameters(AllFightParameters, currentFightParameters,
                             &SnakeFightParameters::HpPercentageBeforeApply);
}

void SnakeBehaviour::Death() {
  Snake->Audio->StopAll();
  // Must follow StopAll, which would silence the rain as well.
  Snake->Audio->PlaySnakeRain();
  ActionLoopBrain::Death();
}

void SnakeBehaviour::OnPlayerDead() {
  Snake->Audio->StopAll();
  // While the fight is still asleep, the movement controller is left alone.
  if (CurrentStage() != Stage::Asleep) Snake->SnakeSegmentsMovementController->ResetRain();
}

void SnakeBehaviour::OnInterrupted() {
  // The tween is held apart from the sequence that awaits it, so it is ended here by itself.
  _headMove.Kill();
  ScalesSpikesObstacles->StopSequences();
  HomingLaserAttack->Clear();
  // The exchange empties the member first, so the next attack starts with an empty list, and the
  // orbs then run out of time at once.
  for (HomingProjectile* orb : std::exchange(projectiles, {}))
    if (orb) orb->SetTTL(0);
  // Null unless a lightning attack was between RunChain and the end of PutOutChain.
  if (const Chain chain = std::exchange(_burningChain, nullptr)) {
    chain->StopSequences();  // or it would go on showing its flames
    chain->InstantHideElmFireTraps();
  }
}

void SnakeBehaviour::ClearAllAttacks() {
  HomingLaserAttack->Clear();
  // Goes further than OnInterrupted, which stops only the raising of the obstacles and leaves
  // spikes that already stand.
  for (const auto& spikes : {ScalesSpikesFast, ScalesSpikesSlow, ScalesSpikesObstacles}) spikes->ClearAll();
}

// The obstacles belong to a pool that outlives the level, and never end by themselves.
void SnakeBehaviour::StopRainOnLevelLoad(Level*, Level*) {
  Snake->Audio->StopAll();
  FallAsleep();
  ClearAllAttacks();
}

// ---- bites and tongues

void SnakeBehaviour::SetWeapon(SNAKE_WEAPONS weapon) {
  // Disarms the old bites while the members still point to them; afterwards nothing here could
  // clear their DealsDamage.
  OnMeleeAttackFinished();
  // The weapon is an index, so both arrays must follow the order of SNAKE_WEAPONS: 1 picks the
  // opened-to-closed bite of each head.
  CurrentMeleeAttackLeftHead = std::array{OpenedMouthAttackLeft, OpenedToClosedAttackLeft, CastingOpenedMouthAttackLeft,
                                          ChargedBiteAttackLeft}[int(weapon)];
  CurrentMeleeAttackRightHead = std::array{OpenedMouthAttackRight, OpenedToClosedAttackRight,
                                           CastingOpenedMouthAttackRight, ChargedBiteAttackRight}[int(weapon)];
}

void SnakeBehaviour::OnMeleeAttackStarts() {
  for (const engine::Ref<SnakeMeleeAttack>& bite : {CurrentMeleeAttackLeftHead, CurrentMeleeAttackRightHead}) {
    // Both are empty until the first SetWeapon.
    if (!bite) continue;
    bite->DealsDamage = true;
    bite->CurrentWeaponAttack();
  }
}

void SnakeBehaviour::OnMeleeAttackFinished() {
  for (const engine::Ref<SnakeMeleeAttack>& bite : {CurrentMeleeAttackLeftHead, CurrentMeleeAttackRightHead})
    if (bite) bite->DealsDamage = false;
}

// Asking the left head is enough because bites are armed and disarmed on both sides together.
bool SnakeBehaviour::IsBiting() const { return CurrentMeleeAttackLeftHead && CurrentMeleeAttackLeftHead->DealsDamage; }

static void SwitchTongues(EnemyDamageArea& left, EnemyDamageArea& right, bool activate, bool rightIsVisible) {
  // Switching on concerns only the visible head, but switching off covers both, as the visible
  // head may have changed in between.
  if (activate) return (rightIsVisible ? right : left).EnableCollider(true);
  left.EnableCollider(false);
  right.EnableCollider(false);
}

void SnakeBehaviour::DoActivateCollisionsOpenMouth(bool activate) {
  SwitchTongues(*Snake->TongueLeftOpenMouth, *Snake->TongueRightOpenMouth, activate, IsVisible(Head::Right));
}

void SnakeBehaviour::DoActivateCollisionsIdle(bool activate) {
  SwitchTongues(*Snake->TongueLeftIdleMouth, *Snake->TongueRightIdleMouth, activate, IsVisible(Head::Right));
}

// ---- placing the heads

static constexpr float kHeadSwapSeconds = 1.5f;

engine::Object& SnakeBehaviour::ObjectOf(Head head) const {
  return *(head == Head::Left ? Snake->HeadLeft : Snake->HeadRight);
}

bool SnakeBehaviour::IsVisible(Head head) const {
  return head == Head::Left ? Snake->IsLeftHeadVisible() : Snake->IsRightHeadVisible();
}

// The left head's points count from the upper left corner of the bounds, the right head's from the lower right one.
glm::vec2 SnakeBehaviour::PointOf(Head head, Spot spot) const {
  // clang-format off
  //                               Away     Rest     CastingAway  CastingRest
  constexpr glm::vec2 kLeft[] =  {{-8, 1}, {2, -1}, {-8, 1},     {2, -1}};
  // Unlike the left head, the right one casts from points of its own. With the lower right corner
  // at (10, -5) it rests at (8, -3), but casts at (8, -4).
  constexpr glm::vec2 kRight[] = {{8, 1},  {-2, 2}, {8, 3},      {-2, 1}};
  // clang-format on
  if (head == Head::Left) return glm::vec2(BattleBounds.low.x, BattleBounds.high.y) + kLeft[int(spot)];
  return glm::vec2(BattleBounds.high.x, BattleBounds.low.y) + kRight[int(spot)];
}

engine::Tween SnakeBehaviour::MoveHead(Head head, glm::vec2 to, float seconds, engine::Ease ease) {
  constexpr float kOvershoot = 1.7f;
  // Remembered so that an interruption can kill the move. There is room for one tween, so the
  // heads are moved one after the other.
  return _headMove = engine::Tween::Move(ObjectOf(head), to, seconds, {.ease = {ease, kOvershoot}});
}

engine::Tween SnakeBehaviour::SendAway(Head head) {
  Snake->Sound("PlaySnakeVanishOut");
  return MoveHead(head, PointOf(head, Spot::Away), kHeadSwapSeconds);
}

engine::Tween SnakeBehaviour::BringIn(Head head, bool casting) {
  // Puts the head at its entry point first, since it may have left by another: a head sent to Away
  // can come back from CastingAway.
  ObjectOf(head).SetPosition({PointOf(head, casting ? Spot::CastingAway : Spot::Away), 0});
  Snake->Sound("PlaySnakeVanishIn");
  return MoveHead(head, PointOf(head, casting ? Spot::CastingRest : Spot::Rest), kHeadSwapSeconds);
}

engine::Sequence SnakeBehaviour::TakeTheStage(Head head, Intention intention) {
  // The other head is gone before this one enters, so a full swap takes two moves of 1.5 seconds.
  // A head already on screen skips both and stays where it is.
  if (IsVisible(Other(head))) co_await SendAway(Other(head));
  if (!IsVisible(head)) co_await BringIn(head, intention != Intention::TO_BITE);
  // Each head faces the middle of the arena, so the left one looks right.
  Snake->SetOrientation(head == Head::Left ? EntityOrientation::Right : EntityOrientation::Left, false);
  OpenMouth(intention);
}

void SnakeBehaviour::OpenMouth(Intention intention) {
  // Taken back before the mouth opens, so that the closing flag and an opening one are not set
  // together; CloseMouth keeps to the same order.
  Heads().StopCloseMouth();
  Heads().PlayOpenMouth(intention);
}

void SnakeBehaviour::CloseMouth() {
  Heads().StopOpenMouth();
  Heads().PlayCloseMouth();
}

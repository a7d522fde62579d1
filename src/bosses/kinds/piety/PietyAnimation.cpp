/*
 * Sits on both sides of the giant's animator. The injector turns the behaviour's orders into graph
 * parameters, and the bridge takes the events of the clips that follow and carries them out:
 * blows, roots, thorns, shakes, rumble, dust and sounds. An order therefore does no harm by
 * itself; damage comes when the clip reaches its event. Both sides share state with
 * PietyMonsterBehaviour and PietyMonster, such as CanMove, Spiting and the stomp counter, and the
 * tree's next decisions depend on it.
 */
#include "bosses/kinds/piety/PietyAnimation.h"

#include "bosses/kinds/piety/PietyMeleeAttacks.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "bosses/kinds/piety/PietyRoots.h"
#include "bosses/kinds/piety/PietyThorns.h"
#include "camera/CameraManager.h"
#include "enemies/framework/BossBodyBarrier.h"
#include "engine/scene/Scene.h"
#include "entities/EntityRumble.h"
#include "player/effects/StepDust.h"

// ---- orders

DESCRIBE(PietyMonsterAnimatorInyector, CALLS(CanMove, AvoidBarrierCollision))

void PietyMonsterAnimatorInyector::Stand() {
  Set(kWalk, false);
  Set(kTurnAround, false);
}

// Walking and turning are cleared first, so that the graph does not see an attack and a movement
// ordered together.
void PietyMonsterAnimatorInyector::StandAndTrigger(engine::AnimatorId attack) {
  Stand();
  Set(attack, true);
}

// Withdraws every attack order too, including a smash that IsSmashPending still reports.
void PietyMonsterAnimatorInyector::Idle() {
  Stand();
  ResetAttacks();
}

// Of the attacks only a waiting stomp is dropped here; a smash, claw or spit that was ordered
// stays set.
void PietyMonsterAnimatorInyector::Walk() {
  Set(kWalk, true);
  Set(kTurnAround, false);
  Set(kStomp, false);
}

// The order may be repeated during a turn. It is ignored until the behaviour's StopTurning clears
// TurningAround.
void PietyMonsterAnimatorInyector::TurnAround() {
  if (!BodyAs<PietyMonster>().PietyBehaviour->TurningAround) StandAndTrigger(kTurnAround);
}

// Two parameters are set, and both hold until StopSpiting, which the bridge's Spit calls after the
// last thorn.
void PietyMonsterAnimatorInyector::SpitAttack() {
  StandAndTrigger(kSpit);
  Set(kSpiting, true);
}

void PietyMonsterAnimatorInyector::StopSpiting() {
  Set(kSpit, false);
  Set(kSpiting, false);
}

void PietyMonsterAnimatorInyector::ResetAttacks() {
  for (const engine::AnimatorId attack : {kSmash, kStomp, kClaw}) Set(attack, false);
  StopSpiting();
}

// Attack orders are cleared before the base class orders the death, so none is left to compete
// with it.
void PietyMonsterAnimatorInyector::Death() {
  ResetAttacks();
  EnemyAnimatorInyector::Death();
}

bool PietyMonsterAnimatorInyector::IsSmashPending() const { return OwnerEntity->Animator->Flag(kSmash); }

// Clip events open and close the giant's movement with this; Chase reads the result before it
// pushes the stick.
void PietyMonsterAnimatorInyector::CanMove(int allow) { BodyAs<PietyMonster>().CanMove = allow > 0; }

void PietyMonsterAnimatorInyector::AvoidBarrierCollision(int allow) {
  BossBodyBarrier& barrier = *BodyAs<PietyMonster>().BodyBarrier;
  allow >= 1 ? barrier.EnableCollider() : barrier.DisableCollider();
}

// ---- sounds

static constexpr EntitySound kPietySounds[] = {
    {"PlayWalk", "RoziruWalk", EntitySound::Motion},        {"PlayStepStomp", "RoziruStep", EntitySound::Motion},
    {"PlayTurn", "RoziruTurn", EntitySound::Motion},        {"PlayStop", "RoziruStop", EntitySound::Motion},
    {"PlaySlash", "RoziruSlash", EntitySound::Motion},      {"PlayStomp", "RoziruStomp", EntitySound::Motion},
    {"PlayDead", "RoziruDeath", EntitySound::Damage},       {"PlayScream", "RoziruSmashScream", EntitySound::Damage},
    {"PlaySmash", "RoziruSmash", EntitySound::Attack},      {"PlayStompHit", "RoziruStompHit", EntitySound::Attack},
    {"PlayGetUp", "RoziruSmashGetUp", EntitySound::Attack}, {"ReadyToSpit", "RoziruReadyToSpit", EntitySound::Attack},
    {"PlaySpit", "RoziruSpit", EntitySound::Attack},        {"RootAttack", "RoziruRootAttack", EntitySound::Attack}};
DESCRIBE(PietyMonsterAudio, DescribeSounds<kPietySounds>(info);)

// ---- clip events

// Each with the operation of PietyMonsterAudio that it calls. Those that have the same name there need no row: a clip's
// event reaches both components.
static constexpr std::pair<const char*, const char*> kSoundEvents[] = {
    {"PlayStep", "PlayWalk"}, {"Turn", "PlayTurn"}, {"PlayDeath", "PlayDead"}};

// One instance exists for each row, because a described call is a plain member function without
// arguments. The row has to be part of its type.
template <size_t row>
void PietyAnimatorBridge::PlayRow() {
  PietyMonster->Sound(kSoundEvents[row].second);
}

// Expands to one AddCall per row: row 0 registers "PlayStep", which plays "PlayWalk".
template <size_t... row>
static void DescribeSoundEvents(engine::ClassInfo& info, std::index_sequence<row...>) {
  (info.AddCall(kSoundEvents[row].first, &PietyAnimatorBridge::PlayRow<row>), ...);
}

DESCRIBE(PietyAnimatorBridge,
         FIELDS(PietyMonster)
             CALLS(StompAttack, ClawAttack, SmashAttack, StompAttackResizeDamageArea, SetDefaultDamageArea, LaunchRoots,
                   LaunchDominoRoots, Spit, DestroyBushes, ReadyToAttack, StompCameraShake, WalkCameraShake,
                   SmashRumble, StepRumble, GetStepDust)
                 DescribeSoundEvents(info, std::make_index_sequence<std::size(kSoundEvents)>());)

void PietyAnimatorBridge::StompAttack() { PietyMonster->PietyBehaviour->StompAttack->CurrentWeaponAttack(); }
void PietyAnimatorBridge::ClawAttack() { PietyMonster->PietyBehaviour->ClawAttack->CurrentWeaponAttack(); }
void PietyAnimatorBridge::SmashAttack() { PietyMonster->PietyBehaviour->SmashAttack->CurrentWeaponAttack(); }

// Changes the box in which the giant itself can be hurt, not the reach of the stomp. A clip that
// calls this must call SetDefaultDamageArea later, or the box keeps the lifted hoof's shape.
void PietyAnimatorBridge::StompAttackResizeDamageArea() {
  PietyStompAttack& stomp = *PietyMonster->PietyBehaviour->StompAttack;
  stomp.SetDamageAreaOffset(stomp.AttackDamageAreaOffset);
  stomp.SetDamageAreaSize(stomp.AttackDamageAreaSize);
}

// The defaults are read from the box in PietyStompAttack::OnStart, so the stomp must have started
// before this is called.
void PietyAnimatorBridge::SetDefaultDamageArea() {
  PietyStompAttack& stomp = *PietyMonster->PietyBehaviour->StompAttack;
  stomp.SetDamageAreaOffset(stomp.DefaultDamageAreaOffset);
  stomp.SetDamageAreaSize(stomp.DefaultDamageAreaSize);
}

// An arena without a roots manager is allowed: the clip then plays and no roots rise.
void PietyAnimatorBridge::LaunchRoots() {
  if (PietyMonster->PietyRootsManager) PietyMonster->PietyRootsManager->EnableNearestRoots();
}

void PietyAnimatorBridge::LaunchDominoRoots() {
  if (PietyMonster->PietyRootsManager) PietyMonster->PietyRootsManager->EnableDominoRoots();
}

void PietyAnimatorBridge::Spit() {
  PietyMonsterBehaviour& behaviour = *PietyMonster->PietyBehaviour;
  PietySpitAttack& spit = *behaviour.SpitAttack;
  spit.Spit();
  // With an amount of 3, the first two events leave the counter at 1 and 2 and return; the third
  // goes on and ends the volley. An amount of 0 still throws one thorn, since the count is tested
  // after the throw.
  if (++spit.Spitsthrown < spit.CurrentSpitAmount) return;
  // Both counters start afresh. With the stomp counter at 0, CanSpit stays false until two more
  // stomps have been ordered.
  spit.Spitsthrown = behaviour.StompAttackCounter = 0;
  PietyMonster->Driver().StopSpiting();
  behaviour.Spiting = false;
}

void PietyAnimatorBridge::DestroyBushes() {
  if (auto* bushes = engine::Scene::FindAny<PietyBushManager>()) bushes->DestroyBushes();
}

// Without a camera manager the rumble is left out as well.
void PietyAnimatorBridge::StompCameraShake() {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake("PietyStomp");
  SmashRumble();
}

void PietyAnimatorBridge::WalkCameraShake() {
  if (!CameraManager::Instance) return;
  // The flag stops only the shake; the rumble below comes with every step.
  if (AllowWalkCameraShake) CameraManager::Instance->RigShake->Shake("PietyStep");
  StepRumble();
}

void PietyAnimatorBridge::SmashRumble() { PietyMonster->Rumble->UsePreset("Smash"); }
void PietyAnimatorBridge::StepRumble() { PietyMonster->Rumble->UsePreset("Step"); }

void PietyAnimatorBridge::GetStepDust() {
  StepDustSpawner* spawner = PietyMonster->DustSpawner;
  if (!AllowWalkCameraShake || !spawner) return;
  spawner->CurrentStepDustSpawn = StepDust::StepDustType::Running;
  glm::vec3 place = spawner->StepDustRoot->Position();
  // The dust root keeps its local place when the giant faces left, so the offset is mirrored here.
  // With the giant at x 10 and the root 2 to its right, 12 becomes 12 - 4 = 8.
  if (PietyMonster->FacesLeft()) place.x -= 2 * spawner->StepDustRoot->Host().LocalPosition().x;
  spawner->GetStepDust(place);
  // Comes after the early return above, so steps without dust lack this sound too.
  PietyMonster->Sound("PlayStepStomp");
}

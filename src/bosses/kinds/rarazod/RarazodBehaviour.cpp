/*
 * Runs the fight: registers the attacks as sequences, drops those that don't suit the situation,
 * rests between them and leads her from the first phase over the bridge to the second. A hit that
 * swaps the fight parameters may advance the phase, and so may the end of a rest once the music
 * has reached its bridge. Clips call in to choose, arm, flip and disarm the current shape of the
 * scythe and to switch the hurt box. Moves share one tween, so the latest replaces the one before.
 * Dying lands her, waits for the orb and destroys her object.
 */
#include "bosses/kinds/rarazod/RarazodBehaviour.h"

#include "bosses/kinds/rarazod/HomingBonfire.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "effects/GhostTrailGenerator.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(HorizontalDashConfig, FIELDS(anticipationBeforeDash, dashDuration, shoryukenDuration, floatingDownDuration))
DESCRIBE(RarazodScriptableConfig, FIELDS(horDashConfig, invisibleHorDashConfig))
DESCRIBE(RarazodFightParameters,
         FIELDS(hpPercentageBeforeApply, minMaxWaitingTimeBetweenActions, advancePhase, waitsInVanish))
// clang-format off
DESCRIBE(RarazodBehaviour,
  FIELDS(battleSize, allFightParameters, attackConfigData, preSlashAttack, slashAttack, preRisingAttack,
         holdRisingAttack, risingAttack, twirlAttack, fadeSlashAttack, homingBonfireAttack, blastAttack, orbCollectible)
  FIELDS(floorSparksParticlesToRight, floorSparksParticlesToLeft, flameParticles, sparksParticles,
         floorSparksMaskToRight, floorSparksMaskToLeft, singleSparkSimpleVFX, attackAnticipationWarningSimpleVFX,
         slashLineSimpleVFX, singleSparkOffset, absorbSpriteRenderer, ghostTrail)
  CALLS(VoiceShockwave))
// clang-format on

void RarazodBehaviour::OnAwake() {
  using enum RARAZOD_ATTACKS;
  Rarazod = Get<::Rarazod>();
  // The arena is measured once from where she is placed: centred on her in x, with its floor at
  // her height. Placed at (5, 2) with a battleSize of (20, 10), it spans x from -5 to 15 and y
  // from 2 to 12.
  battleBounds = engine::Rect::At(At() - glm::vec2(battleSize.x / 2, 0), battleSize);
  AddAttack(FIRST_COMBO, &RarazodBehaviour::FirstCombo);
  AddAttack(SECOND_COMBO, &RarazodBehaviour::SecondCombo);
  AddAttack(THIRD_COMBO, &RarazodBehaviour::ThirdCombo);
  AddAttack(SYNC_COMBO_1, &RarazodBehaviour::FadeSlashCombo1);
  AddAttack(HORIZONTAL_DASH, &RarazodBehaviour::HorizontalDash);
  AddAttack(INVISIBLE_HORIZONTAL_DASH, &RarazodBehaviour::InvisibleHorizontalDash);
  AddAttack(BLASTS_ATTACK, &RarazodBehaviour::BlastsAttack);
  AddAttack(CHARGED_BLASTS_ATTACK, &RarazodBehaviour::ChargedBlastsAttack);
  AddAttack(HOMING_PROJECTILES_ATTACK, &RarazodBehaviour::HomingProjectilesAttack);
  AddAttack(BONFIRE_PROJECTILES_ATTACK, &RarazodBehaviour::BonfireProjectilesAttack);
  AddAttack(PHASE_SWITCH_ATTACK, &RarazodBehaviour::PhaseSwitchAttack);

  // These are no part of the fight unless an author lists them.
  const auto addIfListed = [this](RARAZOD_ATTACKS id, engine::Sequence (RarazodBehaviour::*attack)()) {
    // An empty attackID is how an attack without an entry in the configuration is told apart.
    if (!Config().GetAttackConfig(engine::NameOf(id)).attackID.empty()) AddAttack(id, attack);
  };
  addIfListed(BONFIRE_INFINITE_PROJECTILES_ATTACK, &RarazodBehaviour::BonfireInfiniteProjectilesAttack);
  addIfListed(AUDIO_TEST, &RarazodBehaviour::AudioSyncTest);
  addIfListed(ATTACK_TEST, &RarazodBehaviour::AttackSyncTest);
}

void RarazodBehaviour::OnStart() {
  constexpr int kCopies = 2;
  homingBonfireBehavior = engine::Scene::FindAny<HomingBonfireBehaviour>();
  // Needs at least one authored entry, or at() throws.
  currentFightParameters = allFightParameters.at(0);
  _effects[0].Claim(singleSparkSimpleVFX, kCopies);
  _effects[1].Claim(slashLineSimpleVFX, kCopies);
  _effects[2].Claim(attackAnticipationWarningSimpleVFX, kCopies);
  preSlashAttack->OnAttackGuarded.Add(this, &RarazodBehaviour::OnAttackGuarded);
  slashAttack->OnAttackGuarded.Add(this, &RarazodBehaviour::OnAttackGuarded);
  LookAtDirUsingOrientation(-1);
}

engine::Sequence RarazodBehaviour::Intro() {
  Rarazod->DamageEffect->StartColorizeLerp(0, 0.2f, 1);
  co_await engine::Seconds(1);
  // Releases the brazier from the idle state in which it waits for the intro to end.
  homingBonfireBehavior->IsSpawningRarazod = false;
  QueueAttackFirst(RARAZOD_ATTACKS::INVISIBLE_HORIZONTAL_DASH);
}

// ---- choosing and resting

void RarazodBehaviour::FilterBySituation(Attacks& attacks) const {
  using enum RARAZOD_ATTACKS;
  // The enlarged light splits the attacks in two groups: the charged blasts need it, and the five
  // dropped here are for the time before it.
  if (bonfireMaskIsEnlarged)
    Drop(attacks, BONFIRE_PROJECTILES_ATTACK, INVISIBLE_HORIZONTAL_DASH, BLASTS_ATTACK, SYNC_COMBO_1,
         HOMING_PROJECTILES_ATTACK);
  else
    Drop(attacks, CHARGED_BLASTS_ATTACK);
  // After the first phase, these two attacks may be chosen only in the bar of an attack marker or
  // the one after it. With a marker in bar 12, they stay in bars 12 and 13 and are dropped in bar
  // 14.
  const int barsSinceMarker = Music().LastBar() - Music().lastAttackMarkerBar;
  if (currentPhase != RARAZOD_PHASES::FIRST && barsSinceMarker != 0 && barsSinceMarker != 1)
    Drop(attacks, HOMING_PROJECTILES_ATTACK, CHARGED_BLASTS_ATTACK);
}

float RarazodBehaviour::DrawWait() {
  constexpr float kVanishing = 1.6f, kFinishingPose = 0.5f;  // seconds
  if (!lastAttack) return 0;
  if (currentFightParameters.waitsInVanish) {
    Pose().SetTwirl(false);
    Pose().SetHidden(true);
    // Longer than the 1.4 seconds of the vanishing clip. From one of the states named below, which
    // first have to finish their pose, the extra comes to 1.6 + 0.5 = 2.1 seconds.
    extraRecoverySeconds += kVanishing;
    if (IsAnimatorInState("SLASH") || IsAnimatorInState("CASTING") || IsAnimatorInState("TWIRL") ||
        IsAnimatorInState("OUT"))
      extraRecoverySeconds += kFinishingPose;
  } else {
    LookAtDirUsingOrientation(GetDirToZerizazu().x);
  }
  return ActionLoopBrain::DrawWait();
}

engine::Sequence RarazodBehaviour::WaitingPeriod(float seconds) {
  if (!lastAttack) co_return;  // the first attack follows the intro at once
  co_await engine::Seconds(seconds);
  if (!CheckToAdvancePhase()) co_return;
  // Set before the switch is queued, so that a later hit finds the second phase and
  // CheckCurrentPhase doesn't queue it again.
  currentPhase = RARAZOD_PHASES::SECOND;
  QueueAttackFirst(RARAZOD_ATTACKS::PHASE_SWITCH_ATTACK);
}

// ---- phases

void RarazodBehaviour::Damage(const Hit&) {
  // The phase is looked at only when this hit has swapped the parameters, not on every hit.
  if (SwapFightParametersIfNeeded()) CheckCurrentPhase();
}

bool RarazodBehaviour::SwapFightParametersIfNeeded() {
  return SwapFightParameters(allFightParameters, currentFightParameters,
                             &RarazodFightParameters::hpPercentageBeforeApply);
}

// Her own bridge begins with a hit, but the music gets there later, at its marker; both must have
// arrived.
bool RarazodBehaviour::CheckToAdvancePhase() const {
  return currentPhase == RARAZOD_PHASES::BRIDGE && Music().currentAudioPhase == RARAZOD_PHASES::BRIDGE &&
         !IsQueued(RARAZOD_ATTACKS::PHASE_SWITCH_ATTACK);
}

void RarazodBehaviour::CheckCurrentPhase() {
  using enum RARAZOD_ATTACKS;
  using enum RARAZOD_PHASES;
  if (IsQueued(PHASE_SWITCH_ATTACK) || !currentFightParameters.advancePhase || currentPhase == SECOND) return;
  // The first advance only asks the music for its bridge. The switch attack follows from
  // WaitingPeriod when the bridge is heard, or from below if her health reaches the next advancing
  // parameters sooner.
  if (currentPhase == FIRST) {
    currentPhase = BRIDGE;
    return Music().SetPhaseBridge();
  }
  // What is queued last comes first, so these attacks fill the time until the music has reached its bridge.
  currentPhase = SECOND;
  QueueAttackFirst(PHASE_SWITCH_ATTACK);
  // Takes the other dash if the invisible one has just been used, as nothing separates them when
  // the music is already at its bridge.
  QueueAttackFirst(lastAttack == int(INVISIBLE_HORIZONTAL_DASH) ? HORIZONTAL_DASH : INVISIBLE_HORIZONTAL_DASH);
  if (Music().currentAudioPhase == BRIDGE) return;
  const float untilAnticipation = Music().GetTimeUntilNextAttackAnticipationPeriod();
  // The homing attack is taken only if its anticipation is close. A marker 4.5 seconds ago leaves
  // 5.334 - 4.5 = 0.834 seconds, which fits; one 2 seconds ago leaves 3.334, so the combo fills
  // the time. The final order is first combo, this attack, dash, phase switch.
  QueueAttackFirst(untilAnticipation > 0.3f && untilAnticipation < 1.2f ? HOMING_PROJECTILES_ATTACK : SECOND_COMBO);
  QueueAttackFirst(FIRST_COMBO);
}

// ---- her death

void RarazodBehaviour::OnInterrupted() {
  // Sequences end first, since one left running could start new moves or effects after this
  // clean-up. Stopped halfway, they don't reach their own last steps either, so what they switched
  // on is switched off below.
  StopSequences();
  engine::Tween::Kill(Host());
  StopFloorSparks();
  StopFlameParticles();
  _guardStopsMove = ghostTrail->EnableGhostTrail = false;
  absorbSpriteRenderer->SetEnabled(false);
  Pose().SetFireScythe(false);
  Pose().ResetAll();
  Music().SetSkullsChoir(false);
  Music().SetRarazodVoice(false);
  Music().StopAll();
}

void RarazodBehaviour::Death() {
  // The stage is read before the base class acts on the death, so a call that comes when she is
  // already dying doesn't broadcast again.
  if (CurrentStage() < Stage::Dying) engine::LevelScript::Broadcast("BOSS DEAD");
  ActionLoopBrain::Death();
}

engine::Sequence RarazodBehaviour::Dying() {
  constexpr float kLament = 4;  // seconds
  homingBonfireBehavior->BonfireAttack->ClearAll();
  homingBonfireBehavior->DeactivateBonfire(true, true);
  Pose().PlayDeath();
  const glm::vec2 floor(At().x, battleBounds.low.y + 0.2f);
  // The time grows with the height: from 5 units above the spot it takes 5 * 0.2 + 0.2 = 1.2
  // seconds.
  co_await MoveTo(floor, glm::distance(At(), floor) * 0.2f + 0.2f, Ease::InOutQuad);
  homingBonfireBehavior->SetEnabled(false);
  Colorize(0, 0.5f, 0, 0.2f, kLament);
  co_await engine::Seconds(kLament);
  // SpawnOrb is called by a clip and reads her position and facing, so her object has to live
  // until orbSpawned is set.
  Pose().StopDeath();
  while (!orbSpawned) co_await engine::NextFrame();
  Host().Destroy();
}

void RarazodBehaviour::SpawnOrb() {
  constexpr glm::vec3 kDrop(0, -0.7f, 0);
  engine::Object& orb = engine::Copy(*orbCollectible, Position() + kDrop);
  orb.NeedBelow<engine::SpriteRenderer>().flipX = Rarazod->SpriteRenderer->flipX;
  orbSpawned = true;
}

// ---- the scythe and the hurt box

void RarazodBehaviour::SetWeapon(RARAZOD_WEAPONS weapon) {
  // The old shape is disarmed while it is still the current one; after the change nothing here
  // would reach it.
  OnMeleeAttackFinished();
  // Indexed by RARAZOD_WEAPONS, so the order must follow that enum: PRE_SLASH is 4 and gives
  // preSlashAttack.
  const std::array byWeapon{slashAttack,    preRisingAttack, holdRisingAttack, risingAttack,
                            preSlashAttack, twirlAttack,     fadeSlashAttack};
  currentMeleeAttack = byWeapon[int(weapon)];
  // The same shape is chosen many times in a fight; removing the listener first keeps it
  // subscribed just once.
  currentMeleeAttack->OnAttackGuarded.Remove(&Music(), &RarazodAudio::StopMeleeAudios);
  currentMeleeAttack->OnAttackGuarded.Add(&Music(), &RarazodAudio::StopMeleeAudios);
}

void RarazodBehaviour::OnMeleeAttackStarts() {
  // Arming is refused once she is dead, while disarming has no such condition and gets through at
  // any time.
  if (currentMeleeAttack && !IsDead()) currentMeleeAttack->Arm();
}

void RarazodBehaviour::OnMeleeAttackFinished() {
  if (currentMeleeAttack) currentMeleeAttack->Disarm();
}

void RarazodBehaviour::FlipCurrentWeaponCollider() {
  if (!currentMeleeAttack) return;
  engine::Object& weapon = currentMeleeAttack->Host();
  // Mirrors relative to the present scale, so a second call undoes the first. Both must come while
  // the same weapon is current.
  weapon.SetLocalScale(weapon.LocalScale() * glm::vec3(-1, 1, 1));
}

// Switching off gets through at any time; switching on is ignored after her death, when a clip may
// still ask for it.
void RarazodBehaviour::DoActivateCollisions(bool b) { Rarazod->DamageArea->EnableCollider(b && !IsDead()); }

// ---- effects

// Only her picture recoils: a punch of the whole body would fight the move that lifts her meanwhile.
void RarazodBehaviour::ProjectileAbsortion(glm::vec2, glm::vec2 projectileDirection) {
  if (IsDead()) return;
  engine::Object& picture = Pose().Host();
  // Ends a recoil that is still running, so that the next one starts from the picture's resting
  // place and quick hits don't shift it for good.
  engine::Tween::Complete(picture);
  engine::Tween::PunchPosition(picture, glm::vec3(Projectile::Unit(projectileDirection) * 0.1f, 0), 0.2f);
  ++numberOfCharges;
  PlayFlameParticles();
  // A blink cut short may leave the sprite on; the new one takes over and ends with it off.
  _blink.Stop();
  Start(BlinkAbsorption(), _blink);
}

engine::Sequence RarazodBehaviour::BlinkAbsorption() {
  absorbSpriteRenderer->flipX = Rarazod->SpriteRenderer->flipX;
  for (int blink = 0; blink < 3; ++blink) {
    absorbSpriteRenderer->SetEnabled(true);
    co_await engine::Seconds(0.1f);
    absorbSpriteRenderer->SetEnabled(false);
  }
}

void RarazodBehaviour::AppearSinging() {
  Pose().SetHidden(false);
  Pose().SetCasting(true);
  VoiceShockwave();
}

engine::Sequence RarazodBehaviour::Shockwaves() {
  constexpr glm::vec3 kMouth(0, 2.15f, 0);
  static constexpr std::pair<float, float> kSecondsAndRadii[] = {{0.3f, 0.4f}, {0.3f, 0.7f}, {0.7f, 0.9f}};
  for (const auto& wave : kSecondsAndRadii) {
    // The pause comes before each wave, so they go off 0.4, 0.8 and 1.2 seconds after the start.
    // Her position is read anew each time, so the waves follow her as she moves.
    co_await engine::Seconds(0.4f);
    if (CameraManager::Instance)
      CameraManager::Instance->ShockwaveManager->Shockwave(Position() + kMouth, wave.first, 0.1f, wave.second);
  }
}

void RarazodBehaviour::Colorize(float playerFrom, float playerTo, float ownFrom, float ownTo, float seconds) {
  Zerizazu* player = Core::Logic->Zerizazu;
  // Without a player, or without such effects on the player, only her own colour changes.
  if (auto* effects = player ? player->Host().GetBelow<MasterShaderEffects>() : nullptr)
    effects->StartColorizeLerp(playerFrom, playerTo, seconds);
  Rarazod->DamageEffect->StartColorizeLerp(ownFrom, ownTo, seconds);
}

// ---- places and moves

glm::vec2 RarazodBehaviour::PlayerAt() const {
  // The centre of the arena stands in for a missing player, so attacks always have a point to aim
  // at.
  return Core::Logic->Zerizazu ? glm::vec2(Core::Logic->Zerizazu->Position()) : battleBounds.Centre();
}

void RarazodBehaviour::LookAtDirUsingOrientation(float x) {
  // An x of exactly 0 turns her left.
  Rarazod->SetOrientation(x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
}

// A side of 1 is the right wall and -1 the left. In an arena from -5 to 15, side 1 and 2 inwards
// give 5 + 1 * (10 - 2) = 13; up counts from the floor.
glm::vec2 RarazodBehaviour::FromWall(float side, float inwards, float up) const {
  return {battleBounds.Centre().x + side * (battleBounds.Size().x / 2 - inwards), battleBounds.low.y + up};
}

glm::vec2 RarazodBehaviour::ArenaGetBotFarRandomPoint() const {
  // In an arena 20 wide this is 2 to 8 units from the wall on the side opposite to OwnHalf, so it
  // doesn't reach the centre, 10 units in.
  return FromWall(-OwnHalf(), engine::Random::Range(0.1f, 0.4f) * battleBounds.Size().x);
}

glm::vec2 RarazodBehaviour::ClampInsideBoundaries(glm::vec2 point) const {
  // Only x is limited; the height passes through unchanged.
  return {std::clamp(point.x, battleBounds.low.x, battleBounds.high.x), point.y};
}

engine::Tween RarazodBehaviour::MoveTo(glm::vec2 point, float seconds, Ease ease) {
  // Two live tweens would fight over her position, so the last move is killed, whichever of these
  // methods began it.
  _move.Kill();
  return _move = engine::Tween::Move(Host(), point, seconds, {.ease = ease});
}

engine::Tween RarazodBehaviour::MoveBy(float x, float y, float seconds, Ease ease) {
  // The clamp shortens the way but not the time, so near a wall she moves more slowly.
  return MoveTo(ClampInsideBoundaries(At() + glm::vec2(x, y)), seconds, ease);
}

engine::Tween RarazodBehaviour::MoveInTime(glm::vec2 point, float seconds, Ease ease) {
  _move.Kill();
  // Runs in real time, like the clock of RarazodAudio, so a hit-stop can't make her late for the
  // music. Time left in a bar may be negative, and then counts as 0.
  return _move = engine::Tween::Move(Host(), point, std::max(seconds, 0.f), {.ease = ease, .realTime = true});
}

// Returns at once if the state is already playing, and has no time limit if it is never entered.
engine::Sequence RarazodBehaviour::WaitUntilAnimationState(engine::AnimatorId state) {
  while (!IsAnimatorInState(state)) co_await engine::NextFrame();
}

engine::Sequence RarazodBehaviour::Vanish() {
  Pose().SetHidden(true);
  co_await WaitUntilAnimationState("OUT");
}

engine::Sequence RarazodBehaviour::Teleport(glm::vec2 targetPosition, float timeInvisible) {
  Pose().SetHidden(true);
  // Lasts at least the 1.4 seconds of the vanishing clip, or she would be seen jumping to the new
  // place.
  co_await engine::Seconds(std::max(timeInvisible, Pose().GetVanishAnimationDuration()));
  PlaceAt(targetPosition);
  // Comes after the move, because the side the player is on depends on where she now stands.
  LookAtTarget(glm::vec3(PlayerAt(), 0));
  // The twirl is set and the casting cleared before she is shown again, so that she reappears
  // twirling; the wait below lasts until that state plays.
  Pose().SetTwirl(true);
  Pose().SetCasting(false);
  Pose().SetHidden(false);
  co_await WaitUntilAnimationState("TWIRL");
}

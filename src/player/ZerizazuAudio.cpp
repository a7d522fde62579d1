/*
 * Turns the name of a player sound into a call to the audio system, and keeps the material values
 * in step with what he touches. Play looks the name up in a table, whose row gives the catalogue
 * key and the way to play it. Meanwhile the floor and weapon sensors, connected at the start,
 * report contacts that set material fields inherited from EntityAudio. Contacts never start a
 * sound; they only prepare the values for the next one.
 */
#include "player/ZerizazuAudio.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/TagLabel.h"
#include "player/Zerizazu.h"
#include "player/sword/VerticalAttack.h"

DESCRIBE(ZerizazuAudio, FIELDS(FloorCollider, WeaponCollider, FloorLayerMask, WeaponLayerMask))

// ---- the sounds

namespace {

// One row of the table: the name that callers use, the key in the sound catalogue, and the way to
// play it, which picks the branch in Play.
struct PlayerSound {
  enum Use {
    Motion,      // once, with the floor's material
    Awake,       // the same, but not in the state Unresponsive
    Climb,       // once, with the wall's material
    Attack,      // once, with the material of what was hit
    Plain,       // once
    Seen,        // once, if the player is on the screen
    Held,        // a long sound; it goes on if it is already playing
    HeldAnew,    // a long sound; it starts again if it is already playing
    Stopped,     // ends a long sound
    Landing,     // once and panned: the plunge's landing sound for its skill
    TopLanding,  // the same for its highest skill
  };
  engine::NameId operation;
  // Empty for the two landing uses, whose event comes from VerticalAttack instead.
  const char* key;
  Use use;
};

// A long sound is found again by its key, so the row that stops it must repeat the key of the row
// that starts it, as PlayDashSound and StopDashSound do. Operation names must be unique, because
// the search takes the first match.
constexpr PlayerSound kSounds[] = {
    // moving
    {"PlayFootStep", "ZerizazuFootStep", PlayerSound::Motion},
    {"PlayJumpSound", "ZerizazuJump", PlayerSound::Awake},
    {"PlayRunStopSound", "ZerizazuRunStop", PlayerSound::Awake},
    {"PlayLandingSound", "ZerizazuLanding", PlayerSound::Awake},
    {"PlayLandingForward", "ZerizazuLandingForward", PlayerSound::Motion},
    {"PlayHardLanding", "ZerizazuHardLanding", PlayerSound::Plain},
    {"PlayDashSound", "ZerizazuDash", PlayerSound::HeldAnew},
    {"StopDashSound", "ZerizazuDash", PlayerSound::Stopped},
    {"JumpOff", "ZerizazuJumpOff", PlayerSound::Motion},
    {"ClimbLadder", "ZerizazuClimbLadder", PlayerSound::Plain},
    {"SlidingLadder", "ZerizazuSlidingLadder", PlayerSound::Held},
    {"StopSlidingLadder", "ZerizazuSlidingLadder", PlayerSound::Stopped},
    {"SlidingLadderLanding", "ZerizazuSlidingLadderLanding", PlayerSound::Motion},
    {"GrabCliffLede", "ZerizazuHangCliff", PlayerSound::Motion},
    {"ClimbCliffLede", "ZerizazuClimbCliff", PlayerSound::Motion},
    {"PlayStickToWall", "ZerizazuStickToWall", PlayerSound::Climb},
    {"PlayUnHangFromWall", "ZerizazuUnHangFromWall", PlayerSound::Plain},
    // standing
    {"PlayIdleModeBlood", "ZerizazuIdleBlood", PlayerSound::Held},
    {"StopIdleModeBlood", "ZerizazuIdleBlood", PlayerSound::Stopped},
    {"PlayIdleModeSword", "ZerizazuIdleSword", PlayerSound::Motion},
    {"PlayStartDialogue", "ZerizazuStartTalk", PlayerSound::Motion},
    {"PlayEndDialogue", "ZerizazuEndTalk", PlayerSound::Motion},
    // fighting
    {"PlayBasicAttack1", "ZerizazuAttack1", PlayerSound::Plain},
    {"PlayBasicAttack2", "ZerizazuAttack2", PlayerSound::Plain},
    {"PlayAirAttack1", "ZerizazuAirAttack1", PlayerSound::Plain},
    {"PlayAirAttack2", "ZerizazuAirAttack2", PlayerSound::Plain},
    {"PlayHeavyAttack", "ZerizazuHeavyAttack", PlayerSound::Plain},
    {"PlayLoadingChargedAttack", "ZerizazuLoadingChargedAttack", PlayerSound::Held},
    {"StopLoadingChargedAttack", "ZerizazuLoadingChargedAttack", PlayerSound::Stopped},
    {"PlayLoadedChargedAttack", "ZerizazuLoadedChargedAttack", PlayerSound::Plain},
    {"PlayReleaseChargedAttack", "ZerizazuReleaseChargedAttack", PlayerSound::Plain},
    {"PlaySimpleHitToEnemy", "ZerizazuSimpleEnemyHit", PlayerSound::Attack},
    {"PlayHeavyHitToEnemy", "ZerizazuHeavyEnemyHit", PlayerSound::Attack},
    {"PlayComboHit", "ZerizazuComboHit", PlayerSound::Attack},
    {"PlayComboHitUp", "ZerizazuComboHitUp", PlayerSound::Attack},
    {"PlayComboHitDown", "ZerizazuComboHitDown", PlayerSound::Attack},
    {"PlayFinishingComboDown", "", PlayerSound::TopLanding},
    {"PlayVerticalAttackStart", "ZerizazuVerticalAttackStart", PlayerSound::Plain},
    {"PlayVerticalAttackFalling", "ZerizazuVerticalAttackFalling", PlayerSound::Plain},
    {"PlayVerticalAttackLanding", "", PlayerSound::Landing},
    {"PlayRangeAttack", "ZerizazuRangeAttack", PlayerSound::Plain},
    {"PlayRangeAttackHit", "ZerizazuRangeAttackHit", PlayerSound::Attack},
    {"PlayPushBack", "ZerizazuPushBack", PlayerSound::Plain},
    {"PlayStartParry", "ZerizazuStartParry", PlayerSound::Plain},
    {"PlayParryHit", "ZerizazuParryHit", PlayerSound::HeldAnew},
    {"StopParryFx", "ZerizazuParryHit", PlayerSound::Stopped},
    {"PlayParryAttack", "ZerizazuParry", PlayerSound::Plain},
    // praying
    {"ActivatePrayer", "ZerizazuActivatePrayer", PlayerSound::HeldAnew},
    {"StopPrayerCast", "ZerizazuActivatePrayer", PlayerSound::Stopped},
    {"PrayerInvincibility", "ZerizazuInvincibility", PlayerSound::Plain},
    // suffering
    {"PlayHeavyDamage", "ZerizazuHeavyEnemyDamage", PlayerSound::Plain},
    {"PlaySimpleDamage", "ZerizazuSimpleEnemyDamage", PlayerSound::Plain},
    {"PlayDeath", "ZerizazuDeath", PlayerSound::Plain},
    {"PlayDeathSpikes", "ZerizazuDeathBySpike", PlayerSound::Plain},
    {"PlayDeathFall", "ZerizazuDeathByFall", PlayerSound::Plain},
    {"PlayOverthrow", "ZerizazuOverthrow", PlayerSound::Seen},
    {"UseFlask", "UseFlask", PlayerSound::Held},
    {"StopUseFlask", "UseFlask", PlayerSound::Stopped},
    {"EmptyFlask", "EmptyFlask", PlayerSound::Plain},
    {"HealingExplosion", "HealingExplosion", PlayerSound::Plain}};

}  // namespace

// Finds the row by its operation and acts on its use. PlayDashSound, for example, is HeldAnew: it
// stops the sound held under ZerizazuDash, then falls through to Held and starts it again. An
// unknown name is reported as an error and plays nothing.
void ZerizazuAudio::Play(engine::NameId operation) {
  const auto row = std::ranges::find(kSounds, operation, &PlayerSound::operation);
  if (row == std::end(kSounds)) return engine::Error("The player has no sound " + std::string(operation.Text()));
  switch (row->use) {
    case PlayerSound::Awake:
      // Only the state test differs from Motion; when it passes, the case falls through.
      if (Core::Logic->CurrentState() == LogicStates::Unresponsive) return;
      [[fallthrough]];
    case PlayerSound::Motion:
      return PlayOneShotEvent(row->key, FxSoundCategory::Motion);
    case PlayerSound::Climb:
      return PlayOneShotEvent(row->key, FxSoundCategory::Climb);
    case PlayerSound::Attack:
      return PlayOneShotEvent(row->key, FxSoundCategory::Attack);
    case PlayerSound::Seen:
      if (!Owner->Status.IsVisibleOnCamera) return;
      [[fallthrough]];
    case PlayerSound::Plain:
      // This goes straight to the audio manager, so Mute has to be asked here, as in PlayPanned.
      if (!Mute()) Core::Audio->PlaySfxOnCatalog(row->key);
      return;
    case PlayerSound::HeldAnew:
      // Without this stop, Held would let the running sound go on instead of starting it afresh.
      StopHeld(row->key);
      [[fallthrough]];
    case PlayerSound::Held:
      return PlayEvent(Held(row->key), row->key);
    case PlayerSound::Stopped:
      return StopHeld(row->key);
    case PlayerSound::Landing:
    case PlayerSound::TopLanding:
      // Landing lets the attack choose the event for its present skill, while TopLanding takes the
      // level 3 event whatever the skill. If no VerticalAttack is found, nothing plays.
      if (const auto* plunge = Owner->Host().GetBelow<VerticalAttack>(engine::Search::All))
        PlayPanned(row->use == PlayerSound::Landing ? plunge->GetLandingFxEventKey() : plunge->VerticalLandingFxLevel3);
      return;
  }
}

// Takes the name of an event, not a catalogue key, and plays it at the position he has at the
// moment of the call.
void ZerizazuAudio::PlayPanned(const std::string& event) const {
  if (!Mute()) Core::Audio->EventOneShotPanned(event, Position());
}

// Static because an animation call made by DescribeClipSounds carries no object. It looks up the
// current player each time and does nothing if there is no player or he has no audio.
void ZerizazuAudio::PlayFromClip(engine::NameId operation) {
  if (const Zerizazu* player = Core::Logic->Zerizazu; player && player->Audio) player->Audio->Play(operation);
}

// ---- what it touches

ICollisionEmitter* ZerizazuAudio::FindEmitter(const engine::Object* sensor, const char* field) {
  // An empty field and an object without an emitter end the same way: the flag is set, the warning
  // names the field, and the caller gets null.
  if (auto* emitter = sensor ? sensor->Get<ICollisionEmitter>() : nullptr) return emitter;
  InitilizationError = true;
  engine::Warn("ZerizazuAudio: " + std::string(field) + " names no collision emitter");
  return nullptr;
}

void ZerizazuAudio::OnStart() {
  ICollisionEmitter* floor = FindEmitter(FloorCollider, "FloorCollider");
  if (!floor) return;
  // Enter and stay share one handler, so the material is right from the first contact and is
  // renewed while he stands there.
  floor->OnEnter.Add(this, &ZerizazuAudio::FloorSensorEmitterOnStay);
  floor->OnStay.Add(this, &ZerizazuAudio::FloorSensorEmitterOnStay);
  if (ICollisionEmitter* weapon = FindEmitter(WeaponCollider, "WeaponCollider"))
    weapon->OnStay.Add(this, &ZerizazuAudio::WeaponSensorEmitterOnStay);
}

void ZerizazuAudio::Gone() {
  ReleaseAudioEvents();
  EntityAudio::Gone();
}

// Each accepted contact rewrites the whole set of floor values, so if he touches two floors, the
// one reported last counts.
void ZerizazuAudio::FloorSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& floor) {
  if (FloorLayerMask.Has(floor.Collider2DArg->Host().Layer())) SetParameterValuesByFloor(*floor.Collider2DArg);
}

void ZerizazuAudio::WeaponSensorEmitterOnStay(ICollisionEmitter&, const Collider2DParam& enemy) {
  if (WeaponLayerMask.Has(enemy.Collider2DArg->Host().Layer())) SetParametersValuesByEnemy(*enemy.Collider2DArg);
}

// A floor without a material's tag sounds like stone.
void ZerizazuAudio::SetParameterValuesByFloor(const engine::Collider& floor) {
  // Pairs a tag with the EntityAudio field that it switches on, held as a pointer to member so
  // that one loop can serve them all.
  struct Floor {
    const char* tag;
    float EntityAudio::*value;
  };
  // Stone must stay first, because the search below starts from row 0 as its default. A new floor
  // material needs a row here, or its value is neither set nor cleared.
  static constexpr Floor kFloors[] = {
      {TagLabel::Stone, &EntityAudio::StoneValue},   {TagLabel::Dirt, &EntityAudio::DirtValue},
      {TagLabel::Snow, &EntityAudio::SnowValue},     {TagLabel::Water, &EntityAudio::WaterValue},
      {TagLabel::Flesh, &EntityAudio::FleshValue},   {TagLabel::Wood, &EntityAudio::WoodValue},
      {TagLabel::Marble, &EntityAudio::MarbleValue}, {TagLabel::Metal, &EntityAudio::MetalValue},
      {TagLabel::Mud, &EntityAudio::MudValue},       {TagLabel::Secret, &EntityAudio::SecretValue},
      {TagLabel::Grass, &EntityAudio::GrassValue},   {TagLabel::Demake, &EntityAudio::DemakeValue},
      {TagLabel::Palio, &EntityAudio::PalioValue},   {TagLabel::Snake, &EntityAudio::SnakeValue}};
  const Floor* below = &kFloors[0];
  for (const Floor& one : kFloors) {
    // Every value is cleared, even after a match, so nothing remains from the previous floor.
    this->*one.value = 0;
    if (floor.Host().tag == one.tag) below = &one;
  }
  // For a floor tagged Wood, WoodValue becomes 1 and the other 13 values are 0. With no matching
  // tag, StoneValue is the one set to 1.
  this->*below->value = 1;
}

// This only raises FleshValue. It is the same field that the floor table uses, so the next
// accepted floor contact clears it again unless that floor is flesh too.
void ZerizazuAudio::SetParametersValuesByEnemy(const engine::Collider& enemy) {
  if (enemy.Host().tag == TagLabel::Flesh) FleshValue = 1;
}

// The two values always add up to 1: wood gives 1 and 0, any other tag 0 and 1. Neither sensor
// calls this, so whoever finds the wall must do so before playing a Climb sound.
void ZerizazuAudio::SetParametersValuesByWall(const engine::Collider& wall) {
  WallWoodValue = wall.Host().tag == TagLabel::Wood ? 1 : 0;
  WallStoneValue = 1 - WallWoodValue;
}

/*
 * Decides where the two-headed serpent can be hit and what a hit does there. It is vulnerable
 * while the collider of at least one of its four tongues is on; at other times the guard colliders
 * are on and TakeHit marks the hit as guarded. TakeHit also sets the spark offset and the visible
 * tongue, then leaves the rest to BossBody. Until death, OnUpdate keeps guards, facing and
 * barriers in step with the tongues, the visible head and the brain. SnakeAudio carries the state
 * of the fight over to the rain and the boss track.
 */
#include "bosses/kinds/snake/Snake.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/snake/SnakeAnimation.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(Snake, FIELDS(TongueLeftOpenMouth, TongueRightOpenMouth, TongueLeftIdleMouth, TongueRightIdleMouth,
                       GuardColliderLeftHead, GuardColliderRightHead, BarrierLeftHead, BarrierRightHead, HeadLeft,
                       HeadRight, Tail, ChainLeft, ChainRight)
                    FIELDS(SnakeSegments, SnakeSegmentsMovementController, HeadLeftSprite, HeadRightSprite,
                           TongueLeftDamageEffect, TongueRightDamageEffect, ShadowMaskSprites))

// The brain shows sparks and blood at the tongue, and has a hit-stop of its own for the death.
Snake::Snake() {
  hitFlash = HitFlash::None;
  sparksOnImpact = bleedOnImpact = false;
  freezeSeconds = blackAndWhiteSeconds = 0;
}

void Snake::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<SnakeBehaviour>();
  Audio = Get<SnakeAudio>();
  SnakeAnimatorInyector = Get<::SnakeAnimatorInyector>();
  TailAnimator = Tail->Get<engine::Animator>();
  // SetGuardEffectOffset overwrites GuardEffectOffset and starts from this copy each time, so that
  // the offsets of successive hits do not add up.
  baseGuardEffectOffset = GuardEffectOffset;
}

void Snake::OnUpdate() {
  // After death the guards and the facing stay as they last were.
  if (Status.Dead) return;
  GuardColliderLeftHead->SetEnabled(!IsCurrentlyDamageable());
  GuardColliderRightHead->SetEnabled(!IsCurrentlyDamageable());
  // The left head looks to the right. GetActiveDamageArea relies on this: when the orientation is
  // Left it picks a tongue of the right head.
  SetOrientation(IsLeftHeadVisible() ? EntityOrientation::Right : EntityOrientation::Left, false);
  const bool bites = Behaviour->IsBiting();
  // Only a change of IsBiting starts a switch, not each frame of a bite. The barriers go off for a
  // bite and come back on after it, both times late by kBarrierDelay.
  if (std::exchange(_bites, bites) != bites) Start(SwitchBarriers(!bites));
}

engine::Sequence Snake::SwitchBarriers(bool on) {
  co_await engine::Seconds(kBarrierDelay);
  // Death may come during the wait; the barriers are then left as they are.
  if (Status.Dead) co_return;
  BarrierLeftHead->SetEnabled(on);
  BarrierRightHead->SetEnabled(on);
}

// ---- heads and tongues

static bool IsOut(const EnemyDamageArea* tongue) { return tongue->DamageAreaCollider()->Enabled(); }
// Falls back to the idle tongue even when that one is not out either, so the damaged positions
// always have a tongue to go by.
static EnemyDamageArea* TongueOf(EnemyDamageArea* open, EnemyDamageArea* idle) { return IsOut(open) ? open : idle; }

bool Snake::IsLeftHeadVisible() const { return HeadLeftSprite->Visible(); }
bool Snake::IsRightHeadVisible() const { return HeadRightSprite->Visible(); }
bool Snake::IsCurrentlyDamageable() const { return std::ranges::any_of(Tongues(), IsOut); }
std::array<EnemyDamageArea*, 4> Snake::Tongues() const {
  return {TongueLeftOpenMouth, TongueRightOpenMouth, TongueLeftIdleMouth, TongueRightIdleMouth};
}

// Goes by the sprite and not by the collider, so it can find a tongue for a guarded hit too. Open
// mouths are tried before idle ones.
EnemyDamageArea* Snake::VisibleTongue() const {
  for (EnemyDamageArea* tongue : Tongues())
    if (tongue->Host().NeedAbove<engine::SpriteRenderer>().Visible()) return tongue;
  return nullptr;
}

EnemyDamageArea* Snake::GetActiveDamageArea() const {
  // Callers must expect null while no tongue is out.
  if (!IsCurrentlyDamageable()) return nullptr;
  return Status.Orientation == EntityOrientation::Left ? TongueOf(TongueRightOpenMouth, TongueRightIdleMouth)
                                                       : TongueOf(TongueLeftOpenMouth, TongueLeftIdleMouth);
}

glm::vec3 Snake::GetLeftDamagedPosition() const { return TongueOf(TongueLeftOpenMouth, TongueLeftIdleMouth)->Center(); }

glm::vec3 Snake::GetRightDamagedPosition() const {
  return TongueOf(TongueRightOpenMouth, TongueRightIdleMouth)->Center();
}

glm::vec3 Snake::GetPosition() const {
  if (IsLeftHeadVisible()) return HeadLeft->Position();
  return IsRightHeadVisible() ? HeadRight->Position() : Position();
}

// ---- being hit

bool Snake::Ignores(const Hit& hit) const {
  // Keeps the serpent's own attacks from hurting it. This goes by the name of the attacking
  // object, so those objects must keep names that begin with Snake.
  return BossBody::Ignores(hit) || (hit.AttackingEntity && hit.AttackingEntity->name.starts_with("Snake"));
}

void Snake::TakeHit(const Hit& hit) {
  if (Ignores(hit)) return;
  IsGuarding = !IsCurrentlyDamageable();
  SetGuardEffectOffset(hit);
  DamageArea = VisibleTongue();  // without one the hit is lost
  BossBody::TakeHit(hit);
}

void Snake::SetGuardEffectOffset(const Hit& hit) {
  constexpr float kTowardsHead = 0.3f;
  const glm::vec2 head = (IsLeftHeadVisible() ? HeadLeft : HeadRight)->Position();
  const glm::vec2 attacker = hit.AttackingEntity ? glm::vec2(hit.AttackingEntity->Position()) : head;
  // The sparks belong 0.3 of the way from attacker to head: an attacker at x 0 and a head at 10
  // give 3. With the serpent at 4 and no base offset that is -1, stored as 1 because x is kept
  // negated. Without an attacker the point is the head itself.
  const glm::vec2 offset = baseGuardEffectOffset + glm::mix(attacker, head, kTowardsHead) - glm::vec2(Position());
  GuardEffectOffset = {-offset.x, offset.y};
}

// The offset already says where the sparks belong, on whichever side of the serpent's middle the attacker stands.
bool Snake::GuardHit(const Hit& hit) {
  if (!IsHitGuarded(hit)) return false;
  InstantiateGuardEffect(-1);
  OnHitGuarded(hit);
  return true;
}

void Snake::React(const Hit& hit) {
  DamageFlash();
  Behaviour->Damage(hit);
}

void Snake::DamageFlash() {
  TongueLeftDamageEffect->DamageEffectBlink(0, kFlashSeconds);
  TongueRightDamageEffect->DamageEffectBlink(0, kFlashSeconds);
}

void Snake::Die() {
  // Done before the base runs its death, so IsCurrentlyDamageable is already false by then.
  for (EnemyDamageArea* tongue : Tongues()) tongue->EnableCollider(false);
  BossBody::Die();
}

// ---- its sounds

static constexpr EntitySound kSnakeSounds[] = {
    {"PlaySnakeGrunt1", "SnakeGrunt_#1", EntitySound::Attack},
    {"PlaySnakeGrunt2", "SnakeGrunt_#2", EntitySound::Attack},
    {"PlaySnakeGrunt3", "SnakeGrunt_#3", EntitySound::Attack},
    {"PlaySnakeGrunt4", "SnakeGrunt_#4", EntitySound::Attack},
    {"PlaySnakeBite", "SnakeBite", EntitySound::Attack},
    {"PlaySnakeTailShot", "SnakeTailShot", EntitySound::Attack},
    {"PlaySnakeBack", "SnakeBack", EntitySound::Motion},
    {"PlaySnakeTongueExplosion", "SnakeTongleExplosion", EntitySound::Motion},
    {"PlaySnakeDeath", "SnakeDeath", EntitySound::Motion},
    {"PlaySnakeDeathStinger", "SnakeDeathStinger", EntitySound::Motion},
    {"PlaySnakeVanishOut", "SnakeVanishOut", EntitySound::Motion},
    {"PlaySnakeVanishIn", "SnakeVanishIn", EntitySound::Motion},
    {"PlaySnakeTail", "SnakeTail", EntitySound::Motion},
    {"PlaySnakeThunder", "Thunder", EntitySound::Motion},
    {"PlaySnakePhaseMovement", "SnakePhaseMovement", EntitySound::Motion},
    {"PlaySnakeWind", "SnakeWind", EntitySound::Motion}};
DESCRIBE(SnakeAudio, DescribeSounds<kSnakeSounds>(info);)

static std::string StateParameter(int state) { return "State" + std::to_string(state); }

void SnakeAudio::IncreaseSnakeRainState() {
  if (!eventRefsByEventId.contains(kRain)) return;
  // Sets only the parameter of the state just reached; going from 1 to 2 sets State2 and leaves
  // State1 as it was. Without a rain event the method has already returned, and fightState does
  // not advance.
  eventRefsByEventId[kRain].SetParameter(StateParameter(++fightState), 1);
  SetBossTrackParam(fightState);
}

void SnakeAudio::SetSnakeRainState(int state) {
  if (!eventRefsByEventId.contains(kRain)) return;
  // Writes all three, so it can also go back: 2 turns State1 and State2 on and State3 off. Neither
  // fightState nor the boss track changes.
  for (const int each : {1, 2, 3}) eventRefsByEventId[kRain].SetParameter(StateParameter(each), each <= state);
}

void SnakeAudio::SetBossTrackParam(int state) {
  // Looked up at first use, and again at later calls until one is found.
  if (!BossFightAudio) BossFightAudio = engine::Scene::FindAny<::BossFightAudio>();
  if (BossFightAudio) BossFightAudio->SetBossTrackParam(StateParameter(state), 1);
}

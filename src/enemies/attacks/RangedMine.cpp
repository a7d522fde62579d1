/*
 * Runs a mine from the moment it is taken from its pool until its object is switched off. OnEnable
 * resets it and starts Hop, and the end of that hop sets startTweenDone, which OnUpdate waits for
 * before it ages, links, drifts or bobs the mine. Contact with the player or old age leads to
 * ExplodeMine, a fatal blow to DestroyMine. Both only switch the collider off and set a trigger;
 * the animator's last states then switch the object off through VodoDizuvMineDestroyBehaviour.
 */
#include "enemies/attacks/RangedMine.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "entities/combat/DamageArea.h"
#include "player/Zerizazu.h"

DESCRIBE(RangedMine,
         FIELDS(HitSound, DestroyedSound, TargetPositionAfterSpawn, CreatesLinkEffect, EffectRenderer, MinMaxHorSpeed,
                VerMovementTime, MaxRelativeHeight, MinRelativeHeight, Life, DamageAmount, MaxLifeTime))
DESCRIBE(VodoDizuvMineDestroyBehaviour, FIELDS(State, ExplosionGO))

RangedMine* RangedMine::Lay(engine::Object* mineTemplate, const glm::vec3& position, int poolSize) {
  const glm::quat turned = glm::angleAxis(glm::radians(-90.f), glm::vec3(0, 0, 1));
  engine::Object* mine = TakeFromPool(mineTemplate, position, turned, poolSize);
  return mine ? mine->Get<RangedMine>() : nullptr;
}

// Empty entries are skipped, so the mines on either side of a gap are linked to each other. For A,
// B, C the calls pass null, A and B: A gets no prior mine, B gets A and C gets B.
void RangedMine::Chain(const std::vector<engine::Ref<RangedMine>>& mines) {
  RangedMine* previous = nullptr;
  for (const auto& mine : mines)
    if (mine) mine->SetPriorMine(std::exchange(previous, mine.Get()));
}

void RangedMine::SetPriorMine(RangedMine* mine) {
  if (!mine) return;
  PriorMine = mine;
  mine->NextMine = this;
}

// ---- appearing

void RangedMine::OnAwake() {
  AttackArea = Host().GetBelow<::AttackArea>();
  Collider = Get<engine::Collider>();
  Animator = Host().GetBelow<engine::Animator>();
}

// SetDamage writes both DamageAmount and the hit, so a damage that is set before this runs is
// picked up here, and a later one reaches the hit directly.
void RangedMine::OnStart() {
  mineHit = {.HitSoundId = HitSound, .AttackingEntity = &Host(), .DamageAmount = DamageAmount};
}

void RangedMine::OnEnable() {
  engine::Tween::Kill(Host());  // they would carry a reused one back to where it was
  // Both ways to end a mine switch the collider off, so a reused one needs it back on.
  Collider->SetEnabled(true);
  GotDestroyed = startTweenDone = false;
  if (EffectRenderer) EffectRenderer->SetEnabled(false);
  Start(Hop());
}

engine::Sequence RangedMine::Hop() {
  constexpr float kStillSeconds = 0.2f, kHopSeconds = 0.4f;
  co_await engine::Seconds(kStillSeconds);
  currentLifeTime = 0;
  // Taken before the hop, so the mine later bobs around the height at which it appeared and not
  // around the one where it lands.
  initialHeight = Position().y;
  engine::Tween::Move(Host(), Position() + TargetPositionAfterSpawn->LocalPosition(), kHopSeconds,
                      {.ease = engine::Ease::OutBack, .onComplete = {this, [this] { startTweenDone = true; }}});
}

// ---- floating

void RangedMine::OnUpdate() {
  if (!startTweenDone) return;
  // Age counts only from the end of the hop. With a MaxLifeTime of 20, a mine explodes about 20.6
  // seconds after it was enabled: 0.2 still, 0.4 hopping and 20 afloat.
  currentLifeTime += engine::Time::delta;
  if (currentLifeTime > MaxLifeTime) return ExplodeMine();
  if (CreatesLinkEffect) ShowLink();
  if (!horTween) Drift();
  if (!verTween) Bob();
}

// Stretches the thread between the two mines, and hides it once the prior one is switched off. If
// that one is 4 units to the left, the thread is centred 2 units to the left and is 4 long.
void RangedMine::ShowLink() {
  const bool linked = PriorMine && PriorMine->Host().Active();
  EffectRenderer->SetEnabled(linked);
  if (!linked) return;
  const glm::vec3 way = PriorMine->Position() - Position();
  EffectRenderer->SetPosition(Position() + way / 2.f);
  EffectRenderer->size.x = glm::length(way);
  EffectRenderer->Host().SetTurn(engine::AngleOf(way) + 180);
}

void RangedMine::Drift() {
  const float speed = engine::Lerp(MinMaxHorSpeed.x, MinMaxHorSpeed.y, engine::Random::Range(0.f, 1.f));
  // The tween lasts one second, so the distance equals the speed. OnUpdate starts the next one
  // when this has ended.
  horTween = engine::Tween::MoveX(Host(), Position().x + speed, 1, {.ease = engine::Ease::Linear});
}

// Heads for the opposite extreme each time. With an initialHeight of 5 and relative heights of -2
// and 2, a mine at 6 sinks to 3, then climbs to 7, then sinks to 3 again. A mine exactly at 5
// climbs first, in half the time, as it has half the way to go.
void RangedMine::Bob() {
  const float y = Position().y;
  const float to = initialHeight + (y > initialHeight ? MinRelativeHeight : MaxRelativeHeight);
  const float seconds = y == initialHeight ? VerMovementTime / 2 : VerMovementTime;
  verTween = engine::Tween::MoveY(Host(), to, seconds, {.ease = engine::Ease::InOutQuad});
}

// ---- its end

void RangedMine::ContactEnter(engine::Collider& other) {
  auto* player = other.Host().GetAbove<Zerizazu>();
  // A contact that is still reported after the mine has ended must not hurt the player, hence the
  // look at the collider.
  if (!player || other.Host().tag != "Zerizazu" || !Collider->Enabled()) return;
  // A player who is marked Unattacable is struck directly on his damage area, past the gathering
  // of targets in Attack.
  player->Status.Unattacable ? ForcedAttackToTarget(*player) : Attack(mineHit);
  ExplodeMine();
}

void RangedMine::ForcedAttackToTarget(Zerizazu& player) { player.EntityDamageArea->TakeDamage(mineHit, true); }

void RangedMine::Attack(Hit hit) {
  GetDamageableEntities();
  AttackDamageableEntities(std::move(hit));
}

void RangedMine::ExplodeMine() {
  Collider->SetEnabled(false);
  Animator->SetTrigger("EXPLODE");
}

void RangedMine::Damage(Hit hit) {
  Life -= hit.DamageAmount;
  if (Life <= 0) DestroyMine();
}

void RangedMine::DestroyMine() {
  if (!DestroyedSound.empty()) Core::Audio->EventOneShotPanned(DestroyedSound, Position());
  // RangedMineShooter counts these flags to decide whether the whole volley was struck down.
  // OnEnable clears the flag at the next use.
  GotDestroyed = true;
  Collider->SetEnabled(false);
  Animator->SetTrigger("DESTROY");
}

// The explosion appears only for EXPLODING; a mine that was struck down goes without one.
void VodoDizuvMineDestroyBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  if (ShowExplosionGO()) TakeFromPool(ExplosionGO, animator.Position());
  animator.Host().SetActive(false);
}

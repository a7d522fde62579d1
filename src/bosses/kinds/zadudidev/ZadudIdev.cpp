/*
 * Supplies what the burnt face needs around its brain: the eyes and hiding level shown by its
 * animator, the places for head and hands, its sounds and its damages. Places are looked up by id
 * and picked at random from the matching list. A beam's audio component passes its charge sound on
 * to the audio component of the boss, and the loaded stats are pushed from here into the weapons.
 */
#include "bosses/kinds/zadudidev/ZadudIdev.h"

#include <algorithm>

#include "bosses/kinds/zadudidev/ZadudIdevRosaryManager.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/attacks/ZadudIdevBeamAttack.h"
#include "engine/math/Random.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "world/traps/BasicTurret.h"

DESCRIBE(ZadudIdev, FIELDS(bossFightPoints, leftEye, rightEye))
DESCRIBE(ZadudIdevAnimatorInyector, CALLS(PoisonBreath, PopEye))

void ZadudIdevAnimatorInyector::SetHidingLevel(int lvl) {
  if (OwnerEntity->Animator) OwnerEntity->Animator->Set("HIDING_LEVEL", lvl);
}

void ZadudIdevAnimatorInyector::PopEye(std::string_view side, float seconds) {
  const auto& face = BodyAs<ZadudIdev>();
  // Whatever is not exactly "left" pops the right eye.
  Start(Popping(side == "left" ? face.leftEye : face.rightEye, seconds));
}

// Adds and later subtracts the same amount instead of restoring a saved order, so overlapping pops
// of one eye still end where they began: 5, 25, 45, 25, 5.
engine::Sequence ZadudIdevAnimatorInyector::Popping(engine::Ref<engine::SpriteRenderer> eye, float seconds) {
  constexpr int kOrders = 20;
  eye->order += kOrders;
  co_await engine::Seconds(seconds);
  eye->order -= kOrders;
}

// ---- its places

DESCRIBE(PointsByPatternId, FIELDS(id, points))
DESCRIBE(ZadudIdevBossFightPoints, FIELDS(rosaryPoints, headPoints, nunPoint))

engine::Object& ZadudIdevBossFightPoints::GetRosaryPoint(std::string_view id, bool secondary) {
  // The suffix turns "LEFT" into "LEFT_SEC" for the second hand. One memory of the last point
  // serves both hands.
  _lastRosaryPoint = &Pick(rosaryPoints, std::string(id) + (secondary ? "_SEC" : ""), _lastRosaryPoint);
  return *_lastRosaryPoint;
}

engine::Object& ZadudIdevBossFightPoints::Pick(const std::vector<PointsByPatternId>& lists, std::string_view id,
                                               const engine::Object* last) const {
  const auto list = std::ranges::find(lists, id, &PointsByPatternId::id);
  if (list == lists.end() || list->points.empty()) {
    engine::Error("The burnt face has no fight point for " + std::string(id));
    return Host();
  }
  // Works on a copy, because the authored list must keep its points. With A and B listed and A
  // used last, only B remains; with A alone the copy ends up empty, and A is used again.
  auto points = list->points;
  std::erase_if(points, [&](const auto& point) { return point.Get() == last; });
  return points.empty() ? *list->points.front() : *engine::Random::Pick(points);
}

// ---- its sounds

static constexpr EntitySound kZadudIdevSounds[] = {
    {"PlayAppear", ZadudIdevAudio::AppearEventKey, EntitySound::Motion},
    {"PlayDisappear", ZadudIdevAudio::AppearEventKey, EntitySound::Motion},
    {"PlayDeath", ZadudIdevAudio::DeathEventKey, EntitySound::Motion}};
DESCRIBE(ZadudIdevAudio, DescribeSounds<kZadudIdevSounds>(info);)
DESCRIBE(ZadudIdevBeamAudio)

void ZadudIdevAudio::PlayBeamCharge(engine::EventInstance& instance) {
  // The instance belongs to the calling beam, so a new charge cuts off that beam's earlier sound.
  StopEvent(instance);
  PlayEvent(instance, BeamFireEventKey);
}

void ZadudIdevBeamAudio::Begin() { _audio = engine::Scene::FindAny<ZadudIdevAudio>(); }

void ZadudIdevBeamAudio::PlayBeamCharge() {
  if (_audio) _audio->PlayBeamCharge(_beamFireEventInstance);
}

// ---- its damages

DESCRIBE(DidadadeBalanceImporter, FIELDS(HomingBallAttacks, BeamAttacks, rosaries))

void DidadadeBalanceImporter::ApplyLoadedStats() {
  for (const auto& balls : HomingBallAttacks)
    if (balls) balls->SetProjectileWeaponDamage(GetMediumAttackDamage());
  for (const auto& beam : BeamAttacks)
    if (beam) beam->SetDamage(GetHeavyAttackDamage());
  for (const auto& rosary : rosaries)
    for (auto* beam : rosary->Host().GetAllBelow<ZadudIdevBeamAttack>(engine::Search::All))
      beam->SetDamage(GetHeavyAttackDamage());
  // The rosary beads shoot through a BasicTurret as well, so those found here get the light damage
  // too.
  for (BasicTurret* turret : engine::Scene::FindAll<BasicTurret>())
    turret->SetProjectileWeaponDamage(GetLightAttackDamage());
}

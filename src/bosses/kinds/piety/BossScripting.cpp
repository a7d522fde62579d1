/*
 * Carries the music, the health bar and the camera offset of a boss fight from the first contact
 * until the boss dies or the level is left. The sound handle also marks that the fight has begun:
 * ContactEnter creates it, Tick steers it by the boss's stage, and Gone does nothing without it.
 */
#include "bosses/kinds/piety/BossScripting.h"

#include "audio/FMODAudioManager.h"
#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/piety/PietyMonster.h"
#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "engine/scene/Scene.h"
#include "ui/UIController.h"

DESCRIBE(BossScripting, FIELDS(id, entity, empoweredPiety, enableObjects))

void BossScripting::Begin() {
  Boss = engine::Scene::FindAny<PietyMonster>();
  // An authored entity takes precedence; the boss found in the scene only fills the gap.
  if (!entity) entity = Boss.Get();
  if (Boss) Boss->OnDeath.Add(this, &BossScripting::OnDead);
}

void BossScripting::ContactEnter(engine::Collider&) {
  // Further contacts during the fight end here, so music and metrics start only once.
  if (sound || !entity || entity->Status.Dead) return;
  BossFightMetrics::ReportStart();
  sound = Core::Audio->CreateCatalogEvent(id);
  sound.start();
  UIController::instance->ShowBossHealth(*entity);
  if (auto* enemy = dynamic_cast<Enemy*>(entity.Get())) enemy->UseHealthBar = false;
  // The old offset is kept, so that Gone can restore it.
  _lookAheadBefore = std::exchange(CameraManager::Instance->CameraPlayerOffset->XOffset, 1.f);
}

void BossScripting::Tick() {
  // For each stage: the intensity, and a part of the music that begins with it.
  constexpr std::pair<float, std::string_view> kMusic[] = {{1, ""}, {3, ""},           {4, STATE_PARAM2},
                                                           {5, ""}, {6, STATE_PARAM3}, {8, STATE_PARAM4}};
  if (!sound || !Boss) return;
  // The stage is used as an index, so the table must keep the order of the stages: value 2 gives
  // intensity 4 and STATE_PARAM2.
  const auto& [intensity, part] = kMusic[int(Boss->CurrentBossStatus)];
  sound.SetParameter(INTENSITY_PARAM, intensity);
  if (!part.empty()) sound.SetParameter(part, 1);
}

void BossScripting::OnDead() {
  BossFightMetrics::ReportWin(empoweredPiety ? "EMPOWERED_BOSS_KILLED" : "NORMAL_BOSS_KILLED");
  sound.SetParameter(ENDING_PARAM, 1);
  if (auto* arena = engine::Scene::FindAny<BossFightAudio>()) arena->TakeOver(sound);  // for the victory
  UIController::instance->HideBossHealth();
  for (engine::Object* object : enableObjects)
    if (object) object->SetActive(true);
}

// Its level is left, perhaps in the middle of the fight.
void BossScripting::Gone() {
  if (!sound) return;
  sound.stop(engine::STOP_MODE::IMMEDIATE);
  sound.release();
  // Unlike in ContactEnter, both instances are checked, as they may already be gone when the level
  // is left.
  if (UIController::instance) UIController::instance->HideBossHealth();
  if (CameraManager::Instance) CameraManager::Instance->CameraPlayerOffset->XOffset = _lookAheadBefore;
}

#include "bosses/framework/ClassicBossBrain.h"

#include "bosses/framework/BossBody.h"
#include "bosses/framework/BossFightManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "player/Zerizazu.h"

DESCRIBE(ClassicBossBrain,
         FIELDS(introSeconds, laterLooks) CALLS(CanExecuteNewAction, ChangeBossState, GetHealthPercentage))

bool ClassicBossBrain::CanExecuteNewAction() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return currentState == BOSS_STATES::AVAILABLE_FOR_ACTION && player && !player->Status.Dead;
}

float ClassicBossBrain::GetHealthPercentage() const { return BodyAs<BossBody>().GetHealthPercentage(); }

engine::Sequence ClassicBossBrain::Intro() {
  if (HasTarget()) Entity->SetOrientation(FacingTowards(Position().x, GetTarget()->Position().x), true, true);
  SetAnimator("INTRO", true);
  co_await engine::Seconds(introSeconds);
}

engine::Sequence ClassicBossBrain::WaitingPeriod(float seconds) {
  currentState = BOSS_STATES::WAITING;
  co_await engine::Seconds(seconds);
  AfterWaitingPeriod();
  for (;;) co_await engine::NextFrame();  // LaunchAttack ends this
}

engine::Sequence ClassicBossBrain::Dying() {
  constexpr float kLongest = 8;  // seconds, for a body that stays
  currentState = BOSS_STATES::WAITING;
  if (laterLooks) laterLooks->SetActive(false);
  EnemyBehaviour::Death();
  co_await engine::Seconds(kLongest);
}

void ClassicBossBrain::OnPhaseBegins(int phase) {
  if (laterLooks) laterLooks->SetActive(phase > 0);
  if (auto* music = Host().GetAbove<BossFightAudio>()) music->SetBossTrackParam("Phase", float(phase));
}

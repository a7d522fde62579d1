/*
 * Times the attack press during a cast with two countdowns: the second starts once the first has
 * run out, and a press while it lasts raises IsTriggeredRiposte for one second. Both are set in
 * OnCastStart, so each cast starts afresh. MakeRiposte adds the achievement progress and shows the
 * effect, but neither reads nor clears the flag.
 */
#include "player/sword/ActiveRiposte.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "input/InputManager.h"
#include "progression/AchievementsManager.h"

DESCRIBE(ActiveRiposte,
         FIELDS(OpportunityWindowOffset, RiposteEffectObject, RiposteEffectPoolSize, RiposteEffectOffset))

void ActiveRiposte::OnStart() {
  Ability::OnStart();
  PreparePoolOnce(RiposteEffectObject, RiposteEffectPoolSize);
}

void ActiveRiposte::OnCastStart() {
  Ability::OnCastStart();
  _opportunityOffsetLapse = OpportunityWindowOffset;
  _opportunityWindowLapse = EntityOwner->Stats.ActiveRiposteWindow.Final();
}

// A press before the window opens ends the cast, and with it the chance.
void ActiveRiposte::OnUpdate() {
  if (!Casting()) return;
  const bool pressed = InputPlayer->WentDown(InputActions::Attack);
  _opportunityOffsetLapse -= engine::Time::delta;
  if (_opportunityOffsetLapse > 0) {
    if (pressed) StopCast();
    return;
  }
  // The frame that uses up the offset falls through to here, and already takes its whole delta
  // from the window.
  _opportunityWindowLapse -= engine::Time::delta;
  if (_opportunityWindowLapse < 0) return StopCast();
  if (pressed) TriggerActiveRiposte();
}

void ActiveRiposte::TriggerActiveRiposte() {
  // While the flag is up, a further press starts no second timer, so the flag falls one second
  // after the first press.
  if (std::exchange(IsTriggeredRiposte, true)) return;
  Start(UnsetActiveRiposte());
}

engine::Sequence ActiveRiposte::UnsetActiveRiposte() {
  co_await engine::Seconds(1);
  IsTriggeredRiposte = false;
}

void ActiveRiposte::MakeRiposte() {
  constexpr int TotalNumberOfRighteousRipostesForAc28 = 5;
  // Five ripostes at 20 each make 100.
  Core::AchievementsManager->AddAchievementProgress("AC28", 100.f / TotalNumberOfRighteousRipostesForAc28);
  TakeFromPool(RiposteEffectObject, {GetRiposteEffectPosition(), 0});
}

glm::vec2 ActiveRiposte::GetRiposteEffectPosition() const {
  return glm::vec2(EntityOwner->Position()) +
         RiposteEffectOffset * glm::vec2(SignOf(EntityOwner->Status.Orientation), 1);
}

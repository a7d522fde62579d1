/*
 * Runs an action as a coroutine on its owner and reports each stage to listeners. A start clears
 * the flags, raises OnActionStarts and hands the sequence to the owner; the sequence ends itself
 * through FinishAction, while StopAction cuts it off from outside. Both set Finished before they
 * call hooks and listeners, so a StopAction from one of those returns at once unless a new run has
 * begun.
 */
#include "bosses/framework/EnemyAction.h"

#include <cstdio>

#include "enemies/framework/EnemyBehaviour.h"
#include "engine/base/Trace.h"
#include "engine/scene/Time.h"

EnemyAction& EnemyAction::StartAction(EnemyBehaviour& e) {
  // If a listener restarts the action, id becomes, say, 8 while this call's run is still 7, so the
  // outer call launches no second coroutine.
  const int run = id = actionsId++;
  Report("blue", "/---------- EA START");
  Finished = CallbackCalled = false;
  OnActionStarts(*this);
  owner = &e;
  DoOnStart();
  // OnActionStarts and DoOnStart may have stopped this run, or started the next one.
  if (!Finished && id == run) e.Start(BaseCoroutine(), currentCoroutine);
  return *this;
}

engine::Sequence EnemyAction::BaseCoroutine() { co_await engine::NextFrame(); }

void EnemyAction::FinishAction() {
  Report("green", "\\---------- EA FINISH");
  Finished = true;
  DoOnEnd();
  OnActionEnds(*this);
}

void EnemyAction::StopAction() {
  if (Finished) return;
  engine::SequenceHandle stopped = currentCoroutine;  // a listener may start the next run
  Finished = true;
  Report("red", "/----------!EA STOPPED");
  DoOnStop();
  StopSubs();
  OnActionIsStopped(*this);
  stopped.Stop();
}

void EnemyAction::StopSubs() {
  for (const auto& action : _subActions) action->StopAction();
}

void EnemyAction::Callback() {
  CallbackCalled = true;
  DoOnCallback();
}

std::string EnemyAction::ToString() const {
  const std::string name = engine::Demangled(typeid(*this).name());
  // Without a colon rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name.
  return name.substr(name.rfind(':') + 1);
}

void EnemyAction::Report(const char* colour, const char* what) const {
  char line[256];
  std::snprintf(line, sizeof line, "<color=%s>[%06u]%s: ID%d_%s</color>", colour, unsigned(engine::Time::frame), what,
                id, ToString().c_str());
  engine::Note(line);
}

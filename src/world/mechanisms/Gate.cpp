#include "world/mechanisms/Gate.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "persistence/BasicPersistence.h"

DESCRIBE(Gate, FIELDS(animator, collision, startOpen, persistState, openSound, closeSound) CALLS(Use))

void Gate::Wake() {
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>(engine::Search::All);
  if (startOpen) Open(true, false, true);
}

void Gate::Open(bool doOpen, bool playAudio, bool instaAction) {
  if (!animator) return;
  animator->Set("INSTA_ACTION", instaAction);
  animator->Set("OPEN", doOpen);
  if (collision) collision->SetEnabled(!doOpen);
  open = doOpen;
  if (playAudio && !instaAction) PlayAudio(doOpen);
}

void Gate::PlayAudio(bool isOpen) const {
  if (SpriteRenderer && SpriteRenderer->Visible()) Core::Audio->PlaySfx(isOpen ? openSound : closeSound);
}

std::unique_ptr<PersistentData> Gate::GetCurrentPersistentState(const std::string&, bool) {
  if (!persistState) return {};
  auto data = CreatePersistentData<BasicPersistence>();
  data->triggered = open;
  return data;
}

void Gate::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  if (persistState) Open(dynamic_cast<const BasicPersistence&>(data).triggered, false, true);
}

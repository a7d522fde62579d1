#include "player/CherubRespawn.h"

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/sound/Sounds.h"
#include "entities/BlobShadow.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"
#include "ui/FadeWidget.h"

DESCRIBE(CherubRespawn, FIELDS(CherubRespawnFx, TutorialFirstDead, TutorialSecondDead) CALLS(SetShadowVisible))
DESCRIBE(CherubRespawnAnimationBehaviour)

void CherubRespawn::Wake() {
  _animator = Get<engine::Animator>();
  _rootRenderer = Get<engine::SpriteRenderer>();
  for (const engine::Object* child : Host().Children())
    if (!_cherubsRenderer) _cherubsRenderer = child->GetBelow<engine::SpriteRenderer>(engine::Search::All);
}

void CherubRespawn::Begin() {
  FadeWidget::OnFadeHidedEnd.Add(this, &CherubRespawn::OnFadeIn);
  LogicManager::GoToMainMenu.Add(this, &CherubRespawn::GoToMainMenu);
}

void CherubRespawn::OnObjectReuse() {
  Core::Input->SetBlocker("PLAYER_LOGIC", true);
  _zerizazu = Core::Logic->Zerizazu;
  _zerizazu->Status.Unattacable = true;  // whoever struck the player down may still stand there
  SetPlayerVisible(false);
}

// The end of a level change takes all blockers away: set it anew until the player is put down.
void CherubRespawn::Tick() {
  Core::Input->SetBlocker("PLAYER_LOGIC", true);
  if (!ZerizazuShadowVisible && _zerizazu && _zerizazu->Shadow) _zerizazu->Shadow->Host().SetActive(false);
}

// Every later fade is heard, too, while it waits in its pool.
void CherubRespawn::OnFadeIn() {
  if (!Host().Active() || !_zerizazu || Core::Logic->IsMenuScene()) return;
  SetPosition(_zerizazu->Position());
  _animator->SetTrigger("APPEAR");
  const bool mirrored = !_zerizazu->PlatformCharacterInput->faceRight;
  for (engine::SpriteRenderer* renderer : {_rootRenderer.Get(), _cherubsRenderer.Get()})
    if (renderer) renderer->flipX = mirrored;
  StopRespawnSound();
  if (CherubRespawnFx.empty()) return;
  _soundInstance = engine::Sounds::Create(CherubRespawnFx);
  _soundInstance.start();
}

void CherubRespawn::SetShadowVisible() {
  if (!_zerizazu || !_zerizazu->Shadow) return;
  ZerizazuShadowVisible = true;
  _zerizazu->Shadow->Host().SetActive(true);
}

void CherubRespawn::SetPlayerVisible(bool visible) {
  if (_zerizazu && _zerizazu->SpriteRenderer) _zerizazu->SpriteRenderer->SetEnabled(visible);
  ZerizazuShadowVisible = false;
}

void CherubRespawn::Dispose() {
  SetShadowVisible();
  SetPlayerVisible(true);
  if (_zerizazu) Core::Instance()->Start(EndProtection(_zerizazu));
  _zerizazu = nullptr;
  Core::Events->SetFlag("CHERUB_RESPAWN", false);
  Core::Input->SetBlocker("PLAYER_LOGIC", false);
  ShowTutorial();
  Destroy();
}

void CherubRespawn::ShowTutorial() const {
  TutorialManager& tutorials = *Core::TutorialManager;
  const std::string& id = tutorials.IsTutorialUnlocked(TutorialFirstDead) ? TutorialSecondDead : TutorialFirstDead;
  if (!tutorials.IsTutorialUnlocked(id)) Core::Instance()->Start(tutorials.ShowTutorial(id, true));
}

engine::Sequence CherubRespawn::EndProtection(engine::Ref<Zerizazu> player) {
  constexpr float kHeadStart = 1;
  co_await engine::Seconds(kHeadStart);
  if (player) player->Status.Unattacable = false;
}

void CherubRespawn::GoToMainMenu() { StopRespawnSound(); }

void CherubRespawn::StopRespawnSound() {
  _soundInstance.stop(engine::STOP_MODE::ALLOWFADEOUT);
  _soundInstance.release();
  _soundInstance.Clear();
}

// ---- its state

void CherubRespawnAnimationBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo&) {
  Core::Input->SetBlocker("PLAYER_LOGIC", true);
}

void CherubRespawnAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* cherub = animator.Get<CherubRespawn>()) cherub->Dispose();
}

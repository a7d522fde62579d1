#include "player/CherubRespawn.h"

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "effects/BlobShadow.h"
#include "effects/ColorPalettes.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(CherubRespawn, FIELDS(CherubRespawnFx, TutorialFirstDead, TutorialSecondDead) CALLS(SetShadowVisible))
DESCRIBE(CherubRespawnAnimationBehaviour)

void CherubRespawn::Wake() {
  _animator = Get<engine::Animator>();
  _rootRenderer = Get<engine::SpriteRenderer>();
  for (const engine::Object* child : Host().Children())
    if (!_cherubsRenderer) _cherubsRenderer = child->GetBelow<engine::SpriteRenderer>(engine::Search::All);
}

// It is pooled, so it subscribes at each use; StopListening ends that.
void CherubRespawn::OnObjectReuse() {
  StopListening();
  LogicManager::GoToMainMenu.Add(this, &CherubRespawn::GoToMainMenu);
  _comes = false;
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  _zerizazu = Core::Logic->Zerizazu;
  _zerizazu->DamageArea->Evade("CHERUB", true);  // the enemy that killed him may still stand there
  SetPlayerVisible(false);
  // The figure that he carries begins only once, and the player may have changed his skin since.
  for (auto* skin : Host().GetAllBelow<ColorPaletteSwapper>(engine::Search::All)) skin->SetMaterial();
}

void CherubRespawn::StopListening() { LogicManager::GoToMainMenu.Remove(this, &CherubRespawn::GoToMainMenu); }

// The end of a level change takes all blockers away: set it anew until the player is put down.
void CherubRespawn::Tick() {
  if (!_zerizazu) return Destroy();  // the player left with its level; the next one must not be held
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  if (!_zerizazuShadow) _zerizazuShadow = _zerizazu->Shadow;
  if (_zerizazuShadow && !ZerizazuShadowVisible) _zerizazuShadow->Host().SetActive(false);
  // The events of the fade don't tell: the loading screen fades, too, and some levels are shown at once.
  const bool seen = !Core::LevelManager->InsideChangeLevel && !FadeWidget::instance->IsActive();
  if (seen && !std::exchange(_comes, true)) Come();
}

void CherubRespawn::Come() {
  if (!_animator || Core::Logic->IsMenuScene()) return;
  SetPosition(_zerizazu->Position());
  _animator->SetTrigger("APPEAR");
  const bool mirrored = !_zerizazu->PlatformCharacterInput->faceRight;
  for (const engine::Ref<engine::SpriteRenderer>& renderer : {_rootRenderer, _cherubsRenderer})
    if (renderer) renderer->flipX = mirrored;
  StopRespawnSound();
  if (CherubRespawnFx.empty()) return;
  _soundInstance = Core::Audio->CreateEvent(CherubRespawnFx, Position());
  _soundInstance.start();
}

void CherubRespawn::SetShadowVisible() {
  if (!_zerizazuShadow) return;
  ZerizazuShadowVisible = true;
  _zerizazuShadow->Host().SetActive(true);
}

void CherubRespawn::SetPlayerVisible(bool visible) {
  if (_zerizazu && _zerizazu->SpriteRenderer) _zerizazu->SpriteRenderer->SetEnabled(visible);
  ZerizazuShadowVisible = false;
}

void CherubRespawn::Dispose() {
  SetShadowVisible();
  SetPlayerVisible(true);
  if (_zerizazu) _zerizazu->DamageArea->Evade("CHERUB", false);
  _zerizazu = nullptr;
  Core::Events->SetFlag("CHERUB_RESPAWN", false);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  ShowTutorial();
  Destroy();
}

void CherubRespawn::OnDisable() {
  StopListening();
  _zerizazuShadow = nullptr;
}

// Races, falls and a prayer bring him back without guilt, of which both lessons tell.
void CherubRespawn::ShowTutorial() const {
  if (Core::GuiltManager->GetAllDrops().empty()) return;
  TutorialManager& tutorials = *Core::TutorialManager;
  const std::string& id = tutorials.IsTutorialUnlocked(TutorialFirstDead) ? TutorialSecondDead : TutorialFirstDead;
  if (!tutorials.IsTutorialUnlocked(id)) Core::Instance()->Start(tutorials.Teach(id));
}

void CherubRespawn::GoToMainMenu() {
  StopListening();
  StopRespawnSound();
}

void CherubRespawn::StopRespawnSound() { FMODAudioManager::StopEvent(_soundInstance); }

// ---- its state

void CherubRespawnAnimationBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo&) {
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
}

void CherubRespawnAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* cherub = animator.Get<CherubRespawn>()) cherub->Dispose();
}

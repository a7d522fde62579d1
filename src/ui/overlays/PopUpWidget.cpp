#include "ui/overlays/PopUpWidget.h"

#include <algorithm>
#include <glm/common.hpp>

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/TutorialManager.h"
#include "story/Cinematics.h"
#include "ui/UIController.h"
#include "ui/hud/BossHealth.h"
#include "ui/overlays/DialogWidget.h"

DESCRIBE(PopUpWidget,
         FIELDS(messageRoot, objectRoot, areaRoot, cherubRoot, objectMessage, objectText, objectEffect, objectImage,
                pressKeyText, itemAddSounds, areaEventSound, TutorialSword, TutorialBead, TutorialRelic))

void PopUpWidget::Wake() {
  animator = Get<engine::Animator>();
  messageText = messageRoot->GetBelow<engine::Text>(engine::Search::All);
  cherubText = cherubRoot->GetBelow<engine::Text>(engine::Search::All);
  areaText = areaRoot->GetBelow<engine::Text>(engine::Search::All);
  messageRoot->SetActive(false);
  objectRoot->SetActive(false);
  cherubRoot->SetActive(false);
  LevelManager::OnLevelLoaded.Add(this, &PopUpWidget::OnLevelLoaded);
}

// With that flag, the player's CherubRespawn blocks him until the cherub has put him down.
void PopUpWidget::OnLevelLoaded(Level*, Level*) {
  if (!Core::Events->GetFlag("CHERUB_RESPAWN")) HoldPlayer(false);
  if (cherubRoot->Active()) pendingTutorial.clear();
}

// Nothing hurts him while he has to stand and read. Somebody may have come near meanwhile.
void PopUpWidget::HoldPlayer(bool on) {
  const bool wasHeld = Core::Input->HasBlocker("POP_UP");
  Core::Input->SetBlocker("POP_UP", on);
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  player->DamageArea->Protect("POP_UP", on);
  if (wasHeld && !on) player->DamageArea->Recover();
}

// ---- showing

void PopUpWidget::ShowPopUp(const std::string& message, const std::string& eventSound, float seconds,
                            bool blockPlayer) {
  messageText->text = message;
  pendingTutorial.clear();
  Show(*messageRoot, eventSound, seconds, blockPlayer);
}

void PopUpWidget::ShowCherubPopUp(const std::string& message, const std::string& eventSound, float seconds,
                                  bool blockPlayer) {
  cherubText->text = message;
  pendingTutorial = "13_CHERUBS";
  Show(*cherubRoot, eventSound, seconds, blockPlayer);
}

void PopUpWidget::ShowAreaPopUp(const std::string& area, float seconds, bool blockPlayer) {
  if (!WaitingToShowArea) return;
  areaText->text = area;
  pendingTutorial.clear();
  Show(*areaRoot, areaEventSound, seconds, blockPlayer);
}

// It says what the item does for as long as that takes to read. A player who is held may go on after the usual time.
void PopUpWidget::ShowItemGet(const std::string& message, const std::string& itemName, engine::Sprite* image,
                              ItemType objType, float seconds, bool blockPlayer, const std::string& effect) {
  constexpr float kLettersASecond = 30;
  objectMessage->text = message;
  objectText->text = itemName;
  objectEffect->text = effect;
  objectEffect->Host().Parent()->SetActive(!effect.empty());
  objectImage->sprite = image;
  pendingTutorial = TutorialOf(objType);
  const auto sound = itemAddSounds.find(objType);
  const bool holdsHim = blockPlayer || TutorialFollows();
  const float reading = seconds > 0 ? float(effect.size()) / kLettersASecond : 0;
  Show(*objectRoot, sound == itemAddSounds.end() ? "" : sound->second, seconds + reading, holdsHim);
  if (holdsHim) timeForKeys = reading;
}

std::string PopUpWidget::TutorialOf(ItemType type) const {
  if (type == ItemType::Relic) return TutorialRelic;
  if (type == ItemType::Bead) return TutorialBead;
  return type == ItemType::Sword ? TutorialSword : "";
}

bool PopUpWidget::TutorialFollows() const {
  const TutorialManager& tutorials = *Core::TutorialManager;
  return tutorials.TutorialsEnabled && !pendingTutorial.empty() && !tutorials.IsTutorialUnlocked(pendingTutorial);
}

void PopUpWidget::Show(const engine::Object& panel, const std::string& eventSound, float seconds, bool blockPlayer) {
  for (const engine::Ref<engine::Object>& one : {messageRoot, objectRoot, areaRoot, cherubRoot})
    one->SetActive(one == &panel);
  KeepClearOfPlayer(panel);
  waitingForKey = waitingEnd = false;
  if (_leaving) {  // it would hide this one
    _leaving.Stop();
    HoldPlayer(false);
  }
  if (blockPlayer) HoldPlayer(true);
  timeToWait = seconds;
  timeForKeys = 0;
  pressKeyText->SetActive(seconds == 0);
  if (seconds == 0) Start(ListenToKeys());
  IsShowing = true;
  animator->Set(ANIMATOR_VARIBLE, true);
  Core::Audio->PlayOneShot(eventSound);
}

static constexpr float kRaised = 180;  // points above its usual place; an achievement shows above that

static bool EnemiesInSight(const engine::Camera& camera) {
  return std::ranges::any_of(engine::Scene::FindAll<Enemy>(), [&](const Enemy* enemy) {
    const glm::vec2 place = camera.ToView(enemy->Position());
    return !enemy->Status.Dead && place == glm::clamp(place, 0.f, 1.f);
  });
}

// What people say and what he may do while he kneels stand where a panel lies.
static bool WordsAreBelow() {
  const UIController& interface = *UIController::instance;
  return interface.dialogWidget->IsShowingDialog() || interface.kneelMenuWidget->IsShowing ||
         Core::Cinematics->Running();
}

static bool FightsBoss() { return UIController::instance->bossHealth->IsShown(); }

// A panel lies below the floor. It comes to lie above him where the picture ends close below his feet, as in a pit,
// where it would hide words, and in a fight, which may go on where the floor is lower. A boss would fight behind it
// there: it covers his name instead.
void PopUpWidget::KeepClearOfPlayer(const engine::Object& panel) {
  constexpr float kMayHide = 10;  // points
  auto& page = Need<engine::ScreenRect>();
  page.SetAt({0, 0});
  const engine::Camera* camera = engine::Camera::Main();
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (&panel == areaRoot || !camera || !player) return;
  const float feet = camera->ToView(player->Position()).y * page.Size().y;
  const bool hidesHim = panel.Need<engine::ScreenRect>().World().high.y - kMayHide > feet;
  if (hidesHim || (!FightsBoss() && (WordsAreBelow() || EnemiesInSight(*camera)))) page.SetAt({0, kRaised});
}

// The box of a talk that begins now pushes it up.
void PopUpWidget::MakeRoomForWords() {
  constexpr float kSeconds = 0.2f;
  auto& page = Need<engine::ScreenRect>();
  if (areaRoot->Active() || page.At().y >= kRaised || FightsBoss() || !WordsAreBelow()) return;
  page.SetAt({0, std::min(page.At().y + kRaised / kSeconds * engine::Time::unscaledDelta, kRaised)});
}

// Waits a moment, so that the press that opened the pop-up does not close it.
engine::Sequence PopUpWidget::ListenToKeys() {
  co_await engine::RealSeconds(0.2);
  waitingForKey = true;
}

// ---- closing

void PopUpWidget::HideAreaPopup() {
  WaitingToShowArea = IsShowing = false;
  areaRoot->SetActive(false);
  areaText->text.clear();
  Host().NeedBelow<engine::Group>().alpha = 0;
  animator->Set(ANIMATOR_VARIBLE, false);
}

void PopUpWidget::MakeWay() {
  if (IsShowing && areaRoot->Active()) HideAreaPopup();
}

void PopUpWidget::Tick() {
  if (IsBeingRead()) MakeRoomForWords();
  if (!IsShowing || waitingEnd) return;
  const engine::InputPlayer& player = engine::Input::Player();
  if (timeToWait < timeForKeys && !waitingForKey) pressKeyText->SetActive(waitingForKey = true);
  if (waitingForKey) {
    for (const int action : {InputActions::Interact, InputActions::Attack, InputActions::Dash, InputActions::Jump})
      if (player.WentDown(action)) return Close();
    // The button for interacting is hidden now, so a finger may touch anything.
    if (TouchControllerVisibility::FingersInUse() && engine::Input::WentDown(engine::MouseButton::Left)) return Close();
  }
  if (timeToWait > 0 && (timeToWait -= engine::Time::unscaledDelta) <= 0) Close();
}

void PopUpWidget::Close() {
  waitingEnd = true;
  waitingForKey = false;
  Start(Leave(), _leaving);
}

engine::Sequence PopUpWidget::Leave() {
  constexpr double kFades = 0.15;
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  animator->Set(ANIMATOR_VARIBLE, false);
  IsShowing = waitingEnd = waitingForKey = false;
  timeToWait = 0;
  co_await engine::RealSeconds(kFades);
  HoldPlayer(false);
  _leaving = {};  // a listener may show the next one
  OnDialogClose();
  if (!TutorialFollows()) co_return;
  const std::string tutorial = std::exchange(pendingTutorial, "");
  // What an item is for holds anywhere. A cage is explained in its own level, or else when the next one is opened.
  if (cherubRoot->Active() && Core::Logic->Zerizazu)
    Core::Logic->Zerizazu->ShowTutorial(tutorial);  // ends with the level, as he does
  else
    Start(Core::TutorialManager->Teach(tutorial));
}

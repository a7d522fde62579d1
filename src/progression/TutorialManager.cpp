/*
 * Chooses the moment for a tutorial page, shows it and remembers that it was seen. Teach waits for
 * a calm moment and passes on to ShowTutorial, which waits for its turn and starts ShowPage on
 * Core's object. IsShowwingTutorial is what keeps pages apart: ShowPage sets it on opening and
 * clears it as its very last step. The unlocked flags in the assets record what was seen, and they
 * are what is saved and restored.
 */
#include "progression/TutorialManager.h"

#include <algorithm>

#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "enemies/framework/Enemy.h"
#include "engine/app/Application.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "player/abilities/RunAndJump.h"
#include "ui/UIController.h"
#include "ui/hud/BossHealth.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/PopUpWidget.h"
#include "ui/overlays/TutorialWidget.h"

DESCRIBE(Tutorial, FIELDS(id, description, order, startUnlocked, inFights, pageTemplate, touchButtons, unlocked))
DESCRIBE(TutorialManager::TutorialPersistenceData,
         FIELDS(Tutorials, TutorialsEnabled) SAVED_AS("Framework.Managers.TutorialManager+TutorialPersistenceData"))

void TutorialManager::Start() {
  LoadAllTutorials();
  IsShowwingTutorial = false;
}

void TutorialManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

// ---- loading and looking up

void TutorialManager::LoadAllTutorials() {
  tutorials.clear();
  for (Tutorial* tutorial : engine::Assets::All<Tutorial>(TUTORIAL_RESOUCE_DIR)) {
    tutorial->id = FormattedId(tutorial->id);
    // Overwrites the flag in the asset, so that ResetPersistence, which loads again, also forgets
    // what was seen.
    tutorial->unlocked = tutorial->startUnlocked;
    // A later tutorial with the same id takes the place of the earlier one, which keeps ids unique
    // for Find.
    const auto same = std::ranges::find(tutorials, tutorial->id, &Tutorial::id);
    (same == tutorials.end() ? tutorials.emplace_back() : *same) = tutorial;
  }
  Log::Debug("Tutorial", std::to_string(tutorials.size()) + " tutorials loaded succesfully.");
}

Tutorial* TutorialManager::Find(std::string_view id) const {
  const auto found = std::ranges::find(tutorials, id, &Tutorial::id);
  return found == tutorials.end() ? nullptr : found->Get();
}

bool TutorialManager::IsTutorialUnlocked(std::string_view id) const {
  const Tutorial* tutorial = Find(id);
  return tutorial && tutorial->unlocked;
}

void TutorialManager::UnlockTutorial(std::string_view id) {
  if (Tutorial* tutorial = Find(id)) tutorial->unlocked = true;
}

std::vector<engine::Ref<Tutorial>> TutorialManager::GetUnlockedTutorials() const {
  // Works on a copy, so the member stays in loading order.
  std::vector<engine::Ref<Tutorial>> unlocked = tutorials;
  std::erase_if(unlocked, [](const Tutorial* tutorial) { return !tutorial->unlocked; });
  // Being stable, the sort leaves tutorials with an equal order in loading order.
  std::ranges::stable_sort(unlocked, {}, &Tutorial::order);
  return unlocked;
}

// ---- showing one

// In a run without a window nobody would close the page.
static bool NobodyReads() {
  // Counts exact matches among the arguments. With --unseen alone nobody reads; adding --tutorials
  // shows the pages all the same.
  const auto given = [](std::string_view word) { return std::ranges::count(engine::Application::Arguments(), word); };
  return given("--unseen") && !given("--tutorials");
}

engine::Sequence TutorialManager::ShowTutorial(std::string id, bool blockPlayer) {
  const bool wanted = TutorialsEnabled && !NobodyReads();
  const engine::Ref<Tutorial> tutorial = Find(id);
  // The sequence takes time even when nothing is shown: two frames if tutorials are off, one if
  // just the id is unknown. Neither case marks the tutorial as seen.
  if (!wanted) co_await engine::NextFrame();
  if (!wanted || !tutorial) {
    co_await engine::NextFrame();
    co_return;
  }
  // The menu ends the wait as well, or a page due in a game that was left would still be pending
  // there.
  co_await engine::Until([this] { return !IsShowwingTutorial || Core::Logic->IsMenuScene(); });
  if (Core::Logic->IsMenuScene()) co_return;  // another saved game may be next
  // Runs on Core's object, since the caller's may be destroyed before the page is closed.
  engine::SequenceHandle shown = Core::Instance()->Start(ShowPage(tutorial, blockPlayer));
  co_await shown;
}

// Not over a menu, a door, a level change, a run, a jump, a blow, a wound or his death.
static bool PlayerCanRead() {
  constexpr float kStands = 0.5f;  // units a second
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (FadeWidget::instance->IsActive() || Core::Input->InputBlocked()) return false;
  if (!player || player->Status.Dead || player->Status.IsHurt || !player->Status.IsGrounded) return false;
  if (player->RunAndJump->IsAttacking()) return false;
  // The speed has a sign, so running left at -3 must count like running right at 3.
  return std::abs(player->PlatformCharacterController->PlatformCharacterPhysics().HSpeed()) < kStands;
}

static bool EnemyIsNear() {
  // Half the size of a box around the player, and an enemy must be inside on both axes: 4 across
  // and 3 up is near, 6 across on the same ground isn't.
  constexpr glm::vec2 kNear{5, 4};  // units
  return std::ranges::any_of(engine::Scene::FindAll<Enemy>(), [&](const Enemy* enemy) {
    const glm::vec2 away = glm::abs(enemy->Position() - Core::Logic->Zerizazu->Position());
    // An enemy that hurts neither by touch nor by strength doesn't delay a page.
    const bool harmless = !enemy->DamageByContact && enemy->Stats.Strength.Final() <= 0;
    return !harmless && !enemy->Status.Dead && away.x < kNear.x && away.y < kNear.y;
  });
}

// A boss may fight from far away.
static bool PlayerRests() {
  // Speed alone isn't enough: someone pushing against a wall may hardly move, yet his hands are
  // busy.
  return PlayerCanRead() && engine::Input::Player().Axis(InputActions::Move_Horizontal) == 0 &&
         !UIController::instance->bossHealth->IsShown();
}

// The order matters: EnemyIsNear uses the player without a null check, and PlayerRests has made
// sure that he exists.
bool TutorialManager::PlayerHasTime() { return PlayerRests() && !EnemyIsNear(); }

engine::Sequence TutorialManager::Teach(std::string id) {
  constexpr float kCalm = 0.25f;  // seconds, in which a talk would begin that follows a gift
  const engine::Ref<Tutorial> tutorial = Find(id);
  const bool inFights = tutorial && tutorial->inFights;
  // Asked again in each frame, because another call may show the same tutorial during the wait.
  const auto over = [this, id] { return IsTutorialUnlocked(id) || Core::Logic->IsMenuScene(); };
  // Calm must last without a break. With frames of 0.1 seconds it grows to 0.1, 0.2 and 0.3, and
  // the third frame ends the loop; one busy frame sets it back to 0. For a tutorial in fights, the
  // first free frame with a delta above zero is enough.
  for (float calm = 0; calm <= (inFights ? 0 : kCalm) && !over();) {
    co_await engine::NextFrame();
    const bool free = inFights ? PlayerCanRead() : PlayerRests();
    calm = free && !IsShowwingTutorial ? calm + engine::Time::delta : 0;
    // A near enemy restarts the count, so the next search comes after another full stretch of
    // calm.
    if (calm > kCalm && !inFights && EnemyIsNear()) calm = 0;  // not in every frame, since that searches the level
  }
  // The loop also ends when the tutorial was seen elsewhere or the menu came, and then nothing is
  // shown.
  if (!over()) co_await ShowTutorial(id, true);
}

static engine::Sequence ShowTouchButtons(std::vector<TouchAction> buttons) {
  constexpr float kSeconds = 1.5f;
  for (const TouchAction button : buttons) {
    // Checked before each button, so changing to another input device skips the rest. The previous
    // button has been stopped by then.
    if (!TouchControllerVisibility::FingersInUse()) co_return;
    TouchControllerVisibility::Instance->StartButtonTutorial(button);
    // Real time, since the game may still be paused. Three buttons take 4.5 seconds.
    co_await engine::RealSeconds(kSeconds);
    TouchControllerVisibility::Instance->StopButtonTutorial();
  }
}

// Input and game are held and released together. Each call with true needs a later one with false,
// or the player stays locked.
static void HoldGame(bool held) {
  Core::Input->SetBlocker("TUTORIAL", held);
  held ? Core::Logic->PauseGame() : Core::Logic->ResumeGame();
}

engine::Sequence TutorialManager::ShowPage(engine::Ref<Tutorial> tutorial, bool blockPlayer) {
  using namespace GameConstants;
  const engine::Ref<engine::Object> root = UIController::instance->GetTutorialRoot();
  const engine::Ref<engine::Group> group = root->Get<engine::Group>();
  while (!root->Children().empty()) root->Children().front()->Destroy();
  // A copy, so the template stays unchanged for the next showing. Leftovers of the last page were
  // destroyed just before, as closing a page merely hides the root.
  const engine::Ref<TutorialWidget> page = engine::Copy(*tutorial->pageTemplate, root).Get<TutorialWidget>();
  page->ShowInGame();
  UIController::instance->popUpWidget->MakeWay();
  // It counts as seen from its opening, even if the game is left before the page is closed.
  IsShowwingTutorial = tutorial->unlocked = true;  // not before ShowInGame, which throws if the template is broken
  if (blockPlayer) HoldGame(true);

  engine::Tween::Kill(*group);  // the last page may still be fading out
  group->alpha = 0;
  root->SetActive(true);
  // The fades must go on while the game is paused. This setting is shared by all tweens, so it is
  // put back at the end.
  engine::Tween::byRealTime = true;
  engine::Tween::Alpha(*group, 1, TUTORIAL_FADE_IN_TIME);
  while (page && !page->WantToExit) co_await engine::NextFrame();

  // Reached when the page asks to exit or has been destroyed. Closed early, it may still be fading
  // in, and two tweens would fight over alpha.
  engine::Tween::Kill(*group);
  engine::Tween::Alpha(*group, 0, TUTORIAL_FADE_OUT_TIME);
  // The factor sets how much of the fade is seen before the root is hidden: 0.5 would cut it off
  // half-way.
  co_await engine::RealSeconds(TUTORIAL_FADE_OUT_TIME * TUTORIAL_FACTOR_TAKE_CONTROL_IN_FADE);
  root->SetActive(false);
  // The game is still held and the page still counts as showing, so no other tutorial can cover
  // the buttons.
  engine::SequenceHandle buttons = Core::Instance()->Start(ShowTouchButtons(tutorial->touchButtons));
  co_await buttons;
  if (blockPlayer) HoldGame(false);
  engine::Tween::byRealTime = false;
  // Last, because it lets a waiting tutorial in. Cleared earlier, the steps above could release
  // the hold and the real-time fades of the next page.
  IsShowwingTutorial = false;
}

// ---- saving

std::unique_ptr<PersistentData> TutorialManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<TutorialPersistenceData>();
  for (const Tutorial* tutorial : tutorials) data->Tutorials[tutorial->id] = tutorial->unlocked;
  data->TutorialsEnabled = TutorialsEnabled;
  return data;
}

void TutorialManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // Ids that no longer exist are skipped, and tutorials missing from the save keep their present
  // flag.
  for (const auto& [id, unlocked] : dynamic_cast<const TutorialPersistenceData&>(data).Tutorials)
    if (Tutorial* tutorial = Find(id)) tutorial->unlocked = unlocked;
}

/*
 * Shows one line of dialogue at a time and reports to Core::Dialog when it is over. Each Show
 * method fills its own layout and passes it to InternalShow, which resets what the lines share and
 * starts the states: a fade, a scroll for long text, then a wait for an answer, a press or the end
 * of the sound. Tick drives the timed states, and DialogButtonPressed cuts them short. The next
 * line or Hide has to come from outside, since the class only reports -1 or the index of the
 * answer.
 */
#include "ui/overlays/DialogWidget.h"

#include "core/Core.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "ui/UIController.h"
#include "ui/controls/CustomScrollView.h"
#include "ui/hud/BossHealth.h"

DESCRIBE(DialogWidget, FIELDS(linesRoot, longLinesRoot, objectRoot, purgeRoot, purgeGenericRoot, buyRoot, dialogLine,
                              dialoglongLine, objectSecondText, purgueAmount, purgueGenericText, buyAmount, buyCaption,
                              buyDescrption, objectImage, buyImage, longView, customScrollView)
                           FIELDS(responseRoot, normalResponsePosition, buyResponsePosition, linesWithResponsePosition,
                                  linesWithOutResponsePosition, dialogResponse, optionNormalColor,
                                  optionHighligterColor, backgroundImage, backgroundWithResponseImage, backgorund,
                                  speaker, speakerRoot, goOn, caption, scrollInitialTime, scrollSpeed, fadeSpeed,
                                  noModalNextLine) CALLS(DialogButtonPressed, ResponsePressed, SetOptionSelected))

static constexpr const char* ANIMATOR_BOOL = "SHOW_DIALOG";
static constexpr float kFlameGap = 12;  // from an answer's first letter to the middle of the flame before it
static constexpr float kSecondsUntilAnswered = 0.4f;
static constexpr const char* ITEM_GIVE_QUESTION_MARK = "<color=#F8E4C6FF>?</color>";

void DialogWidget::Wake() {
  _animator = Get<engine::Animator>();
  ShowOnly(nullptr);
  responseRoot->Host().SetActive(false);
  goOn->SetActive(false);
  backgorund->SetActive(false);
}

// ---- a new line

void DialogWidget::ShowText(const std::string& line, const Responses& responses, ModalMode modal) {
  // Set before InternalShow, because PlaceLines measures these words to size the caption.
  dialogLine->text = line;
  InternalShow(*linesRoot, responses, modal);
}

void DialogWidget::ShowLongText(const std::string& line, const Responses& responses, ModalMode modal) {
  dialoglongLine->text = line;
  InternalShow(*longLinesRoot, responses, modal);
  // Has to come after InternalShow, which resets it to false; set earlier, the text would never
  // scroll.
  IsLongText = true;
}

void DialogWidget::ShowPurge(const std::string& purge, const Responses& responses, ModalMode modal) {
  purgueAmount->text = purge;
  InternalShow(*purgeRoot, responses, modal);
}

void DialogWidget::ShowPurgeGeneric(const std::string& text, const Responses& responses, ModalMode modal) {
  purgueGenericText->text = text;
  InternalShow(*purgeGenericRoot, responses, modal);
}

void DialogWidget::ShowItem(const std::string& caption, engine::Sprite* image, const Responses& responses,
                            ModalMode modal) {
  objectSecondText->text = caption + ITEM_GIVE_QUESTION_MARK;
  objectImage->sprite = image;
  // Without a sprite the image is switched off, so an item can be shown by its caption alone.
  objectImage->SetEnabled(image);
  InternalShow(*objectRoot, responses, modal);
}

void DialogWidget::ShowBuy(const std::string& purge, const std::string& caption, const std::string& description,
                           engine::Sprite* image, const Responses& responses, ModalMode modal) {
  buyAmount->text = purge;
  buyCaption->text = caption;
  buyDescrption->text = description;
  buyImage->sprite = image;
  buyImage->SetEnabled(image);
  InternalShow(*buyRoot, responses, modal);
  customScrollView->NewContentSetted();
}

// Passing nullptr matches no root and so hides all the layouts.
void DialogWidget::ShowOnly(const engine::Group* layout) {
  for (const auto& root : {linesRoot, longLinesRoot, objectRoot, purgeRoot, purgeGenericRoot, buyRoot})
    root->Host().SetActive(root.Get() == layout);
}

void DialogWidget::InternalShow(engine::Group& layout, const Responses& responses, ModalMode modal) {
  ShowOnly(&layout);
  // A scroll left over from the line before would keep moving the view, and its completion would
  // end the new line's fade early.
  scrollbarTween.Kill();
  longView->SetVertical(1);
  currentCanvas = &layout;
  currentModal = modal;
  IsLongText = false;
  currentSoundLenght = 0;
  hasResponses = !responses.empty();
  layout.alpha = hasResponses ? 1 : 0;  // a text with answers doesn't fade in
  // PlaceLines reads currentCanvas, currentModal and hasResponses, so all three must be set by
  // now.
  PlaceLines();
  responseRoot->Host().SetActive(false);
  goOn->SetActive(false);
  // Buttons beyond the last answer are hidden, and answers beyond the last button are dropped.
  for (size_t i = 0; i < dialogResponse.size(); ++i) {
    dialogResponse[i]->Host().SetActive(i < responses.size());
    if (i < responses.size()) dialogResponse[i]->Need<engine::Text>().text = responses[i];
  }
  // Lines that follow one another keep the box open; only the first after Off has to raise the
  // flag.
  if (state == DialogState::Off) _animator->Set(ANIMATOR_BOOL, true);
  // Lines with answers pass through this state too: their alpha is already 1, so the next Tick
  // moves them on.
  state = DialogState::FadeText;
}

// Picks the background and the positions for the current line. A played-on line, NoModal and
// without answers, gets a caption sized to its words. If the words are 20 high and the lines'
// rectangle 40, the caption is 28 high and sits at 4, or at 42 above a boss's life. The lines then
// go (28 - 40) / 2 = -6 from the caption's position, which gives both the same middle.
void DialogWidget::PlaceLines() {
  constexpr float kMargin = 4;     // above and below a caption's words
  constexpr float kBossLife = 38;  // its height at the bottom of the screen
  const bool offer = currentCanvas.Get() == buyRoot.Get();
  const bool playedOn = currentModal == ModalMode::NoModal && !hasResponses;
  caption->Host().SetActive(playedOn);
  backgroundImage->SetActive(!offer && !hasResponses && !playedOn);
  backgroundWithResponseImage->SetActive(!offer && hasResponses);
  responseRoot->SetAt((offer ? buyResponsePosition : normalResponsePosition)->At());
  glm::vec2 at = (hasResponses ? linesWithResponsePosition : linesWithOutResponsePosition)->At();
  // Remembered so that Tick can tell when the boss's life appears or goes during a line, and place
  // everything again.
  _aboveLife = UIController::instance->bossHealth->IsShown();
  if (playedOn) {
    const engine::ScreenRect& lines = linesRoot->Need<engine::ScreenRect>();
    const bool isLong = currentCanvas.Get() == longLinesRoot.Get();
    const float height = (isLong ? lines.Size().y : dialogLine->PreferredHeight()) + 2 * kMargin;
    caption->SetSize({caption->Size().x, height});
    caption->SetAt({0, kMargin + (_aboveLife ? kBossLife : 0)});
    at = caption->At() + glm::vec2(0, (height - lines.Size().y) / 2);
  }
  for (const engine::Object* root : {&linesRoot->Host(), &longLinesRoot->Host(), &speakerRoot->Host()})
    root->Need<engine::ScreenRect>().SetAt(at);
}

void DialogWidget::SetSpeaker(const std::string& name) {
  speaker->text = name;
  speakerRoot->Host().SetActive(!name.empty());
}

// Measures by writing into dialogLine itself, so it replaces the words there. Call it before
// ShowText, not while a line is being read.
int DialogWidget::GetNumberOfLines(const std::string& text) {
  dialogLine->text = text;
  return dialogLine->LineCount();
}

// ---- until it has been read

void DialogWidget::OnProgrammerSoundSeted(float time) {
  // Must arrive after the line is shown, since InternalShow resets the length to 0, and before its
  // text has finished appearing, since EndTransitionText reads it once.
  if (IsShowingDialog() && currentModal != ModalMode::Modal) currentSoundLenght = time;
}

void DialogWidget::Tick() {
  // An open screen halts the fade and the waits, which then go on from where they stood.
  if (UIController::instance->IsShowingScreen()) return;
  if (IsShowingDialog() && _aboveLife != UIController::instance->bossHealth->IsShown()) PlaceLines();
  switch (state) {
    case DialogState::FadeText:
      currentCanvas->alpha = std::min(currentCanvas->alpha + fadeSpeed * engine::Time::delta, 1.f);
      if (currentCanvas->alpha < 1) return;
      if (!IsLongText) return EndTransitionText();
      state = DialogState::ScrollInitial;
      timeToWait = scrollInitialTime;
      return;
    case DialogState::WaitSound:
      if ((timeToWait -= engine::Time::delta) <= 0) Core::Dialog->UIEvent_LineEnded(-1);
      return;
    case DialogState::ScrollInitial:
      if ((timeToWait -= engine::Time::delta) <= 0) Scroll();
      return;
    case DialogState::WaitResponse:
      // Nothing happens when this runs out; ResponsePressed merely stops refusing fingers.
      timeToWait -= engine::Time::delta;
      return;
    default:
      return;
  }
}

void DialogWidget::Scroll() {
  // Set before the tween is made, so that EndTransitionText has the last word on the state even if
  // a tween of no length completes at once.
  state = DialogState::ScrollScrolling;
  // The height that doesn't fit in the view sets the duration, so every text moves at the same
  // speed: 60 hidden at a scrollSpeed of 20 takes 3 seconds. A text that fits gives a negative
  // value, which is raised to 0 below.
  const float hidden = dialoglongLine->PreferredHeight() - longView->Area().Size().y;
  engine::TweenOptions options;
  options.ease = engine::Ease::Linear;
  options.onComplete = {this, &DialogWidget::EndTransitionText};
  engine::ScrollView* view = longView;
  scrollbarTween = engine::Tween::Value(
      view, [view] { return view->Vertical(); }, [view](float part) { view->SetVertical(part); }, 0.f,
      std::max(hidden, 0.f) / scrollSpeed, options);
}

void DialogWidget::EndTransitionText() {
  // Answers come before the modal mode: a line that has them waits for one in every mode.
  if (hasResponses) {
    state = DialogState::WaitResponse;
    timeToWait = kSecondsUntilAnswered;
    responseRoot->Host().SetActive(true);
    dialogResponse.at(0)->Select();
    SetOptionSelected(0);
  } else if (currentModal == ModalMode::Modal) {
    state = DialogState::WaitPress;
    goOn->SetActive(true);
  } else {
    state = DialogState::WaitSound;
    // The count starts here, after the fade and any scroll, and not when the sound began.
    // noModalNextLine stands in when no length was reported.
    timeToWait = currentSoundLenght > 0 ? currentSoundLenght : noModalNextLine;
  }
}

// Each press skips just the current step. A long text can take four: one completes the fade, one
// ends the pause before the scroll, one finishes the scroll, and the last ends the line. While
// answers are shown a press here does nothing, as ResponsePressed handles them.
void DialogWidget::DialogButtonPressed() {
  if (currentModal == ModalMode::NoModal) return;
  switch (state) {
    case DialogState::FadeText:
      // Only the alpha changes; the next Tick sees it full and makes the change of state.
      currentCanvas->alpha = 1;
      return;
    case DialogState::WaitSound:
    case DialogState::WaitPress:
      return Core::Dialog->UIEvent_LineEnded(-1);
    case DialogState::ScrollInitial:
      timeToWait = 0;
      return;
    case DialogState::ScrollScrolling:
      // Completing the tween, unlike killing it, runs EndTransitionText.
      return scrollbarTween.Complete();
    default:
      return;
  }
}

// Who reads on by tapping the box would answer unread, since the answers appear under the finger.
void DialogWidget::ResponsePressed(int response) {
  if (timeToWait > 0 && TouchControllerVisibility::FingersInUse()) return;
  // The state is tested so that a press arriving after Hide, or before the answers are up, isn't
  // reported.
  if (state == DialogState::WaitResponse) Core::Dialog->UIEvent_LineEnded(response);
}

void DialogWidget::SetOptionSelected(int response) {
  const bool byMouse = Core::Input->ActiveControllerType() == engine::ControllerKind::Mouse;
  for (int slot = 0; slot < std::ssize(dialogResponse); ++slot) {
    // With the mouse no answer is highlighted, not even the first one that EndTransitionText
    // selects.
    const bool highlighted = slot == response && !byMouse;
    engine::Object& entry = dialogResponse[slot]->Host();
    auto& words = entry.Need<engine::Text>();
    words.colour = highlighted ? optionHighligterColor : optionNormalColor;
    auto& flame = entry.NeedChild("Img").Need<engine::ScreenRect>();
    // Measured from the middle of the words: if they are 101 wide, half rounds to 51 and the flame
    // goes to -63. It is placed anew each time because the width depends on the answer.
    flame.SetAt({-std::round(words.PreferredWidth() / 2) - kFlameGap, 0});
    flame.Host().SetActive(highlighted);
  }
}

// With hideWidget false the animator's flag stays up, so the box isn't animated away although the
// dialogue is over. A second call does nothing, so a later Hide(true) can't lower the flag until
// another line has been shown.
void DialogWidget::Hide(bool hideWidget) {
  if (state == DialogState::Off) return;
  state = DialogState::Off;
  if (hideWidget) _animator->Set(ANIMATOR_BOOL, false);
  // A scroll that completed after this would call EndTransitionText and bring the state back from
  // Off.
  scrollbarTween.Kill();
  responseRoot->Host().SetActive(false);
  backgorund->SetActive(false);
}

#include "ui/overlays/DialogWidget.h"

#include "core/Core.h"
#include "engine/scene/Time.h"

DESCRIBE(DialogWidget, FIELDS(linesRoot, longLinesRoot, purgeRoot, dialogLine, dialoglongLine, purgueAmount, longView,
                              responseRoot, dialogResponse, backgorund, scrollInitialTime, scrollSpeed, fadeSpeed,
                              noModalNextLine) CALLS(ResponsePressed))

static constexpr const char* ANIMATOR_BOOL = "SHOW_DIALOG";

void DialogWidget::Wake() {
  _animator = Get<engine::Animator>();
  for (const auto& root : {linesRoot, longLinesRoot, purgeRoot}) root->Host().SetActive(false);
  responseRoot->SetActive(false);
  backgorund->SetActive(false);
}

// ---- a new line

void DialogWidget::ShowText(const std::string& line, const Responses& responses, ModalMode modal) {
  dialogLine->text = line;
  InternalShow(*linesRoot, responses, modal);
}

void DialogWidget::ShowLongText(const std::string& line, const Responses& responses, ModalMode modal) {
  dialoglongLine->text = line;
  InternalShow(*longLinesRoot, responses, modal);
  IsLongText = true;
}

void DialogWidget::ShowPurge(const std::string& purge, const Responses& responses, ModalMode modal) {
  purgueAmount->text = purge;
  InternalShow(*purgeRoot, responses, modal);
}

void DialogWidget::InternalShow(engine::Group& layout, const Responses& responses, ModalMode modal) {
  for (const auto& root : {linesRoot, longLinesRoot, purgeRoot}) root->Host().SetActive(root == &layout);
  scrollbarTween.Kill();
  longView->SetVertical(1);
  currentCanvas = &layout;
  currentModal = modal;
  IsLongText = false;
  currentSoundLenght = 0;
  hasResponses = !responses.empty();
  layout.alpha = hasResponses ? 1 : 0;  // a question is there at once
  responseRoot->SetActive(false);
  for (size_t i = 0; i < dialogResponse.size(); ++i) {
    dialogResponse[i]->Host().SetActive(i < responses.size());
    if (i < responses.size()) dialogResponse[i]->Get<engine::Text>()->text = responses[i];
  }
  if (state == DialogState::Off) _animator->Set(ANIMATOR_BOOL, true);
  state = DialogState::FadeText;
}

int DialogWidget::GetNumberOfLines(const std::string& text) {
  dialogLine->text = text;
  return dialogLine->LineCount();
}

// ---- until it has been read

void DialogWidget::Tick() {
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
    default:
      return;
  }
}

void DialogWidget::Scroll() {
  state = DialogState::ScrollScrolling;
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
  if (hasResponses) {
    state = DialogState::WaitResponse;
    responseRoot->SetActive(true);
    dialogResponse.front()->Select();
  } else if (currentModal == ModalMode::Modal) {
    state = DialogState::WaitPress;
  } else {
    state = DialogState::WaitSound;
    timeToWait = currentSoundLenght > 0 ? currentSoundLenght : noModalNextLine;
  }
}

void DialogWidget::DialogButtonPressed() {
  if (currentModal == ModalMode::NoModal) return;
  switch (state) {
    case DialogState::FadeText:
      currentCanvas->alpha = 1;
      return;
    case DialogState::WaitSound:
    case DialogState::WaitPress:
      return Core::Dialog->UIEvent_LineEnded(-1);
    case DialogState::ScrollInitial:
      timeToWait = 0;
      return;
    case DialogState::ScrollScrolling:
      return scrollbarTween.Complete();
    default:
      return;
  }
}

void DialogWidget::ResponsePressed(int response) {
  if (state == DialogState::WaitResponse) Core::Dialog->UIEvent_LineEnded(response);
}

void DialogWidget::Hide(bool hideWidget) {
  if (state == DialogState::Off) return;
  state = DialogState::Off;
  if (hideWidget) _animator->Set(ANIMATOR_BOOL, false);
  scrollbarTween.Kill();
  responseRoot->SetActive(false);
  backgorund->SetActive(false);
}

/*
 * Runs a title screen that blocks the player's input from Open until Close. Pressing start, by
 * button or through the exposed PressStart, calls the stored callback and plays the leaving
 * animation, but the screen stays active and the blocker stays on until Close is called.
 */
#include "ui/overlays/IntroDemakeWidget.h"

#include "audio/FMODAudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "progression/DemakeManager.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(IntroDemakeWidget, FIELDS(soundOnAccept) CALLS(PressStart))

void IntroDemakeWidget::Open(engine::Callback<> accept) {
  onAccept = std::move(accept);
  Open();
}

void IntroDemakeWidget::Open() {
  constexpr float kFadeSeconds = 0.2f;
  isClosing = accepted = false;
  Core::Input->SetBlocker(BLOCKER_NAME, true);
  Host().SetActive(true);
  FadeWidget::instance->StartEasyFade(engine::Colour::Black(), engine::Colour::Clear(), kFadeSeconds, false);
  canvasGroup().alpha = 1;
  OnOpen();
}

void IntroDemakeWidget::OnOpen() {
  isOpen = true;
  Need<engine::Animator>().SetTrigger("INTRO");
}

void IntroDemakeWidget::Tick() {
  if (engine::Input::Player().WentDown(InputActions::UI_Submit)) PressStart();
}

void IntroDemakeWidget::PressStart() {
  // isOpen stays true after the press, so isClosing is what stops a second press from calling
  // onAccept again. It is set before the callback runs, and the next Open clears it.
  if (!isOpen || isClosing) return;
  isClosing = accepted = true;
  onAccept();
  Core::Audio->PlayOneShot(soundOnAccept);
  Core::Audio->StopNamedSound(DemakeManager::INTRO_DEMAKE_ID);
  Need<engine::Animator>().SetTrigger("PRESS_START");
}

void IntroDemakeWidget::Close() {
  isOpen = false;
  OnClose();
}

void IntroDemakeWidget::OnClose() {
  Core::Input->SetBlocker(BLOCKER_NAME, false);
  Host().SetActive(false);
}

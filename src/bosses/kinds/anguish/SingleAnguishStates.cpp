/*
 * Gives one body its modes: travelling, dancing, posing for an action or hidden in the merge. The
 * states hold no data and act on the SingleAnguishBehaviour passed in. What Enter switches on for
 * a trip or an action, Exit switches off again, while Execute moves the body and tests for
 * arrival.
 */
#include "bosses/kinds/anguish/SingleAnguishStates.h"

#include "bosses/kinds/anguish/SingleAnguishBehaviour.h"

void SingleAnguishSt_Intro::Enter(SingleAnguishBehaviour&) { engine::Note("ON ENTER INTRO"); }

void SingleAnguishSt_Dance::Execute(SingleAnguishBehaviour& body) { body.UpdateDanceState(); }

void SingleAnguishTravel::Enter(SingleAnguishBehaviour& body) {
  body.ActivateSteering(true);
  body.ActivateGhostMode(true);
}

void SingleAnguishTravel::Exit(SingleAnguishBehaviour& body) {
  body.ActivateSteering(false);
  body.ActivateGhostMode(false);
}

void SingleAnguishSt_GoToDance::Execute(SingleAnguishBehaviour& body) {
  body.UpdateGoToDancePointState();
  // A distance of 0.25 units is enough to join the dance; the other two trips demand 0.05.
  if (body.IsCloseToTargetPoint(kOnPath)) body.ChangeToDance();
}

void SingleAnguishSt_GoToMergePoint::Execute(SingleAnguishBehaviour& body) {
  body.UpdateGoToTargetPoint();
  if (body.IsCloseToTargetPoint(kThere)) body.NotifyMaster();
}

void SingleAnguishSt_GoToComboPoint::Execute(SingleAnguishBehaviour& body) {
  body.UpdateGoToTargetPoint();
  if (body.IsCloseToTargetPoint(kThere)) body.ChangeToAction();
}

void SingleAnguishSt_GoToComboPoint::Exit(SingleAnguishBehaviour& body) {
  // This override replaces the base's Exit, so without this call steering and ghost mode would
  // stay on after the trip.
  SingleAnguishTravel::Exit(body);
  body.NotifyMaster();
}

void SingleAnguishSt_Action::Enter(SingleAnguishBehaviour& body) {
  body.SetScroll(true);
  body.SetAnimator("ACTING", true);
}

void SingleAnguishSt_Action::Exit(SingleAnguishBehaviour& body) {
  body.SetScroll(false);
  body.SetAnimator("ACTING", false);
}

// It rises unseen with the master, so that it is in the picture if he dies like this.
void SingleAnguishSt_Merged::Enter(SingleAnguishBehaviour& body) {
  body.ActivateSprite(false);
  // Exit does not turn steering back on, because the travel states do so in their own Enter.
  body.ActivateSteering(false);
  body.ActivateWeapon(false);
  body.SetScroll(true);
}

void SingleAnguishSt_Merged::Exit(SingleAnguishBehaviour& body) {
  body.ActivateSprite(true);
  body.ActivateWeapon(true);
  body.SetScroll(false);
}

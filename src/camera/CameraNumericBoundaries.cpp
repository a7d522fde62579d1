/*
 * Copies authored rectangles into the limits of the camera rig, which all of them share, so the
 * last one set applies. SetBoundaries is the base of every way to do so; the variants also move
 * the camera to the player with hard edges and start a sequence that changes the elasticity later.
 * A trigger can switch rectangles during play, and a confiner keeps a wall at the left side of
 * one. All of it needs CameraManager's Instance to be set first.
 */
#include "camera/CameraNumericBoundaries.h"

#include "camera/CameraManager.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "engine/physics/Collider.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(CameraNumericBoundaries,
         FIELDS(notSetOnLevelLoad, UseCameraBoundaries, UseTopBoundary, TopBoundary, UseBottomBoundary, BottomBoundary,
                UseLeftBoundary, LeftBoundary, UseRightBoundary, RightBoundary, originPos)
             CALLS(SetBoundaries, SetBoundariesAndMoveToPlayer, SetBoundariesOnLevelLoad, SetBoundariesForcingPosition,
                   SavePosition, CenterHere, CenterKeepSize))
DESCRIBE(CameraNumericBoundariesFixer)
DESCRIBE(CameraBoundariesTrigger, FIELDS(triggerMask, cameraBoundariesOnEnter))
DESCRIBE(ScreenConfiner,
         FIELDS(cameraNumericBoundaries, levelLeftBoundaryTemplate) CALLS(EnableBoundary, DisableBoundary))

static engine::RigLimits& Limits() { return CameraManager::Instance->RigNumericBoundaries(); }

void CameraNumericBoundaries::SetBoundaries() {
  engine::RigLimits& limits = Limits();
  // UseCameraBoundaries overrules the four sides: while it is false, none of them limits the
  // camera, though their values are still copied.
  limits.use = UseCameraBoundaries;
  limits.useTop = UseCameraBoundaries && UseTopBoundary;
  limits.useBottom = UseCameraBoundaries && UseBottomBoundary;
  limits.useLeft = UseCameraBoundaries && UseLeftBoundary;
  limits.useRight = UseCameraBoundaries && UseRightBoundary;
  limits.top = TopBoundary, limits.bottom = BottomBoundary;
  limits.left = LeftBoundary, limits.right = RightBoundary;
}

void CameraNumericBoundaries::SetBoundariesAndMoveToPlayer() {
  SetBoundaries();
  // Elasticity is off before the move, so the edges are hard from the start.
  Limits().elastic = false;
  Limits().elasticSeconds = glm::vec2(0.01f);
  CameraManager::Instance->CameraRig->MoveTo(Core::Logic->Zerizazu->Position());
}

void CameraNumericBoundaries::SetBoundariesOnLevelLoad() {
  SetBoundariesAndMoveToPlayer();
  Start(EnableElastic());
}

engine::Sequence CameraNumericBoundaries::EnableElastic() {
  co_await engine::Seconds(GameConstants::CAMERA_SET_ELASTICS_SECONDS);
  const FadeWidget* fade = FadeWidget::instance;
  // Checked after the first wait, so the extra time is added only if the fade is still active by
  // then.
  if (fade && fade->IsActive()) co_await engine::Seconds(GameConstants::EXTRA_CAMERA_SET_ELASTICS_SECONDS);
  ResetElasticitySeconds();
}

void CameraNumericBoundaries::ResetElasticitySeconds() {
  Limits().elastic = true;
  Limits().elasticSeconds = glm::vec2(2);
}

void CameraNumericBoundaries::SetBoundariesForcingPosition() {
  SetBoundariesAndMoveToPlayer();
  Start(EnableElasticCancelling());
}

// Differs from EnableElastic in the outcome: elasticity is switched on again, but with 0 seconds
// instead of 2, and a fade doesn't prolong the wait.
engine::Sequence CameraNumericBoundaries::EnableElasticCancelling() {
  co_await engine::Seconds(GameConstants::CAMERA_SET_ELASTICS_SECONDS);
  Limits().elasticSeconds = glm::vec2(0);
  Limits().elastic = true;
}

// ---- moving with its object

void CameraNumericBoundaries::SavePosition() { originPos = Position(); }

// Overwrites the authored sides. An object at (100, 50) gets left 90, right 110, top 55.625 and
// bottom 44.375. It leaves originPos alone, so SavePosition has to be called before a later
// CenterKeepSize.
void CameraNumericBoundaries::CenterHere() {
  constexpr glm::vec2 kHalfScreen{10, CameraNumericBoundariesFixer::cameraSize};
  const glm::vec2 at = Position();
  TopBoundary = at.y + kHalfScreen.y, BottomBoundary = at.y - kHalfScreen.y;
  LeftBoundary = at.x - kHalfScreen.x, RightBoundary = at.x + kHalfScreen.x;
}

void CameraNumericBoundaries::CenterKeepSize() {
  const glm::vec2 moved = glm::vec2(Position()) - originPos;
  TopBoundary += moved.y, BottomBoundary += moved.y;
  LeftBoundary += moved.x, RightBoundary += moved.x;
  // The next call must measure from here, or it would add the same movement again. An object moved
  // from (0, 0) to (5, -2) shifts a left side of -10 to -5 and a top of 10 to 8.
  SavePosition();
}

// ---- CameraBoundariesTrigger

void CameraBoundariesTrigger::Wake() { LevelManager::OnLevelLoaded.Add(this, &CameraBoundariesTrigger::OnLevelLoaded); }
void CameraBoundariesTrigger::OnLevelLoaded(Level*, Level*) { levelLoaded = true; }

void CameraBoundariesTrigger::Stays(engine::Collider& other) {
  // Acts once per stay: the flag holds until something leaves the trigger. Nothing is switched
  // before a level has been loaded.
  if (!cameraBoundariesOnEnter || boundariesAlreadySet || !levelLoaded || !triggerMask.Has(other.Host().Layer()))
    return;
  if (Core::Input->HasBlocker("FREECAMERA")) return;  // a script shows something else; it acts once the camera is back
  SwitchCameraBoundaries(*cameraBoundariesOnEnter);
  boundariesAlreadySet = true;
}

void CameraBoundariesTrigger::SwitchCameraBoundaries(CameraNumericBoundaries& camBounds) {
  camBounds.SetBoundaries();
  CameraManager::Instance->CameraRig->ResetElasticity();
}

// ---- ScreenConfiner

glm::vec3 ScreenConfiner::PlaceOfWall() const {
  return {cameraNumericBoundaries->LeftBoundary, cameraNumericBoundaries->TopBoundary / 2, 0};
}

void ScreenConfiner::Begin() {
  levelLeftBoundary = &engine::Copy(*levelLeftBoundaryTemplate, PlaceOfWall(), 0, &Host());
  // The wall starts switched off, so a call to EnableBoundary before Begin has no effect.
  SwitchWall(false);
}

void ScreenConfiner::LateTick() {
  // Read anew each time, because the rectangle's sides can change during play, as in
  // CenterKeepSize.
  if (levelLeftBoundary) levelLeftBoundary->SetPosition(PlaceOfWall());
}

void ScreenConfiner::EnableBoundary() {
  engine::Note("enable");
  SwitchWall(true);
}
void ScreenConfiner::DisableBoundary() { SwitchWall(false); }

void ScreenConfiner::SwitchWall(bool on) {
  if (levelLeftBoundary) levelLeftBoundary->NeedBelow<engine::Collider>(engine::Search::All).SetEnabled(on);
}

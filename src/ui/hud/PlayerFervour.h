#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "engine/math/Curve.h"

class Level;

// The player's fervour, a point on the screen for each. What guilt takes away from its end is covered.
class PlayerFervour : public engine::Component {
  COMPONENT(PlayerFervour, engine::Component)
  // Authored.
  engine::Ref<engine::Image> fillExact;
  engine::Ref<engine::Image> fillAnimable;              // behind it, what was just spent
  engine::Curve LossAnimationCurve, AddAnimationCurve;  // the share of its way that a fill goes in a frame
  engine::Ref<engine::ScreenRect> background, backgroundMid;
  float backgroundStartSize = 60, endFillSize = 10;  // of the frame's ends; its middle is stretched
  engine::Ref<engine::Object> fervourSpark;          // rides on the growing edge
  engine::Ref<engine::Object> guiltRoot;
  engine::Ref<engine::Image> guiltBar, guiltStart, guiltEnd;
  int positionOcupedByBack = 5;  // of the covered part, taken by its ends

  static inline engine::Ref<PlayerFervour> Instance;

  void ShowSpark();
  void RefreshGuilt(bool whenDead);  // after a death it comes slowly
  void Show() { Host().SetActive(true); }
  void Hide() { Host().SetActive(false); }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void OnBeforeLevelLoad(Level*, Level*) { SetEnabled(false); }
  void OnLevelLoaded(Level*, Level*) { SetEnabled(true); }
  void SetLength(float length);
  void Gain(float target);
  void Lose(float target);
  void PlaceSpark();
  void ShowGuilt();
  void FadeGuilt(float alpha);
  engine::Sequence Spark();
  engine::Sequence GuiltComes();

  float _timeElapsed = 0;  // since the target changed
  float lastBarWidth = -1, lastValue = -1;
  bool fillsIncrease = false;
  engine::SequenceHandle _spark, _guilt;
};

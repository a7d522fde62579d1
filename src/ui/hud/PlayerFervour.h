#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "engine/math/Curve.h"

class EntityStats;
class Level;
class Zerizazu;

// The fervour bar, one point long for each point of fervour. Marks divide it at the cost of the equipped prayer, and
// the part that guilt takes away is covered.
class PlayerFervour : public engine::Component {
  COMPONENT(PlayerFervour, engine::Component)
  // Authored.
  engine::Ref<engine::Image> fillExact;
  engine::Ref<engine::Image> fillAnimable;   // behind fillExact; shrinks slowly, so that a loss is seen
  engine::Ref<engine::Image> fillExactFull;  // covers the whole prayer costs only
  engine::Ref<engine::Image> fillNotEnough;  // flashes when there is too little for a prayer
  engine::Curve NotEnoughAlphaAnimationCurve;
  float barNotEnoughDuration = 0.5f;  // seconds
  std::string notEnoughSound, notEnoughSoundNotEquipped;
  engine::Curve LossAnimationCurve, AddAnimationCurve;  // the share of its way that a fill goes in a frame
  engine::Ref<engine::ScreenRect> background, backgroundMid;
  float backgroundStartSize = 60, endFillSize = 10;  // of the frame's ends; its middle is stretched
  engine::Ref<engine::Object> fervourSpark;          // rides on the growing edge
  engine::Ref<engine::Object> normalPrayerInUse, pe02PrayerInUse;
  engine::Ref<engine::Image> prayerTimer;   // the share of the prayer's time that is left
  engine::Ref<engine::Object> marksParent;  // each child is a mark, with the three parts below
  std::string barMaskChildName = "Mask", barAnimChildName = "Anim", barBarChildName = "Bar";
  float epsilonToShowLastBar = 5;  // points; a divider this near the end is left out
  int barAnimEndPosition = 7;      // points; where the shine on a full segment starts over
  float barAnimUpdatedElapsed = 0.4f, barAnimMovementPerElapsed = 4;  // seconds between its steps, points of each
  engine::Ref<engine::Object> guiltRoot;
  engine::Ref<engine::Image> guiltBar, guiltStart, guiltEnd;
  int positionOcupedByBack = 5;  // points that the ends of the covered part take

  static constexpr float EXECUTION_FERVOUR_BONUS = 13.3f;  // for each point of fervour strength
  static inline engine::Ref<PlayerFervour> Instance;

  void ShowSpark();
  void NotEnoughFervour();
  void RefreshGuilt(bool whenDead);  // whenDead: the cover appears after a delay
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
  void ShowPrayerInUse(const Zerizazu& player);
  void ShowMarks(const EntityStats& stats);
  void LayOutMarks(int marks, int cost, int full, float reachable);
  void MoveShine(float start);
  void Flash();
  void PlaceSpark();
  void ShowGuilt();
  void FadeGuilt(float alpha);
  engine::Sequence Spark();
  engine::Sequence GuiltComes();

  float _timeElapsed = 0;  // since the target changed
  float lastBarWidth = -1, lastValue = -1;
  bool fillsIncrease = false;
  int currentMarks = -1, currentMarksSeparation = -1, currentSegmentsFilled = -1;  // as last laid out
  std::vector<engine::Ref<engine::ScreenRect>> anims;                              // the shines of the full segments
  float currentAnimPosition = 0, currentAnimElapsed = 0;
  bool isNotEnough = false;
  float currentNotEnough = 0;  // seconds since the flash began
  engine::SequenceHandle _spark, _guilt;
};

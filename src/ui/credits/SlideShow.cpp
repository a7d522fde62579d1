#include <algorithm>
#include <cmath>

#include "engine/interface/Graphic.h"
#include "engine/scene/Time.h"

// Fades the Image of its object in and out by the game's clock, and changes its picture whenever it is dark.
class SlideShow : public engine::Component {
  COMPONENT(SlideShow, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Sprite>> slides;
  float changeTime = 10;  // seconds of one fade
  float timeShowing = 2;  // seconds for which a new picture is held at its brightest
  bool IsActive = false;

 protected:
  void Wake() override { currentImage = Get<engine::Image>(); }
  void Begin() override { ShowNext(); }
  void Tick() override {
    if (!IsActive || changeTime <= 0) return;
    if (isShowing) {
      deltaTimeShowing += engine::Time::delta;
      isShowing = deltaTimeShowing < timeShowing;
    } else {
      Fade();
    }
  }

 private:
  static constexpr float MIN_ALPHA = 0.03f, MAX_ALPHA = 0.95f;

  void Fade() {
    const float t = float(std::fmod(engine::Time::clock, 2.0 * changeTime));
    const float currentAlpha = std::clamp(1 - std::abs(t - changeTime) / changeTime, 0.f, 1.f);
    currentImage->colour.a = currentAlpha;
    if (currentAlpha < MIN_ALPHA && !std::exchange(hasCountCycle, true)) ShowNext();
    if (currentAlpha > MAX_ALPHA && std::exchange(hasCountCycle, false)) {
      isShowing = true;
      deltaTimeShowing = 0;
    }
  }
  void ShowNext() {
    if (slides.empty()) return;
    currentImage->sprite = slides[slideCounter++ % slides.size()];
    currentImage->SetNativeSize();
  }

  engine::Ref<engine::Image> currentImage;
  size_t slideCounter = 0;
  bool hasCountCycle = false;  // the picture was changed, and has not been held yet
  bool isShowing = false;      // it is being held
  float deltaTimeShowing = 0;
};

DESCRIBE(SlideShow, FIELDS(slides, changeTime, timeShowing, IsActive))

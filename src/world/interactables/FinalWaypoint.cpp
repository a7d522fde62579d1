#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/interface/Graphic.h"
#include "engine/scene/Time.h"
#include "ui/UIController.h"
#include "world/interactables/PrieDieu.h"

// Beside the PrieDieu of the game's last altar: kneeling there cuts to black and leaves for the main menu.
class FinalWaypoint : public engine::Component {
  COMPONENT(FinalWaypoint, engine::Component)
  // Authored. Times are seconds from when he kneels.
  std::string impactAudio;  // a key of the sound catalogs
  float impactTiming = 0.5f, sceneChangeTiming = 1, audioTiming = 0.35f;

 protected:
  void Begin() override {
    Need<PrieDieu>().OnStartUsing.Add(this, [this] { Start(EndGame()); });
  }
  // Nothing else clears this image, and it would cover the main menu.
  void Gone() override {
    if (_cover) _cover->colour.a = 0;
  }

 private:
  engine::Sequence EndGame() {
    co_await engine::Until([this] { return Need<PrieDieu>().BeingUsed; });  // he steps beside it first
    Core::Metrics->CustomEvent("GAME_COMPLETED", "", float(engine::Time::clock));
    Core::Audio->PlaySfxOnCatalog(impactAudio, audioTiming);
    Start(CutToBlack());
    Start(Leave());
  }
  engine::Sequence CutToBlack() {
    co_await engine::Seconds(impactTiming);
    _cover = UIController::instance->fade;
    _cover->colour.a = 1;
  }
  engine::Sequence Leave() {
    co_await engine::Seconds(sceneChangeTiming);
    Core::Logic->LoadMenuScene(true);
  }

  engine::Ref<engine::Image> _cover;
};

DESCRIBE(FinalWaypoint, FIELDS(impactAudio, impactTiming, sceneChangeTiming, audioTiming))

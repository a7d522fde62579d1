#pragma once
#include <map>

#include "engine/picture/Sprite.h"
#include "engine/video/VideoPlayer.h"
#include "input/RumbleSystem.h"

enum class CinematicType { Video, Images, Animation };

// Times are seconds from the start of the cutscene.
struct SubTitleBlock {
  RECORD(SubTitleBlock)
  float from = 0, to = 0;
  std::string text;
};

struct TimeLocalization {
  RECORD(TimeLocalization)
  float from = 0, to = 0;
};

struct RummbleBlock {
  RECORD(RummbleBlock)
  float from = 0;
  engine::Ref<RumbleData> rumble;
};

struct ImageList {
  RECORD(ImageList)
  float duration = 0;
  engine::Ref<engine::Sprite> image;
};

// One cutscene: a video, a row of pictures, or an animated object, with its sounds and subtitles.
class CutsceneData : public engine::DataAsset {
  DESCRIBED(CutsceneData, engine::DataAsset)
  CinematicType cinematicType = CinematicType::Video;
  bool CanBeCancelled = true;
  engine::Ref<engine::VideoClip> video;
  float reproductionSpeed = 0;
  std::string foley, foleySpanish;  // sound events; the second is used with Spanish voices
  bool OverwriteReverb = false;
  std::string ReverbId;
  std::string voiceOverPrefix;  // the keys of its voice lines begin with it
  std::vector<SubTitleBlock> subtitles;
  std::map<std::string, std::vector<TimeLocalization>> subtitlesLocalization;  // overrides the times, by language
  std::map<std::string, std::vector<float>> animationTrigger{{"EN", {}}, {"ES", {}}};
  std::vector<RummbleBlock> rumbles;
  std::vector<ImageList> images;
  engine::Ref<engine::Object> AnimationObject;

  std::string GetSubtitleBaseTermName() const { return "CUTSCENE/" + Name(); }
};

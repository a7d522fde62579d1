/*
 * Describes the cutscene asset and the records it holds to the engine, field by field, under the
 * names that the header declares.
 */
#include "story/CutsceneData.h"

DESCRIBE(SubTitleBlock, FIELDS(from, to, text))
DESCRIBE(TimeLocalization, FIELDS(from, to))
DESCRIBE(RummbleBlock, FIELDS(from, rumble))
DESCRIBE(ImageList, FIELDS(duration, image))
DESCRIBE(CutsceneData,
         FIELDS(cinematicType, CanBeCancelled, video, reproductionSpeed, foley, foleySpanish, OverwriteReverb, ReverbId,
                voiceOverPrefix, subtitles, subtitlesLocalization, animationTrigger, rumbles, images, AnimationObject))

#include "presentation/LocalizationManager.h"

DESCRIBE(LocalizationSpacingData, FIELDS(Language, extraSpacing, extraAfterSpacing, verticalSpacing, addCharacterWidth))

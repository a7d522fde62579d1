#include "input/TouchControllerVisibility.h"

DESCRIBE(TouchControllerVisibility, FIELDS(flaskButton))

void TouchControllerVisibility::FlaskButtonEnable(bool enable) {
  if (Instance && Instance->flaskButton) Instance->flaskButton->SetActive(enable);
}

/*
 * Looks at the input direction every timeBetweenInputs seconds and turns it into one move of the
 * selection. The timer restarts even when nothing is pushed, so a new push may wait for the next
 * look.
 */
#include "ui/controls/CustomEventInput.h"

#include "engine/interface/Interface.h"
#include "engine/scene/Time.h"

DESCRIBE(CustomEventInput, FIELDS(timeBetweenInputs, deadZone))

void CustomEventInput::Tick() {
  if (timer <= 0) {
    const glm::vec2 pushed = engine::Input::Direction();
    // Vertical wins over horizontal and has no dead zone here: a push of (1, 0.01) moves up.
    if (pushed.y != 0)
      engine::Interface::Move(pushed.y > 0 ? engine::MoveDirection::Up : engine::MoveDirection::Down);
    else if (std::abs(pushed.x) > deadZone)
      engine::Interface::Move(pushed.x > 0 ? engine::MoveDirection::Right : engine::MoveDirection::Left);
    timer = timeBetweenInputs;
  }
  timer -= engine::Time::delta;
}

// What clips can move on a screen.
#include "engine/animation/Track.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"

namespace engine {

// Lists the properties that a clip can animate, each row pairing a name with one function that
// reads the value and one that writes it. The name alone doesn't pick a row: "alpha" stands for
// both Group and Graphic. On a Graphic, "colour" also writes the alpha, so tracks of both
// overwrite each other.
static const TrackKind kinds[] = {
    {"place", [](ScreenRect& on) { return on.At(); }, [](ScreenRect& on, glm::vec2 to) { on.SetAt(to); }},
    {"size", [](ScreenRect& on) { return on.Size(); }, [](ScreenRect& on, glm::vec2 to) { on.SetSize(to); }},
    {"picture", [](Image& on) { return on.sprite; }, [](Image& on, Ref<Sprite> to) { on.sprite = to; }},
    {"amount", [](Image& on) { return on.amount; }, [](Image& on, float to) { on.amount = to; }},
    {"colour", [](Graphic& on) { return on.colour; }, [](Graphic& on, Colour to) { on.colour = to; }},
    {"alpha", [](Group& on) { return on.alpha; }, [](Group& on, float to) { on.alpha = to; }},
    {"alpha", [](Graphic& on) { return on.colour.a; }, [](Graphic& on, float to) { on.colour.a = to; }},
    {"shown", [](Graphic& on) { return on.Enabled(); }, [](Graphic& on, bool to) { on.SetEnabled(to); }},
};

}  // namespace engine

// The values of objects and components that clips can animate.
#include "engine/animation/Track.h"
#include "engine/math/Colour.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

namespace engine {

// Each entry registers its own address as it is constructed, so the array must stay in place for
// the whole run. The setter's parameters decide the rest: the first names the component to look
// for, the second the type of the value, and with it whether keys blend or jump. "colour" and
// "alpha" write the same field, so if a clip moves both, the one set last decides the alpha.
static const TrackKind kinds[] = {
    {"at", [](Object& on) { return on.LocalPosition(); }, [](Object& on, glm::vec3 to) { on.SetLocalPosition(to); }},
    {"turn", [](Object& on) { return on.LocalTurn(); }, [](Object& on, float to) { on.SetLocalTurn(to); }},
    {"scale", [](Object& on) { return on.LocalScale(); }, [](Object& on, glm::vec3 to) { on.SetLocalScale(to); }},
    {"active", [](Object& on) { return on.ActiveSelf(); }, [](Object& on, bool to) { on.SetActive(to); }},
    {"picture", [](SpriteRenderer& on) { return on.sprite; },
     [](SpriteRenderer& on, Ref<Sprite> to) { on.sprite = to; }},
    {"colour", [](Renderer& on) { return on.colour; }, [](Renderer& on, Colour to) { on.colour = to; }},
    {"alpha", [](Renderer& on) { return on.colour.a; }, [](Renderer& on, float to) { on.colour.a = to; }},
    {"shown", [](Renderer& on) { return on.Enabled(); }, [](Renderer& on, bool to) { on.SetEnabled(to); }},
    {"touches", [](Collider& on) { return on.Enabled(); }, [](Collider& on, bool to) { on.SetEnabled(to); }},
};

}  // namespace engine

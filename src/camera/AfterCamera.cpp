/*
 * Keeps a list of the enabled followers and moves those that have begun whenever the engine
 * reaches its visibility stage.
 */
#include "camera/AfterCamera.h"

#include "engine/scene/Frame.h"

DESCRIBE(AfterCamera)

static std::vector<AfterCamera*> followers;
static const engine::StageCallback update(engine::Stage::Visibility, &AfterCamera::MoveAll);

void AfterCamera::OnEnable() { followers.push_back(this); }
void AfterCamera::OnDisable() { std::erase(followers, this); }

void AfterCamera::MoveAll() {
  // MoveLayers must not enable or disable a follower, because that changes the list during this
  // loop.
  for (AfterCamera* follower : followers)
    if (follower->Begun()) follower->MoveLayers();
}

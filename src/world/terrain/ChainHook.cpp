/*
 * Removes the old children and hangs copies of the templates one below the other, each hinged to
 * the body of the one before and the first to the hook's own.
 */
#include "world/terrain/ChainHook.h"

#include <cstdio>

#include "engine/content/Copy.h"

DESCRIBE(ChainHook, FIELDS(chainLinkTemplate, lastLinkTemplate, linkVerticalOffset, lastLinkVerticalOffset, numLinks,
                           motorSpeed, maxMotorForce) CALLS(UpdateChainLink))

void ChainHook::UpdateChainLink() {
  while (!Host().Children().empty()) Host().Children().back()->Destroy();
  if (!chainLinkTemplate) return;
  auto* body = Get<engine::Body>();
  float height = 0;
  for (int i = 0; i < numLinks; ++i, height -= linkVerticalOffset) {
    char name[24];
    std::snprintf(name, sizeof name, "Chain Link #%02d", i);
    body = Hang(*chainLinkTemplate, name, height, body);
  }
  // After five links height is -0.75, and the default offset of -1.3 raises the last link to 0.55.
  if (lastLinkTemplate) Hang(*lastLinkTemplate, "Last Chain Link", height - lastLinkVerticalOffset, body);
  if (Host().Children().empty()) return;
  // The motor goes to the first child, which is the last link itself if numLinks is 0.
  if (auto* hinge = Host().Children().front()->Get<engine::HingeJoint>()) {
    hinge->motorSpeed = motorSpeed;
    hinge->maxMotorTorque = maxMotorForce;
    hinge->useMotor = true;
  }
}

engine::Body* ChainHook::Hang(engine::Object& prefab, const std::string& name, float height, engine::Body* from) {
  engine::Object& link = engine::Copy(prefab, Host().ToWorld({0, height, 0}), 0, &Host());
  link.name = name;
  if (auto* hinge = link.Get<engine::HingeJoint>()) hinge->connectedBody = from;
  return link.Get<engine::Body>();
}

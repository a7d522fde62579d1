/*
 * Finds which colliders touch and tells their objects when that starts, lasts and ends. A pair is
 * a slot in `pairs`, known by its index, which both colliders hold in _neighbours while it lasts.
 * Update looks for new neighbours of reinserted colliders, compares the pairs of the queued ones,
 * and only then makes the calls, so the lists are settled before game code runs. That code may
 * switch off or destroy colliders; EndAll marks their pairs as over, and a later TakeEnded
 * collects those that were touching.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>
#include <tuple>

#include "engine/physics/Body.h"
#include "engine/physics/BroadPhase.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Roster.h"

namespace engine {

// The values are the columns of kCalls, so the order of both must agree.
enum class ContactChange { Enter, Stay, Exit };

// A friend of Component, to reach its protected contact calls.
class ContactCalls {
 public:
  static bool Hears(const Object& object, bool solid, ContactChange change) {
    return solid ? object.HearsBumps() : change == ContactChange::Stay ? object.HearsStays() : object.HearsContacts();
  }
  static LayerMask LayersHeard(const Object& object) {
    LayerMask heard;
    for (const auto& component : object.Components()) {
      const Hooks& hooks = component->Class().hooks;
      if (hooks.contacts || hooks.stays || hooks.bumps) heard = heard | component->ContactLayers();
    }
    return heard;
  }
  static void Tell(const Object& object, Collider& other, bool solid, ContactChange change) {
    if (!Hears(object, solid, change)) return;
    static constexpr void (Component::*kCalls[2][3])(Collider&) = {
        {&Component::ContactEnter, &Component::ContactStay, &Component::ContactExit},
        {&Component::BumpEnter, &Component::BumpStay, &Component::BumpExit}};
    const auto call = kCalls[solid][int(change)];
    // A call may add or remove components or switch the object off, so the size and the state are
    // read again before each one.
    for (size_t i = 0; i < object.Components().size() && object.Active() && !object.Destroyed(); ++i) {
      Component& component = *object.Components()[i];
      if (!component._removed) Guarded(component, [&] { (component.*call)(other); });
    }
  }
};

namespace {
struct Pair {
  Collider* sides[2];   // the older one first
  Ref<Body> bodies[2];  // their objects get the calls too
  bool solid;           // neither side is a trigger
  uint32_t comparedIn = 0;
  bool touching = false;
  uint32_t told[2] = {0, 0};  // a side's _presence at its enter call; it gets an exit only if that is unchanged
  bool listed = false;        // in `touching`, or taken out by TakeEnded and not yet told
  bool over = false;          // a side was switched off, or the two can't collide any more

  // The object that carries a side's body, unless it is the collider's own.
  const Object* Carrier(int side) const {
    const Body* body = bodies[side];
    return body && &body->Host() != &sides[side]->Host() ? &body->Host() : nullptr;
  }
  bool Hears(int side, ContactChange change) const {
    const Object* carrier = Carrier(side);
    return ContactCalls::Hears(sides[side]->Host(), solid, change) ||
           (carrier && ContactCalls::Hears(*carrier, solid, change));
  }
  void Tell(int side, ContactChange change) const {
    const Object* carrier = Carrier(side);
    ContactCalls::Tell(sides[side]->Host(), *sides[!side], solid, change);
    if (carrier) ContactCalls::Tell(*carrier, *sides[!side], solid, change);
  }
};

// Box2D keeps resting bodies this far from their floor; they still count as touching it.
constexpr float kSkin = 2 * b2_polygonRadius;

std::vector<Pair> pairs;
std::vector<uint32_t> unused;
std::vector<uint32_t> touching;  // in the order in which they began
std::vector<uint32_t> begun, ended;
std::vector<Collider*> checked;  // with gaps where one was freed
uint32_t pass = 0;
bool someEnded = false;

bool AreSolid(const Collider& one, const Collider& other) { return !one.IsTrigger() && !other.IsTrigger(); }
bool IsDynamic(const Body* body) { return body && body->Type() == BodyType::Dynamic; }

// A listed pair is still in `touching` or `ended`, so its slot becomes free only in RaiseExits,
// after the exit calls. Given back at once, it could be filled with a new pair while the old index
// is still in the list.
void Finish(uint32_t index) {
  pairs[index].over = someEnded = true;
  if (!pairs[index].listed) unused.push_back(index);
}

bool Compare(const Pair& pair) {
  // Box2D holds a pair apart only if both are solid and one is dynamic; others get no slack.
  const bool simulated = pair.solid && (IsDynamic(pair.bodies[0]) || IsDynamic(pair.bodies[1]));
  return Contacts::Touch(*pair.sides[0], *pair.sides[1], simulated ? kSkin : 0);
}

// Moves the pairs for which hasEnded answers true from `touching` to `ended`.
template <class F>
bool TakeEnded(F&& hasEnded) {
  ended.clear();
  if (!someEnded) return false;
  size_t kept = 0;
  // Closes the gaps in place and keeps the order: if 7 has ended, 4, 7, 9 becomes 4, 9.
  for (const uint32_t index : touching) {
    if (hasEnded(pairs[index]))
      ended.push_back(index);
    else
      touching[kept++] = index;
  }
  touching.resize(kept);
  return !ended.empty();
}

}  // namespace

void Contacts::RaiseExits() {
  for (const uint32_t index : ended) {
    for (int side = 0; side < 2; ++side) {
      // The copy keeps the old `told` after it is cleared. A side that was told at _presence 5 and
      // has since been switched off stands at 6, so it hears nothing, while the other side still
      // gets its exit.
      const Pair pair = pairs[index];
      pairs[index].told[side] = 0;
      if (pair.told[side] == pair.sides[side]->_presence) pair.Tell(side, ContactChange::Exit);
    }
    pairs[index].listed = false;
    if (pairs[index].over) unused.push_back(index);
  }
}

void Contacts::Check(Collider& collider, bool reinserted) {
  collider._reinserted |= reinserted;
  if (!std::exchange(collider._checked, true)) checked.push_back(&collider);
}

void Contacts::FindListeners(Collider& collider) {
  collider._heard = ContactCalls::LayersHeard(collider.Host());
  if (collider._body) collider._heard = collider._heard | ContactCalls::LayersHeard(collider._body->Host());
}

// The last entry fills the hole, so loops that unlink as they go run from the end: with four
// entries, ending entry 1 moves entry 3 there, which has been visited already. The pair must be in
// the list.
void Contacts::Unlink(Collider& collider, uint32_t index) {
  auto& neighbours = collider._neighbours;
  *std::ranges::find(neighbours, index, &Collider::Neighbour::pair) = neighbours.back();
  neighbours.pop_back();
}

void Contacts::EndAll(Collider& collider) {
  for (const auto& [neighbour, index] : collider._neighbours) {
    // Only the other side's list is changed here, as the own one is being walked.
    Unlink(*neighbour, index);
    Finish(index);
  }
  collider._neighbours.clear();
}

void Contacts::Forget(Collider& collider) {
  if (collider._checked) std::ranges::replace(checked, &collider, nullptr);
}

bool Contacts::CanCollide(const Collider& one, const Collider& other) {
  if (!Layers::CollidingWith(one._layer).Has(other._layer)) return false;
  // Without a body the objects are compared, so two colliders of different objects can meet
  // although both bodies are null.
  if (one._body ? one._body == other._body : &one.Host() == &other.Host()) return false;
  if (one._body && other._body && one._body->swarm > 0 && one._body->swarm == other._body->swarm) return false;
  return !Physics::Ignored(one, other);
}

bool Contacts::Touch(const Collider& one, const Collider& other, float slack) {
  // Reads the caches without refreshing them, so both must be up to date. Bounds that merely meet
  // don't count: with no slack, boxes over 0 to 1 and 1 to 2 don't touch.
  const Rect &a = one._bounds, &b = other._bounds;
  if (a.low.x >= b.high.x + slack || b.low.x >= a.high.x + slack || a.low.y >= b.high.y + slack ||
      b.low.y >= a.high.y + slack)
    return false;
  if (one._upright && other._upright) return true;
  for (const Convex& part : one._parts)
    for (const Convex& otherPart : other._parts)
      if (Distance(part, otherPart) < slack) return true;
  return false;
}

void Contacts::FindNeighbours(Collider& collider) {
  constexpr size_t kUsualPairs = 2048;  // in a level; only more of them allocate memory in play
  // Pairs whose layers, trigger flags or bodies changed are ended first; they begin anew if they still touch.
  for (size_t k = collider._neighbours.size(); k--;) {
    const auto [other, index] = collider._neighbours[k];
    const Pair& pair = pairs[index];
    const bool holds = pair.solid == AreSolid(collider, *other) && CanCollide(collider, *other) &&
                       pair.bodies[0] == pair.sides[0]->_body && pair.bodies[1] == pair.sides[1]->_body;
    if (!holds) EndPair(index);
  }
  BroadPhase::VisitNeighbours(collider, Layers::CollidingWith(collider._layer), [&](Collider& other) {
    if (!collider._heard.Has(other._layer) && !other._heard.Has(collider._layer)) return;
    if (&other == &collider || !CanCollide(collider, other)) return;
    if (std::ranges::count(collider._neighbours, &other, &Collider::Neighbour::collider)) return;

    if (unused.empty()) {
      if (pairs.empty()) pairs.reserve(kUsualPairs);
      unused.push_back(uint32_t(pairs.size()));
      pairs.emplace_back();
    }
    const uint32_t index = unused.back();
    unused.pop_back();
    Collider *older = &collider, *younger = &other;
    if (older->_number > younger->_number) std::swap(older, younger);
    // Overwrites the whole slot, so nothing is left of the pair that had it before.
    pairs[index] = {{older, younger}, {older->_body, younger->_body}, AreSolid(collider, other)};
    collider._neighbours.push_back({&other, index});
    other._neighbours.push_back({&collider, index});
  });
}

void Contacts::EndPair(uint32_t index) {
  for (Collider* side : pairs[index].sides) Unlink(*side, index);
  Finish(index);
}

void Contacts::CompareNeighbours(Collider& collider) {
  for (size_t k = collider._neighbours.size(); k--;) {
    const uint32_t index = collider._neighbours[k].pair;
    Pair& pair = pairs[index];
    // When both sides are queued, the pair comes up twice; the second time it already bears the
    // number of this pass.
    if (std::exchange(pair.comparedIn, pass) == pass) continue;
    const bool now = Compare(pair);
    if (now && !pair.touching) {
      pair.listed = true;
      begun.push_back(index);
    } else if (!now && pair.touching) {
      // The two stay neighbours, as they may touch again; TakeEnded picks the pair up for its exit
      // calls.
      someEnded = true;
    } else if (!now && !BroadPhase::AreNeighbours(*pair.sides[0], *pair.sides[1])) {
      EndPair(index);
      continue;
    }
    pair.touching = now;
  }
}

void Contacts::Update() {
  BroadPhase::Update();
  ++pass;
  begun.clear();
  // All searches come before the first comparison, so that none can end a pair that is already in
  // `begun`.
  for (Collider* collider : checked)
    if (collider && collider->_inside && collider->_reinserted) FindNeighbours(*collider);
  for (Collider* collider : checked) {
    if (!collider) continue;
    if (collider->_inside) CompareNeighbours(*collider);
    collider->_checked = collider->_reinserted = false;
  }
  checked.clear();
  // By order of creation, so that the enter calls don't depend on the order in which a tree yields
  // its colliders.
  std::ranges::sort(begun, {}, [](uint32_t index) {
    const auto& [older, younger] = pairs[index].sides;
    return std::pair(older->_number, younger->_number);
  });

  TakeEnded([](const Pair& pair) { return pair.over || !pair.touching; });
  // Cleared before the calls, so that pairs which they end are seen by the next TakeEnded.
  someEnded = false;
  // Pairs that begin now are appended behind these and get no stay call in the same Update.
  const size_t staying = touching.size();
  touching.insert(touching.end(), begun.begin(), begun.end());

  // Skips pairs of which an earlier call has switched off or destroyed a side.
  const auto tell = [](uint32_t index, ContactChange change) {
    for (int side = 0; side < 2; ++side) {
      const Pair pair = pairs[index];
      if (pair.over || !pair.sides[0]->Present() || !pair.sides[1]->Present()) return;
      // Noted before the call: if that switches the side's own collider off, the number no longer
      // matches and the side gets no exit.
      pairs[index].told[side] = pair.sides[side]->_presence;
      pair.Tell(side, change);
    }
  };
  RaiseExits();
  for (size_t k = 0; k < begun.size(); ++k) tell(begun[k], ContactChange::Enter);
  for (size_t k = 0; k < staying; ++k) {
    const Pair& pair = pairs[touching[k]];
    if (pair.Hears(0, ContactChange::Stay) || pair.Hears(1, ContactChange::Stay))
      tell(touching[k], ContactChange::Stay);
  }
}

// Takes only pairs with a side that is gone. Others that are over wait for the next Update, for
// which someEnded stays set.
void Contacts::ExitRemoved() {
  // An exit call may destroy further objects, whose contacts need exit calls before they are removed.
  while (TakeEnded([](const Pair& pair) { return pair.over && (pair.sides[0]->_gone || pair.sides[1]->_gone); })) {
    RaiseExits();
    Roster::CallLeaving();
  }
}

size_t Contacts::PairCount() { return pairs.size() - unused.size(); }
size_t Contacts::TouchingCount() { return touching.size(); }

static const StageCallback passes(Stage::Contacts, &Contacts::Update);
static const StageCallback goodbyes(Stage::Leaving, &Contacts::ExitRemoved);

}  // namespace engine

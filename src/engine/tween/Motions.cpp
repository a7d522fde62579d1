// The factory functions of Tween and TweenPart.
#include "engine/tween/Tween.h"

namespace engine {

// The base of all motions here: it describes the tween and leaves the object as it is. The same
// object is both target and host. V is a float, a vec2 or a vec3, and the getter and setter must
// work with that same type.
template <class Get, class Set, class V>
static Motion Moving(Object& object, Get get, Set set, const V& to, float seconds, const TweenOptions& options) {
  Motion motion;
  motion.target = &object;
  motion.host = &object;
  motion.moves = true;
  motion.value = TweenedValue(get, set);
  // Copies the bare floats: one for a float, two for a vec2, three for a vec3. This needs a V that
  // is plain data and no larger than motion.to.
  std::memcpy(motion.to, &to, sizeof to);
  motion.seconds = seconds;
  motion.options = options;
  return motion;
}

// Changes one axis of a vector and leaves the others to other tweens.
template <auto get, auto set, int axis>
static Motion MovingAxis(Object& object, float to, float seconds, const TweenOptions& options) {
  // The lambdas hold a plain pointer to the object and don't keep it alive, so they must not be
  // called once it is gone.
  return Moving(
      object, [on = &object] { return (on->*get)()[axis]; },
      [on = &object](float value) {
        // The vector is read anew at each write, so MoveX and MoveY can run on one object at once.
        // Writing x = 5 while it stands at (1, 2, 3) gives (5, 2, 3), with y and z as they are at
        // that moment.
        glm::vec3 all = (on->*get)();
        all[axis] = value;
        (on->*set)(all);
      },
      to, seconds, options);
}

// Tweens all three axes together, so it overwrites what a tween of a single axis sets on the same
// property. The getter's return type is spelled out so that it gives a copy whatever the member
// function returns.
template <auto get, auto set>
static Motion MovingAll(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options) {
  return Moving(
      object, [on = &object]() -> glm::vec3 { return (on->*get)(); },
      [on = &object](const glm::vec3& value) { (on->*set)(value); }, to, seconds, options);
}

template <auto get, auto set>
static Motion Turning(Object& object, float to, float seconds, const TweenOptions& options) {
  Motion motion = Moving(
      object, [on = &object] { return (on->*get)(); }, [on = &object](float value) { (on->*set)(value); }, to, seconds,
      options);
  // Set after Moving, which leaves the kind at its default; this alone tells an angle from any
  // other float.
  motion.kind = Motion::Kind::Turn;
  return motion;
}

// Takes a finished motion and changes its meaning: the vector in motion.to is then the size of the
// punch and no longer a place to arrive at.
static Motion Punch(Motion motion, int vibrato, float elasticity) {
  motion.kind = Motion::Kind::Punch;
  motion.vibrato = vibrato;
  motion.elasticity = elasticity;
  return motion;
}

// ----

template <class Made>
Made Motions<Made>::Move(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options) {
  return Made(MovingAll<&Object::Position, &Object::SetPosition>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::Move(Object& object, const glm::vec2& to, float seconds, const TweenOptions& options) {
  // Only x and y are tweened. The setter takes z from the object at each write, so a change of z
  // by other code during the tween is kept.
  return Made(Moving(
      object, [on = &object] { return glm::vec2(on->Position()); },
      [on = &object](const glm::vec2& value) {
        on->SetPosition({value, on->Position().z});
      },
      to, seconds, options));
}

template <class Made>
Made Motions<Made>::MoveX(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::Position, &Object::SetPosition, 0>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::MoveY(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::Position, &Object::SetPosition, 1>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::MoveLocal(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options) {
  // Differs from Move only in the pair of member functions, so the target is a local position.
  return Made(MovingAll<&Object::LocalPosition, &Object::SetLocalPosition>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::MoveLocalX(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::LocalPosition, &Object::SetLocalPosition, 0>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::MoveLocalY(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::LocalPosition, &Object::SetLocalPosition, 1>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::Turn(Object& object, float to, float seconds, const TweenOptions& options) {
  // One number is tweened through a getter and setter of its own, so no axis has to be picked from
  // a vector.
  return Made(Turning<&Object::Turn, &Object::SetTurn>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::TurnLocal(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(Turning<&Object::LocalTurn, &Object::SetLocalTurn>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::Scale(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options) {
  // Scales go through LocalScale in all these functions, although the names don't say so.
  return Made(MovingAll<&Object::LocalScale, &Object::SetLocalScale>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::Scale(Object& object, float to, float seconds, const TweenOptions& options) {
  // The factor is used for all three axes, z included: 2 becomes (2, 2, 2).
  return Scale(object, glm::vec3(to), seconds, options);
}

template <class Made>
Made Motions<Made>::ScaleX(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::LocalScale, &Object::SetLocalScale, 0>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::ScaleY(Object& object, float to, float seconds, const TweenOptions& options) {
  return Made(MovingAxis<&Object::LocalScale, &Object::SetLocalScale, 1>(object, to, seconds, options));
}

template <class Made>
Made Motions<Made>::PunchPosition(Object& object, const glm::vec3& by, float seconds, int vibrato, float elasticity,
                                  const TweenOptions& options) {
  // The offset travels through MovingAll in the place of the target, and Punch then marks it as an
  // offset. It applies to the local position.
  return Made(Punch(MovingAll<&Object::LocalPosition, &Object::SetLocalPosition>(object, by, seconds, options), vibrato,
                    elasticity));
}

template <class Made>
Made Motions<Made>::PunchScale(Object& object, const glm::vec3& by, float seconds, int vibrato, float elasticity,
                               const TweenOptions& options) {
  // As with PunchPosition the vector is an offset, here to the local scale: (0.2, 0.2, 0) leaves z
  // out of the punch.
  return Made(
      Punch(MovingAll<&Object::LocalScale, &Object::SetLocalScale>(object, by, seconds, options), vibrato, elasticity));
}

// The member templates are defined in this source file, so other files can link only to what is
// instantiated here. A further class built on Motions needs its own line, and a constructor that
// takes a Motion.
template class Motions<Tween>;
template class Motions<TweenPart>;

}  // namespace engine

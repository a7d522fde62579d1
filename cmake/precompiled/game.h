// What nearly every file of the game needs of the engine.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/math/Curve.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine.h"

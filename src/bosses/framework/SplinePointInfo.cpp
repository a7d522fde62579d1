/*
 * Describes to the engine the fields of an arena point and its path.
 */
#include "bosses/framework/SplinePointInfo.h"

DESCRIBE(SplinePointInfo, FIELDS(point, fightSide, nextValidPoints, spline, speedCurve, time, active))

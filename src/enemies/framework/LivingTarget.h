#pragma once

class Enemy;

// False once the player is dead: to every enemy he is then out of sight and infinitely far away. What measures a leap
// by the distance to him asks this first.
bool HasLivingTarget(const Enemy& enemy);

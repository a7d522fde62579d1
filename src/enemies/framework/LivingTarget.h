#pragma once

class Enemy;

// False once the player is dead: every enemy then counts him as unseen and infinitely far away. Call this before you
// compute a leap from the distance to him.
bool HasLivingTarget(const Enemy& enemy);

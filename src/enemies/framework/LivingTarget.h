#pragma once

class Enemy;

// False once the player is dead, while a conversation holds him, and beyond the enemy's Territory: every enemy then
// counts him as unseen and infinitely far away. Call this before you compute a leap from the distance to him.
bool HasLivingTarget(const Enemy& enemy);

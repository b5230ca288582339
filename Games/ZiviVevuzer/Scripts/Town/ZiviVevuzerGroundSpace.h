#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::ZiviVevuzer
{
class ZiviVevuzerBlock;

// A cell of the ground, desert until a building has reached its level. It stands at storey 0, with its collider on its
// own node.
class ZiviVevuzerGroundSpace final : public Component
{
public:
    // Rays that look for a place to build find only the second.
    static constexpr int DefaultLayer = 0;
    static constexpr int BGLayer = 10;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    int UnlockLevel() const { return _unlockLevel; }
    bool Locked() const { return _isLocked; }
    void SetLockedState(bool locked);
    void SetFreeMark(bool isShown) { _freeMark->SetActive(isShown); }
    // With its block, which grows from nothing.
    void Bloom();
    Vector3 FloorPosition() const { return GetNode().Position() - Axis::Up * 0.5f; }
    // For one that is laid from a map. Of what can grow on it only the child of that index does, or nothing.
    void Lay(int unlockLevel, Color tint, int growth);

    // For laying out a scene: numbers on all spaces, in this one's colors. Changing a level shows them.
    void ShowUnlockLevelNumbers() const;
    static void HideUnlockLevelNumbers();
    void IncreaseUnlockLevel() { SetUnlockLevel(_unlockLevel + 1); }
    void DecreaseUnlockLevel() { SetUnlockLevel(_unlockLevel > 0 ? _unlockLevel - 1 : 0); }
    void SetUnlockLevel(int level);

    Vector3Int Coordinates{0};
    // What was hidden here when the game began.
    Ref<ZiviVevuzerBlock> Block;
    // Its water is on the way.
    bool IsOpening = false;

private:
    Ref<Node> _unlockedStateObject;
    Ref<Node> _growth;
    Ref<Node> _lockedStateObject;
    Ref<Node> _freeMark;
    int _unlockLevel = 0;
    Ref<WorldText> _debugUnlockLevelText;
    Color _smallNumberColor = Color::White;
    Color _bigNumberColor = Color::Black;

    bool _isLocked = true;
};
}

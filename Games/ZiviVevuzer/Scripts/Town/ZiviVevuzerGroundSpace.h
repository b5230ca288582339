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

// One cell of the ground. It is desert until the unlocking building has reached its level. It lies in storey 0, with
// its collider on its own node.
class ZiviVevuzerGroundSpace final : public Component
{
public:
    // The physics layers of a locked and of an open space. Rays that look for a place to build find only open ones.
    static constexpr int DefaultLayer = 0;
    static constexpr int BGLayer = 10;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    int UnlockLevel() const { return _unlockLevel; }
    bool Locked() const { return _isLocked; }
    void SetLockedState(bool locked);
    void SetFreeMark(bool isShown) { _freeMark->SetActive(isShown); }
    // Opens the space, and lets the block that was hidden on it grow from nothing.
    void Bloom();
    Vector3 FloorPosition() const { return GetNode().Position() - Axis::Up * 0.5f; }
    // Sets up a space that `TownMap` has created. Of the plants that can grow on it only the child node with the index
    // `growth` is shown, or none if there is no such child.
    void Lay(int unlockLevel, Color tint, int growth);

    // For designing a scene: shows the unlock levels of all spaces as numbers, in the colors of this one, and names
    // their nodes after level and cell. The setters below update both.
    void ShowUnlockLevelNumbers() const;
    static void HideUnlockLevelNumbers();
    void IncreaseUnlockLevel() { SetUnlockLevel(_unlockLevel + 1); }
    void DecreaseUnlockLevel() { SetUnlockLevel(_unlockLevel > 0 ? _unlockLevel - 1 : 0); }
    void SetUnlockLevel(int level);

    Vector3Int Coordinates{0};
    // The block that was hidden on this space when the game was loaded, or null.
    Ref<ZiviVevuzerBlock> Block;
    // True once the space is about to open, until its drop of water has arrived.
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

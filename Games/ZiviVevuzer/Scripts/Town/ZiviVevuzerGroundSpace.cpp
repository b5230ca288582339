/*
 * Switches a ground space between desert and open land by showing one of two nodes and moving its
 * own node to the matching physics layer. The change is either immediate, through SetLockedState,
 * or animated, through Bloom, which calls it first. The methods for unlock level numbers work on
 * all spaces in the scenes at once, and OnStart hides the number again.
 */
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"

#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr float BigNumber = 6; // the unlock level from which a number has the whole `_bigNumberColor`
}

COMPONENT(ZiviVevuzerGroundSpace, Component, _unlockedStateObject, _growth, _lockedStateObject, _freeMark, _unlockLevel,
          _debugUnlockLevelText, _smallNumberColor, _bigNumberColor)

void ZiviVevuzerGroundSpace::OnStart()
{
    _debugUnlockLevelText->GetNode().SetActive(false);
}

void ZiviVevuzerGroundSpace::SetLockedState(bool locked)
{
    _isLocked = locked;
    GetNode().SetLayer(locked ? DefaultLayer : BGLayer);
    _lockedStateObject->SetActive(locked);
    _unlockedStateObject->SetActive(!locked);
}

void ZiviVevuzerGroundSpace::Bloom()
{
    IsOpening = false;
    SetLockedState(false);
    ScaleTo(*_unlockedStateObject, 1, 0.25).From(0.3f).Eased(Ease::OutBack);
    // Set only if a block was hidden here at loading. It is switched on first and then grows from
    // 0 to full size.
    if (Block)
    {
        Block->GetNode().SetActive(true);
        ScaleTo(Block->GetNode(), 1, 1).From(0);
    }
}

void ZiviVevuzerGroundSpace::Lay(int unlockLevel, Color tint, int growth)
{
    _unlockLevel = unlockLevel;
    for (int index = 0; index < _growth->ChildCount(); ++index)
    {
        // With 4 children, a growth of 5 matches none and leaves the space bare.
        _growth->Children()[index]->SetActive(index == growth);
    }
    if (auto* const grass = _unlockedStateObject->Get<Renderer>())
    {
        grass->SetTint(tint);
    }
}

void ZiviVevuzerGroundSpace::SetUnlockLevel(int level)
{
    _unlockLevel = level;
    ShowUnlockLevelNumbers();
}

void ZiviVevuzerGroundSpace::ShowUnlockLevelNumbers() const
{
    const Ref<TownBlocks> town = FindInScenes<TownBlocks>(Search::All);
    for (ZiviVevuzerGroundSpace* space : FindAllInScenes<ZiviVevuzerGroundSpace>(Search::All))
    {
        const int level = space->_unlockLevel;
        WorldText& label = *space->_debugUnlockLevelText;
        // Level 3 gives 3 / 6 = 0.5, an even mix of both colors. Levels above 6 are clamped to 1.
        label.SetColor(Lerp(_smallNumberColor, _bigNumberColor, Clamp01(static_cast<float>(level) / BigNumber)));
        label.SetText(std::to_string(level));
        label.GetNode().SetActive(true);
        // The cell is worked out anew from the position, so the name is right even if the space
        // was moved.
        const Vector3Int cell = space->Coordinates = town->CellAt(space->GetNode().Position());
        space->GetNode().SetName(fmt::format("Ground Space {} ({}, {}, {})", level, cell.x, cell.y, cell.z));
    }
}

// Hides only the labels. The node names keep their level and cell.
void ZiviVevuzerGroundSpace::HideUnlockLevelNumbers()
{
    for (const ZiviVevuzerGroundSpace* space : FindAllInScenes<ZiviVevuzerGroundSpace>(Search::All))
    {
        space->_debugUnlockLevelText->GetNode().SetActive(false);
    }
}
}

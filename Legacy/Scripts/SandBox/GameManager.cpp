/*
 * Keeps one counter per palette entry, hands collected blocks on to the backpack and the menus,
 * and holds the switch `_mine`. `SetMining` copies that switch to the digger, the ground detection
 * and the screen, so whoever changes `_mine` must call it afterwards. `OnStart` has to run before
 * any block is collected, because it gives the counters their size. `OnUpdate` only serves
 * developer keys.
 */
#include "Legacy/Scripts/SandBox/GameManager.h"

#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Legacy/Scripts/Player/PlayerGroundDetection.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/BlockSimulation.h"
#include "Legacy/Scripts/SandBox/Digger.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"
#include "Legacy/Scripts/SandBox/StorageArray.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(GameManager, Component, _gridManager, Optional(_backPack), _mine)

namespace
{
// While mining, the player must not climb blocks but stop in front of them.
constexpr float MiningStepHeight = 0.1f;
}

void GameManager::OnStart()
{
    // Entry `i` counts the blocks of palette entry `i`. `AddBlockToInventory` writes by that index
    // without testing the size.
    _blockInventory.resize(_gridManager->Pallette().size());
    // Must be read before `SetMining`, which may replace the value with the low mining step.
    // Otherwise leaving mining mode would restore 0.1 instead of the real height.
    _originalMaxStepHeight = PlayerGroundDetection::Instance()->MaxStepHeight();
    SetMining();
}

void GameManager::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::Digit1))
    {
        AddAllBlocksToInventory(10);
    }
    if (Utils::DeveloperPressed(Key::F))
    {
        ToggleMining();
    }
    if (Utils::DeveloperPressed(Key::C))
    {
        _gridManager->Simulation().Simulate(0).Forget();
    }
    if (Utils::DeveloperPressed(Key::E))
    {
        _gridManager->Editor().DeleteBlockUnderCursor();
    }
    if (Utils::DeveloperPressed(Key::G))
    {
        _gridManager->CheckIfBlocksInSameCoordinates();
    }
}

void GameManager::AddBlockToInventory(const std::string& name, const Pose& start, int amount)
{
    const auto& pallette = _gridManager->Pallette();
    for (std::size_t i = 0; i < pallette.size(); ++i)
    {
        // The search goes on after a match, so palette entries that share a name are all counted.
        if (pallette[i]->Name() == name)
        {
            _blockInventory[i] += amount;
            if (_backPack)
            {
                _backPack->AddDefinedResource(*pallette[i], start);
            }
        }
    }
    UIManager::Instance()->UpdateAmounts();
    ItemInventoryMenu::Instance()->AddItem(name);
}

void GameManager::AddAllBlocksToInventory(int amount)
{
    for (const Template<Block>& block : _gridManager->Pallette())
    {
        // One call adds one item: an amount of 10 and a palette of 5 blocks make 50 calls.
        // `_blockInventory` stays as it is.
        for (int i = 0; i < amount; ++i)
        {
            ItemInventoryMenu::Instance()->AddItem(block->Name());
        }
    }
}

bool GameManager::InvetoryHasBlock(int index) const
{
    // The test for negative numbers has to come before the cast, which would turn -1 into a huge
    // index.
    return index >= 0 && index < std::ssize(_blockInventory) && _blockInventory[static_cast<std::size_t>(index)] > 0;
}

void GameManager::SetMining()
{
    Digger::Instance()->SetMining(_mine);
    PlayerGroundDetection::Instance()->SetMaxStepHeight(_mine ? MiningStepHeight : _originalMaxStepHeight);
    UIManager::Instance()->ShowMining(_mine);
}

void GameManager::ToggleMining()
{
    _mine = !_mine;
    SetMining();
}
}

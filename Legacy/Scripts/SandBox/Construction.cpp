/*
 * Takes the blocks of a building site out of the grid and lets the player put them back from the
 * inventory. Initialize collects and hides the blocks and counts them on signs, unless the site is
 * already initialized. Entering the trigger starts Build, which offers each missing block to
 * TryToPlace; when _blocks is empty, Complete ends the site. A placed block moves from _blocks to
 * _buildBlocks, and RemoveReqByID lowers its sign in the same step, so signs and missing blocks
 * stay in agreement.
 */
#include "Legacy/Scripts/SandBox/Construction.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"
#include "Legacy/Scripts/SandBox/StorageArray.h"
#include "Utils/Options/Contains.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(ConstructionRequirement, Component, _modelParent, _amountText)
COMPONENT(Construction, Component, _id, _requirement, _requirementsParent, _reqWitdh, Optional(_finalBlock),
          _initialized, _blocks, Optional(_blocksParent), _light)

namespace
{
// Seconds between two blocks. The longer the player stays, the faster they are placed.
constexpr float FirstWait = 0.2f;
constexpr float LastWait = 0.1f;
constexpr float WaitStep = 0.02f;
}

void ConstructionRequirement::ShowBlock(const Block& block)
{
    // This name is the key by which FindReq finds the sign.
    _blockID = block.Name();
    GetNode().SetName("Required " + _blockID);
    Node& model = block.Model().Instantiate(*_modelParent);
    model.SetName(_blockID);
    model.SetLocalScale(model.LocalScale() * block.IconScale());
}

void ConstructionRequirement::ChangeAmount(int count)
{
    _amount += count;
    _amountText->SetText(std::to_string(_amount));
}

// ---- The site ----

void Construction::Initialize(GridManager& gridManager)
{
    _grid = gridManager;
    // If the flag is already set, the blocks are listed and only need their cells. Collecting them
    // again would list them twice.
    if (std::exchange(_initialized, true))
    {
        SetUpCoordinates();
        return;
    }
    _blocksParent = Node::Create("Blocks", &GetNode());
    Utils::DestroyChildren(*_requirementsParent);
    // Collected in full before the loop below unregisters them, so the grid's list does not change
    // while it is being read.
    std::ranges::copy_if(_grid->Blocks(), std::back_inserter(_blocks),
                         [this](const Ref<Block>& block) { return block && block->ConstructionID == _id; });
    for (const Ref<Block>& member : _blocks)
    {
        // Keeps RunPass from settling the block once it is back in the grid, so parts of a
        // building may hang in the air.
        member->Immovable = true;
        member->Indestructible = true;
        member->GetNode().SetParent(_blocksParent.Get());
        // Frees the cells while the block is missing. Something else may then occupy them, which
        // TryToPlace deals with.
        _grid->Unregister(*member);
        // Blocks of one kind share a sign: three of them give one sign that shows 3.
        if (!AddToAmountIfReqExists(member->Name()))
        {
            CreateNewReq(*member);
        }
    }
    HideUnbuild();
}

void Construction::OnStart()
{
    if (_initialized)
    {
        _grid = GridManager::Instance();
        // Must come before HideUnbuild, which compares the coordinates of the blocks.
        SetUpCoordinates();
        HideUnbuild();
    }
    if (_finalBlock)
    {
        _finalBlock->GetNode().SetActive(false);
    }
}

void Construction::SetUpCoordinates()
{
    for (const Ref<Block>& member : _blocks)
    {
        _grid->SetUpBlockCoordinates(*member);
    }
}

void Construction::HideUnbuild()
{
    for (const Ref<Block>& member : _blocks)
    {
        // A block counts as placed if its first cell is in the list. Before anything is built the
        // list is empty, and all blocks are hidden.
        if (!Utils::Contains(_activeCoodinates, member->Coordinates()))
        {
            member->GetNode().SetActive(false);
        }
    }
}

void Construction::OnTriggerEnter(Collider& other)
{
    // The player is tested first, so that other colliders do not set _active. A second entry
    // without an exit in between does nothing.
    if (!other.Get<PlayerController>() || std::exchange(_active, true))
    {
        return;
    }
    _light->SetActive(true);
    // A player who leaves and returns during a pause finds the earlier Build still running. A
    // second one would work on the same blocks.
    if (!_isBuilding && !_isComplete)
    {
        Build().Forget();
    }
}

void Construction::OnTriggerExit(Collider& other)
{
    if (_active && other.Get<PlayerController>())
    {
        _active = false;
        _light->SetActive(false);
    }
}

Task<> Construction::Build()
{
    _isBuilding = true;
    float wait = FirstWait;
    // TryToPlace erases from _blocks, so the loop needs a copy. A block that the player lacks is
    // skipped without a pause, and other kinds still get their turn. When the player has left, the
    // rest is skipped in the same way, and the next entry starts with what is still missing.
    for (const Ref<Block>& member : std::vector(_blocks))
    {
        if (_active && TryToPlace(*member))
        {
            co_await Delay(wait);
            // The pauses run 0.2, 0.18, 0.16 and so on, down to about 0.1 seconds.
            wait = wait > LastWait ? wait - WaitStep : LastWait;
        }
    }
    _isBuilding = false;
    if (_blocks.empty())
    {
        Complete();
    }
}

bool Construction::TryToPlace(Block& member)
{
    ItemInventoryMenu& bar = *ItemInventoryMenu::Instance();
    InventoryButton* button = bar.GetBlockInvetoryButton(member.Name());
    // Tested before anything changes, so a refusal leaves the site and the world as they were.
    if (!button)
    {
        return false;
    }
    if (Block* inTheWay = _grid->GetBlock(member.Coordinates()); inTheWay && !inTheWay->IsDead())
    {
        inTheWay->Die(true); // goes back to the player
    }
    Node& node = member.GetNode();
    node.SetActive(true);
    // The destination has to be read before the node is moved to the start of its flight.
    const Vector3 place = node.Position();
    StorageArray* pack = GameManager::Instance()->BackPack();
    // The flight starts at the position that the backpack returns for the removed item, or 2 units
    // above the player if there is no backpack.
    node.SetPosition(pack ? pack->RemoveResourceByID(member.Name())
                          : PlayerController::Instance()->GetNode().Position() + Axis::Up * 2.0f);
    _grid->Editor().AnimateBlockPlace(member, place, 0.6);
    ScaleTo(member, 1, 0.5).From(0.5f);

    _grid->Register(member);
    _activeCoodinates.push_back(member.Coordinates());
    _buildBlocks.push_back(member);
    std::erase(_blocks, &member);
    RemoveReqByID(member.Name());
    bar.DecreaseAmount(*button, false); // the block has left the backpack already
    return true;
}

void Construction::Complete()
{
    _isComplete = true;
    if (_blocksParent)
    {
        // The site shrinks and is switched off at the end, and blocks that were still its children
        // would disappear with it.
        _blocksParent->SetParent(&_grid->GetNode());
    }
    if (_finalBlock)
    {
        for (const Ref<Block>& member : _buildBlocks)
        {
            // The player may have erased the block.
            if (member && !member->IsDead())
            {
                member->Die(/*collect=*/false);
            }
        }
        _finalBlock->GetNode().SetActive(true);
        // Moved out of the site for the same reason as the placed blocks.
        _finalBlock->GetNode().SetParent(&_grid->GetNode());
        _grid->Register(*_finalBlock);
        _grid->SetUpBlockCoordinates(*_finalBlock);
        Motions::PunchLanding(_finalBlock->GetNode());
    }
    ScaleTo(*this, 0, 2).OnDone([this] { GetNode().SetActive(false); });
}

// ---- Requirements ----

ConstructionRequirement* Construction::FindReq(const std::string& id) const
{
    const auto found = std::ranges::find(_requirements, id, [](const auto& required) { return required->BlockID(); });
    return found != _requirements.end() ? found->Get() : nullptr;
}

// Returns false if there is no sign for this kind yet, which tells Initialize to create one.
bool Construction::AddToAmountIfReqExists(const std::string& id)
{
    ConstructionRequirement* required = FindReq(id);
    if (required)
    {
        required->ChangeAmount(1);
    }
    return required != nullptr;
}

void Construction::CreateNewReq(const Block& block)
{
    ConstructionRequirement& required = _requirement.Instantiate(*_requirementsParent);
    // Only the name of the given block is used. The model and its icon scale come from the grid's
    // block of that name.
    required.ShowBlock(*_grid->GetBlockByName(block.Name()));
    required.ChangeAmount(1);
    _requirements.push_back(required);
    UpdateReqPositions();
}

void Construction::RemoveReqByID(const std::string& id)
{
    ConstructionRequirement* required = FindReq(id);
    // Signs are listed only by CreateNewReq. A site that was initialized from the start has none
    // in the list, so an unknown id is normal.
    if (!required)
    {
        return;
    }
    required->ChangeAmount(-1);
    if (required->Amount() == 0)
    {
        // Taken off the list before it is destroyed, so that UpdateReqPositions no longer visits
        // it.
        std::erase(_requirements, required);
        Destroy(required->GetNode());
        UpdateReqPositions();
    }
}

void Construction::UpdateReqPositions()
{
    float x = 0;
    for (const Ref<ConstructionRequirement>& required : _requirements)
    {
        required->GetNode().SetLocalPosition({x, 0, 0});
        x += _reqWitdh;
    }
    // Centres the row by shifting the parent. Three signs at distance 1 stand at 0, 1 and 2 and
    // leave x at 3, so the parent moves to (1 - 3) / 2 = -1, and the signs end up at -1, 0 and 1.
    _requirementsParent->SetLocalPosition(WithX(_requirementsParent->LocalPosition(), (_reqWitdh - x) / 2));
}
}

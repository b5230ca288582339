#include "Games/ZiviVevuzer/Scripts/Town/TownTouch.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Tweens/CameraTweens.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include <fmt/format.h>
#include <limits>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr double CenteringSeconds = 0.5;
// How the camera shows a building whose popup opens: near, and above the popup.
constexpr float PopupFieldOfView = 45; // degrees
constexpr float PopupOffset = 0.3f;
}

COMPONENT(TownTouch, Component, _cursor, _cursorPositive, _cursorNegative, _emptySpaceLayer, _tapLayer,
          _housePlacementEffect, _dragCamera, _cameraZoom)

void TownTouch::Setup(ZiviVevuzerEngine& engine)
{
    _engine = &engine;
    GetInput().FingerBegan.Subscribe(this, &TownTouch::OnFingerDown);
    GetInput().FingerHeld.Subscribe(this, &TownTouch::OnFingerUpdate);
    GetInput().FingerEnded.Subscribe(this, &TownTouch::OnFingerUp);
}

void TownTouch::OnFingerDown(const Finger& finger)
{
    if (finger.IsOverUI || _holdingFinger || !IsActive())
    {
        return;
    }
    if (_blockToBuild)
    {
        if (_engine->CanAffordBuilding(*_blockToBuild))
        {
            _cursor->SetActive(true);
            Hold(finger);
        }
        return;
    }
    ZiviVevuzerBlock* const block = GetBlockAt(finger.Position);
    const bool isBuilding = block && !block->Is(BlockType::HarvestableContainer);
    if (isBuilding && _editMode)
    {
        Hold(finger);
        PickUp(*block);
    }
    else if (isBuilding && block->Ready())
    {
        TapBuilding(*block);
    }
    else if (auto* const harvestable = Shared::FindUnder<IdleBuildlerHarvestable>(finger))
    {
        _engine->Villagers().CheckHarvestable(*harvestable);
    }
}

void TownTouch::Hold(const Finger& finger)
{
    _holdingFinger = finger.Id;
    _dragCamera->SetEnabled(false);
}

void TownTouch::OnFingerUpdate(const Finger& finger)
{
    const bool isHolding = finger.Id == _holdingFinger && !finger.IsOverUI;
    if (isHolding && _selectedBlock)
    {
        Drag(finger);
    }
    else if (isHolding && _blockToBuild)
    {
        _placementCoordinates = GetPlacementCoordinates(finger.Position);
        ShowCursor(_placementCoordinates);
        TickOnNewCell(_placementCoordinates);
    }
}

void TownTouch::OnFingerUp(const Finger& finger)
{
    if (_holdingFinger && finger.Id != _holdingFinger)
    {
        return;
    }
    // Update the place first: a short tap begins and ends without a frame in between.
    OnFingerUpdate(finger);
    const Ref<ZiviVevuzerBlock> tapped = _dragging ? nullptr : _selectedBlock;
    if (_selectedBlock)
    {
        if (finger.IsOverUI)
        {
            _dropCoordinates = _selectedBlock->Coordinates;
        }
        DropSelectedBlock();
    }
    else if (_holdingFinger && _blockToBuild && !finger.IsOverUI)
    {
        TryBuild();
    }
    _holdingFinger.reset();
    _dragging = false;
    _cursor->SetActive(false);
    _dragCamera->SetEnabled(true);
    // In edit mode a tap on a building does nothing, but the signs above it ask for one.
    if (tapped && tapped->Ready() && tapped->BuildingUI() && tapped->BuildingUI()->HasSignAt(finger.Position))
    {
        TapBuilding(*tapped);
    }
}

ZiviVevuzerBlock* TownTouch::GetBlockAt(Vector2 pixel) const
{
    const std::vector<ZiviVevuzerBlock*> signers = _engine->Blocks().Where(
        [&](const ZiviVevuzerBlock& block) { return block.BuildingUI() && block.BuildingUI()->HasSignAt(pixel); });
    // If several signs overlap, the newest block's is mostly on top.
    return signers.empty() ? GetBlockUnder(pixel) : signers.back();
}

ZiviVevuzerBlock* TownTouch::GetBlockUnder(Vector2 pixel) const
{
    return Shared::FindUnder<ZiviVevuzerBlock>(pixel, {.Layers = _tapLayer});
}

Vector3Int TownTouch::GetPlacementCoordinates(Vector2 pixel)
{
    const TownBlocks& blocks = _engine->Blocks();
    const Plane ground{_engine->GetNode().Position(), _engine->GetNode().Up()};
    // What cannot stand on houses is built on the plot behind them. Otherwise a town could have free plots and no way
    // to use them.
    const bool passesHouses = _blockToBuild && !_blockToBuild->CanHaveBlockBelow;
    const LayerMask layers = passesHouses ? LayerMask{1} << ZiviVevuzerGroundSpace::BGLayer : _emptySpaceLayer;
    const auto space = Shared::HitUnder(pixel, {.Layers = layers});
    const Vector3Int cell = blocks.CellAt(space ? space->GetNode().Position() : Shared::PointUnder(pixel, ground));
    const ZiviVevuzerBlock* const below = blocks.GetBlock(cell);
    _validPosition = space && (!below || (below->CanBeBuildOn && !passesHouses));
    return blocks.GetFreeCellAbove(cell);
}

// The cell in which the dragged building would land. Also sets `_validPosition`.
Vector3Int TownTouch::GetDropCoordinates(Vector2 pixel)
{
    const ZiviVevuzerBlock* const pointedAt = GetBlockUnder(pixel);
    if (!pointedAt)
    {
        return GetPlacementCoordinates(pixel);
    }
    const Vector3Int cell = _engine->Blocks().GetFreeCellAbove(pointedAt->Coordinates);
    _validPosition = _engine->Blocks().GetBlock(cell - Vector3Int(0, 1, 0))->CanBeBuildOn;
    return cell;
}

void TownTouch::ShowCursor(Vector3Int cell)
{
    _cursor->SetActive(true);
    _cursor->SetPosition(_engine->Blocks().PositionOf(cell));
    _cursorPositive->SetActive(_validPosition);
    _cursorNegative->SetActive(!_validPosition);
}

void TownTouch::TickOnNewCell(Vector3Int cell)
{
    if (std::exchange(_lastCursorPosition, cell) != cell)
    {
        _engine->LightFeedback();
    }
}

void TownTouch::TapBuilding(ZiviVevuzerBlock& block)
{
    _engine->LightFeedback();
    _engine->Play(_engine->Sounds().Tap);
    block.Squash();
    _engine->UI().SendQuery(Queries::ShowInfoPopup{block});
    // After the query, because a popup that gives way to the new one moves the camera back from its own building.
    CenterOnBuilding(block, PopupOffset, PopupFieldOfView);
}

void TownTouch::TryBuild()
{
    constexpr float anywhere = std::numeric_limits<float>::infinity();
    const bool hasRoom =
        _blockToBuild->CanHaveBlockBelow || _engine->Ground().GetNearestEmptyGroundSpace(Vector3(0), anywhere);
    if (!hasRoom)
    {
        _engine->Refuse("All land is full.\nDrag a building onto a house!");
        _engine->UI().SendQuery(Queries::DeselectBlock{}); // buildings cannot be dragged while a card is chosen
    }
    else if (!_validPosition || !_engine->CanAffordBuilding(*_blockToBuild))
    {
        _engine->Play(_engine->Sounds().Denied);
    }
    else if (const ZiviVevuzerBlock* const needed = _engine->FindKindThatNeedsThePlot(*_blockToBuild))
    {
        _engine->Refuse(fmt::format("The Town Hall needs room for a {}", needed->BlockName()));
    }
    else
    {
        TapBuild();
    }
}

void TownTouch::TapBuild()
{
    // Take the choice over before paying: when the screen sees that the player can't afford another one, it clears
    // `_blockToBuild`.
    const BlockTemplate kind = std::exchange(_blockToBuild, {});
    TownBlocks& blocks = _engine->Blocks();
    const Vector3 position = blocks.PositionOf(_placementCoordinates);
    _engine->LightFeedback();
    _engine->Play(_engine->Sounds().Build);
    _engine->DeductBuildingCost(*kind);
    const ZiviVevuzerBlock& block =
        blocks.CreateNewBlock(kind, position + Axis::Up * 3.0f, _placementCoordinates, /*useBuildTime=*/true);
    _engine->UpdateResourceUI();
    _engine->Spawn(_housePlacementEffect, position);
    blocks.CheckHouseBlocks();
    _engine->Villagers().TryCreateVillagerFromPosition(block.GetNode().Position());
    _engine->Villagers().UpdateVillagerUI();
    _engine->UI().SendQuery(Queries::UpdateBuildingCosts{});
    _engine->UI().SendQuery(Queries::DeselectBlock{});
    blocks.SaveAllBlockData();
}

void TownTouch::PickUp(ZiviVevuzerBlock& block)
{
    _selectedBlock = block;
    _dropCoordinates = _lastCursorPosition = block.Coordinates;
    // Stop the building's tweens: it may still be landing, which would pull it out of the player's hand.
    KillTweens(block.GetNode());
    block.GetNode().SetPosition(_engine->Blocks().PositionOf(block.Coordinates));
    block.GetNode().SetLocalScale(block.House ? 0.8f : 1);
    _engine->LightFeedback();
    _engine->Play(_engine->Sounds().Lift);
}

void TownTouch::Drag(const Finger& finger)
{
    const Vector3Int home = _selectedBlock->Coordinates;
    if (!_dragging)
    {
        if (glm::distance(finger.Position, finger.Start) <= Input::DragThreshold)
        {
            return;
        }
        _dragging = true;
        _selectedBlock->Dragged();
        _engine->Blocks().CheckIfBlockAboveNeedSupport(home);
    }
    Vector3Int cell = GetDropCoordinates(finger.Position);
    // Over its own plot the building goes home. It still fills its old cell, so it would land on top of itself.
    if (cell.x == home.x && cell.z == home.z)
    {
        cell = home;
    }
    ShowCursor(cell);
    _dropCoordinates = _validPosition ? cell : home;
    _selectedBlock->GetNode().SetPosition(_cursor->Position() + Axis::Up * 0.5f);
    TickOnNewCell(_dropCoordinates);
}

void TownTouch::DropSelectedBlock()
{
    ZiviVevuzerBlock& block = *std::exchange(_selectedBlock, nullptr);
    TownBlocks& blocks = _engine->Blocks();
    _engine->LightFeedback();
    block.Dropped();
    if (_dragging)
    {
        block.Coordinates = _dropCoordinates;
        block.Move(blocks.PositionOf(_dropCoordinates));
        _engine->Spawn(_housePlacementEffect, blocks.PositionOf(_dropCoordinates));
        _engine->Play(_engine->Sounds().Drop);
        if (block.House)
        {
            block.House->SetNewAsNewBlock();
        }
        blocks.CheckHouseBlocks();
    }
    blocks.SaveAllBlockData();
}

void TownTouch::CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom)
{
    const Vector3 position = block.GetNode().Position();
    // The camera looks from the side of +x and -z. What lies farther from there is higher in the picture.
    const Vector3 middle{position.x + 2 * offSet, 0, position.z - 2 * offSet};
    _dragCamera->SetEnabled(false);
    _zoom = FieldOfViewTo(*_cameraZoom, zoom, CenteringSeconds);
    _pan = MoveTo(_dragCamera->GetNode(), middle, CenteringSeconds)
               .OnDone([this] { _dragCamera->SetEnabled(!_holdingFinger); });
}
}

#include "Games/RaraDuvavad/Scripts/BuilderMode/TownPlacement.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Grid.h"
#include "Engine/Math/Ray.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuildingMaterialStack.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownView.h"
#include "Shared/Scripts/Town/TownHouse.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr float RayLength = 1000;
// Thrown timber becomes a house this far above its cell, and the house falls into it.
constexpr Vector3 FallHeight{0, 3, 0};
// A dragged house hangs this far above the cursor.
constexpr Vector3 CarryHeight{0, 0.5f, 0};
}

COMPONENT(TownPlacement, Component, _town, _materials, _cameraDrag, _view, _cursor, _cursorPositive, _cursorNegative,
          _plotLayer, _blockLayer, _tapToBuildMode, _buildGround, _materialFlyCurve, _waterSplashEffect,
          _housePlacementEffect, _throwSound, _landingSound, _liftSound)

void TownPlacement::Setup(std::shared_ptr<TownVisit> visit, ISoundsController& sounds)
{
    _visit = std::move(visit);
    _sounds = &sounds;
    _view->Setup();
    if (_visit->CanAffordBuilding())
    {
        _materials->CreateBuildingMaterials();
    }
    const auto unlessOverUI = [this](void (TownPlacement::*handle)(Vector2))
    {
        return [this, handle](const Finger& finger)
        {
            // A finger that is lifted over a button leaves its block in the air, where the next finger may take it.
            const bool isHandFree =
                !_selectedBlock || std::ranges::count(GetInput().Fingers(), _finger, &Finger::Id) == 0;
            // A held block is dropped when the game goes out of sight, or the first tap after the return would move it.
            const bool mustDrop = _selectedBlock && GetInput().IsPaused();
            // A finger that came down on a screen may have steered the player before the town appeared.
            if ((!finger.IsOverUI || mustDrop) && !finger.HasBegunOverUI && (isHandFree || finger.Id == _finger))
            {
                _finger = finger.Id;
                (this->*handle)(finger.Position);
            }
        };
    };
    GetInput().FingerBegan.Subscribe(this, unlessOverUI(&TownPlacement::HandleFingerDown));
    GetInput().FingerHeld.Subscribe(this, unlessOverUI(&TownPlacement::HandleFingerUpdate));
    GetInput().FingerEnded.Subscribe(this, unlessOverUI(&TownPlacement::HandleFingerUp));
}

void TownPlacement::HandleFingerDown(Vector2 pixel)
{
    if (_selectedBlock)
    {
        return;
    }
    if (_tapToBuildMode)
    {
        if (_visit->CanAffordBuilding())
        {
            _cursor->SetActive(!_preventTapToBuild);
            _cameraDrag->SetEnabled(false);
        }
    }
    else if (BuilderModeBlock* const block = GetBlockUnder(pixel))
    {
        _cameraDrag->SetEnabled(false);
        _selectedBlock = block;
        _tapDownScreenPosition = pixel;
        _dropCoordinates = block->Coordinates();
        block->Selected();
        _sounds->Play(_liftSound);
    }
}

void TownPlacement::HandleFingerUpdate(Vector2 pixel)
{
    if (_tapToBuildMode)
    {
        ShowCursor(GetPlacementCoordinates(pixel));
        return;
    }
    if (_selectedBlock && !_dragging && glm::distance(pixel, _tapDownScreenPosition) > Input::DragThreshold)
    {
        _dragging = true;
        _selectedBlock->Dragged();
        _town->SupportHouseAbove(_selectedBlock->Coordinates());
        _town->ShowRoofBelow(_selectedBlock->Coordinates());
    }
    if (_dragging)
    {
        DragTo(pixel);
    }
}

void TownPlacement::HandleFingerUp(Vector2 pixel)
{
    if (_tapToBuildMode && !_preventTapToBuild && _visit->CanAffordBuilding())
    {
        // The place is looked up here and not taken from the cursor, because a short tap can begin and end in one
        // frame, in which the cursor is not updated.
        if (const Place place = GetPlacementCoordinates(pixel); place.IsValid)
        {
            TapBuild(place.Cell);
        }
    }
    if (_selectedBlock)
    {
        HandleFingerUpdate(pixel); // in a long frame the finger has moved far since the last update
        DropSelectedBlock();
    }
    _cameraDrag->SetEnabled(true);
    _cursor->SetActive(false);
}

BuilderModeBlock* TownPlacement::GetBlockUnder(Vector2 pixel) const
{
    return Shared::FindUnder<BuilderModeBlock>(pixel, {.Layers = 1u << _blockLayer});
}

auto TownPlacement::GetPlacementCoordinates(Vector2 pixel) const -> Place
{
    constexpr Grid cells{.Alignment = GridAlignment::Center};
    if (const auto hit = Shared::HitUnder(pixel, {.Layers = 1u << _blockLayer | 1u << _plotLayer}))
    {
        // A block that is still falling is not in its cell yet, so its position would name a wrong one.
        const auto* const block = hit->GetNode().Get<BuilderModeBlock>();
        const Vector3Int touched = block ? block->Coordinates() : cells.WorldToCell(hit->GetNode().Position());
        return {.Cell = _town->GetFreeVerticalPosition(touched), .IsValid = true};
    }
    const Ray ray = Shared::RayUnder(pixel).value_or(Ray{});
    return {.Cell = cells.WorldToCell(ray.At(std::clamp(Plane{}.Hit(ray).value_or(0), 0.0f, RayLength))),
            .IsValid = false};
}

void TownPlacement::ShowCursor(Place place)
{
    _cursor->SetPosition(Vector3(place.Cell));
    _cursorPositive->SetActive(place.IsValid);
    _cursorNegative->SetActive(!place.IsValid);
}

void TownPlacement::TapBuild(Vector3Int cell)
{
    _visit->WoodAmount.Set(_visit->WoodAmount.Get() - _visit->BuildingCost.Get());
    _town->Reserve(cell);
    _view->WatchBuilding(cell);
    Throw(_materials->DepositBuildingMaterial(_visit->CanAffordBuilding()), cell).Forget();
    _visit->Buildings.Add({cell, BuilderModeBuildingType::House});
}

Task<> TownPlacement::Throw(Ref<Node> material, Vector3Int cell)
{
    Node* const trail = material->FindBelow("Particle Smoke Trail");
    trail->SetActive(true);
    _sounds->Play(_throwSound);
    const Vector3 end = Vector3(cell) + FallHeight;
    co_await JumpTo(*material, end, 2, 0.2).Eased(_materialFlyCurve);
    trail->Get<ParticleEmitter>()->LetGo();
    Destroy(*material);
    _town->CreateNewBlock(end, cell);
    Land(cell);
}

void TownPlacement::DragTo(Vector2 pixel)
{
    const Vector3Int home = _selectedBlock->Coordinates();
    Place place = GetPlacementCoordinates(pixel);
    if (place.Cell.x == home.x && place.Cell.z == home.z)
    {
        place.Cell = home;
    }
    _dropCoordinates = place.IsValid ? place.Cell : home;
    _cursor->SetActive(true);
    ShowCursor(place);
    _selectedBlock->GetNode().SetPosition(_cursor->Position() + CarryHeight);
    if (_buildGround)
    {
        if (_dropCoordinates.y == 0)
        {
            _selectedBlock->House().ShowGroundPreview();
        }
        else
        {
            _selectedBlock->House().ShowHousePreview();
        }
    }
}

void TownPlacement::DropSelectedBlock()
{
    BuilderModeBlock& block = *std::exchange(_selectedBlock, nullptr);
    block.Dropped();
    if (!std::exchange(_dragging, false))
    {
        return;
    }
    auto& buildings = _visit->Buildings;
    if (const auto old = std::ranges::find(buildings, block.Coordinates(), &BuilderModeBuildingData::Position);
        old != buildings.end())
    {
        buildings.RemoveAt(static_cast<int>(old - buildings.begin()));
    }
    buildings.Add({_dropCoordinates, BuilderModeBuildingType::House});
    _view->WatchBuilding(_dropCoordinates);
    block.Move(_dropCoordinates);
    block.House().SetNewAsNewBlock();
    Land(_dropCoordinates);
}

void TownPlacement::Land(Vector3Int cell)
{
    _town->CheckHouseBlocks();
    _town->BuildNavmeshWithDelay().Forget();
    (cell.y == 0 ? _waterSplashEffect : _housePlacementEffect).Instantiate(nullptr, {Vector3(cell)});
    // Each storey sounds a little higher.
    _sounds->Play(_landingSound, 1 + 0.12f * static_cast<float>(cell.y));
}
}

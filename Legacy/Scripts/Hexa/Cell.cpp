#include "Legacy/Scripts/Hexa/Cell.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Foundation/HexagonGrid.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/World/MatchCurvedPosition.h"

#include <algorithm>
#include <numbers>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(Ground, Component, _anim, Optional(_meshRend), _variations, _content)
FIELDS(Cell::RequiredResource, type, amount, filled)
COMPONENT(Cell, Component, _cellUITemplate, _depositPoint, _depositIndicator, _depositDial, _water, _requiredResources)
REGISTER(DepositPoint)
COMPONENT(RequirementUI, Component, _requiredAmountText)
COMPONENT(CellUI, Component, _row, _resourceListTransform)

namespace
{
// The deposit point hangs above its arrow. On the ground, the distance in which a payment goes on therefore is hardly
// larger than the arrow. It reaches further to the front: the camera looks down from there, and who stands in front of
// an arrow covers it with his head.
constexpr Vector3 DepositPointAboveArrow{0, 1.2f, -0.3f};

constexpr float PanelVisibleUpTo = 7.5f; // distance between the player and the offering cell
constexpr float PanelFadingDistance = 5; // beyond `PanelVisibleUpTo`, until the panel is gone

// A hexagon that is 1 wide between opposite sides and 1 high, with flat faces and a bevelled upper edge. Its top is at
// height 0.
MeshData MakeHexagon()
{
    constexpr Vector2 outline[] = {{0, 0}, {0.95f, 0}, {1, -0.07f}, {1, -1}}; // x: share of the radius, y: height
    std::vector<Vector3> points;
    std::vector<int> triangles;
    for (int side = 0; side < 6; ++side)
    {
        for (std::size_t ring = 0; ring + 1 < std::size(outline); ++ring)
        {
            const int first = static_cast<int>(points.size());
            for (const int corner : {side, side + 1})
            {
                const Vector3 out = DirectionOfYaw(60.0f * corner) * std::numbers::inv_sqrt3_v<float>;
                points.push_back(WithY(out * outline[ring].x, outline[ring].y));
                points.push_back(WithY(out * outline[ring + 1].x, outline[ring + 1].y));
            }
            triangles.insert(triangles.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
        }
    }
    MeshData mesh = MeshData::FromTriangles(std::move(points), std::move(triangles));
    // The triangles in the middle have no area, and so no normal.
    std::ranges::replace_if(mesh.Normals, [](Vector3 normal) { return !(glm::length(normal) > 0.5f); }, Axis::Up);
    return mesh;
}
}

void Ground::OnCreated()
{
    static const auto hexagon = std::make_shared<const MeshData>(MakeHexagon());
    if (_meshRend)
    {
        _meshRend->SetMesh(hexagon);
    }
}

void Ground::OnUpdate()
{
    if (_meshRend)
    {
        _meshRend->SetColor(GameManager::Instance()->GroundColorAt(GetNode().Position()));
    }
}

void Ground::PlayTween()
{
    _anim->Play("TweenGround");
}

void Ground::Grow(const Template<Node>& variation)
{
    _grown = variation;
    _grown.Instantiate(*_content);
}

// ---- Offers ----

void Cell::Offer(CellDirection direction)
{
    CellToFillCoodinates = HexagonGrid::Neighbour(Coordinates, direction);
    _depositIndicator->SetLocalRotation(CellDirections::ToRotation(direction));
    _depositPoint->SetPosition(Arrow().Position() + DepositPointAboveArrow);
    // Hidden first, so that the trigger notices a player who stands on both the old and the new place of the indicator.
    _depositIndicator->SetActive(false);
    _depositIndicator->SetActive(true);
    _depositIndicator->Get<ClipPlayer>()->Play();
    ShowPayment();
    SetUpCellUI();
}

Node& Cell::Arrow() const
{
    return _depositDial->GetNode();
}

void Cell::SetUpCellUI()
{
    _cellUI = _cellUITemplate.Instantiate(GridManager::Instance()->GetCanvas().GetNode());
    _cellUI->Setup(*this);
}

void Cell::AskForResources()
{
    GameManager::Instance()->StartDepositingResources(*this);
}

void Cell::ShowPayment()
{
    _depositDial->SetFill(Price().FilledShare());
}

void DepositPoint::OnTriggerEnter(Collider& other)
{
    LogInfo("enter");
    // A companion or a monster that ran over another arrow would otherwise end the payment of a player who stands
    // still.
    if (other.Get<PlayerController>())
    {
        GetNode().GetAbove<Cell>(Search::All)->AskForResources();
    }
}

void DepositPoint::OnTriggerStay(Collider& other)
{
    if (other.Get<PlayerController>())
    {
        GameManager::Instance()->ResumeDepositingResources(*GetNode().GetAbove<Cell>(Search::All));
    }
}

// ---- Panels ----

void RequirementUI::Show(Cell& cell, std::size_t index)
{
    _cell = cell;
    _index = index;
    UpdateUI();
}

void RequirementUI::UpdateUI()
{
    const Cell::RequiredResource& required = _cell->RequiredResources().at(_index);
    _requiredAmountText->Set(fmt::format("{}/{}", required.filled, required.amount));
}

Vector2 CellUI::GetCurvedPosition(Vector3 position)
{
    return MatchCurvedPosition::GetCurvedUIPosition(position);
}

void CellUI::Setup(Cell& sourceCell)
{
    _cell = sourceCell;
    _worldPos = GridManager::Instance()->CenterOf(sourceCell.CellToFillCoodinates);
    GetNode().GetOrAdd<WorldAnchor>().Follow(sourceCell.GetNode(), _worldPos - sourceCell.GetNode().Position());
    for (std::size_t i = 0; i < sourceCell.RequiredResources().size(); ++i)
    {
        _requirementUIs.push_back(_row.Instantiate(*_resourceListTransform));
        _requirementUIs.back()->Show(sourceCell, i);
    }
    OnUpdate();
}

void CellUI::OnUpdate()
{
    if (!_cell)
    {
        Remove();
    }
    else if (auto* cg = Get<UIGroup>())
    {
        const float distance = GameManager::Instance()->DistanceFromPlayer(_cell->GetNode().Position());
        float opacity = Clamp01(1 - (distance - PanelVisibleUpTo) / PanelFadingDistance);
        if (opacity > 0)
        {
            opacity *= GridManager::Instance()->ShareInSight(*Get<UIElement>());
        }
        cg->SetOpacity(opacity);
    }
}
}

/*
 * Points the player to a next goal when he has been idle for a while. OnUpdate counts the idle
 * time and starts over, with the pointer hidden, when the player moves or is busy. After _patience
 * seconds, PointAtNextGoal prefers the nearest animal within the player's means and otherwise
 * takes an arrow from FindArrow. That search tries out arrows with the real pointer, so it moves
 * the pointer before a goal is settled.
 */
#include "Legacy/Scripts/Hexa/Guide.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Hexa/Stray.h"
#include "Legacy/Scripts/Input/Joystick.h"
#include "Legacy/Scripts/Input/Joysticks.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(Guide, Component, _pointer, _patience)

namespace
{
constexpr float SmallestMove = 0.3f;
constexpr Vector3 AboveSign{0, 3.4f, 0};

float DistanceFromPlayer(const Node* node)
{
    return GameManager::Instance()->DistanceFromPlayer(node->Position());
}

// The nearest animal that the player can win now, or null.
Node* FindAnimalWithinMeans()
{
    std::vector<Node*> animals;
    for (const Stray* stray : FindAllInScenes<Stray>(Search::Active))
    {
        if (stray->IsWithinMeans())
        {
            animals.push_back(&stray->GetNode());
        }
    }
    // The minimum of an empty range is undefined, hence the check.
    return animals.empty() ? nullptr : std::ranges::min(animals, {}, DistanceFromPlayer);
}
}

void Guide::OnUpdate()
{
    const Vector3 place = GameManager::Instance()->PlayerPosition();
    // The noted place changes only here, so slow drift adds up: three steps of 0.15 in a line make
    // 0.45 and count as a move.
    if (IsPlayerBusy() || glm::distance(place, _playersPlace) > SmallestMove)
    {
        _playersPlace = place;
        _idleSeconds = 0;
        _pointer->GetNode().SetActive(false);
        return;
    }
    _idleSeconds += DeltaTime();
    // A goal is kept until the pointer is hidden again. While there is none, the pointer stays
    // inactive and the search is repeated every frame.
    if (_idleSeconds >= _patience && !_pointer->GetNode().IsSelfActive())
    {
        PointAtNextGoal();
    }
}

bool Guide::IsPlayerBusy() const
{
    const Player& player = *Player::Instance();
    return player.IsDead() || GameManager::Instance()->IsPaying() || !player.TargetsInAttackDistance().empty();
}

void Guide::PointAtNextGoal()
{
    if (Node* animal = FindAnimalWithinMeans())
    {
        _pointer->Follow(*animal, AboveSign);
    }
    else if (Node* arrow = FindArrow())
    {
        // Needed although FindArrow has moved the pointer: if no arrow was clear, it was left at
        // the farthest one, not at the one returned.
        _pointer->Follow(*arrow);
    }
    else
    {
        return;
    }
    _pointer->GetNode().SetActive(true);
}

Node* Guide::FindArrow() const
{
    std::vector<Node*> arrows;
    for (const Ref<Cell>& cell : GridManager::Instance()->CellsWithFillableNeighbor())
    {
        if (cell->IsReachable)
        {
            arrows.push_back(&cell->Arrow());
        }
    }
    std::ranges::sort(arrows, {}, DistanceFromPlayer);
    for (Node* arrow : arrows)
    {
        _pointer->Follow(*arrow);
        // Brings the picture to this arrow at once, because the check below measures where the
        // picture is now.
        _pointer->Update();
        if (IsPointerClear())
        {
            return arrow;
        }
    }
    return arrows.empty() ? nullptr : arrows.front();
}

bool Guide::IsPointerClear() const
{
    const UIElement& picture = *_pointer->GetNode().Children().front()->Get<UIElement>();
    const GridManager& grid = *GridManager::Instance();
    return grid.ShareInSight(picture) > 0 && grid.ShareClearOfSigns(picture) > 0 &&
           !picture.ScreenRect().Overlaps(Joysticks::Instance()->Move().Plate().ScreenRect());
}
}

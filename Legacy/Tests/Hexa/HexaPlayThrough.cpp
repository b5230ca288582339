#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Hexa/Harvestable.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Units/Entity.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>

namespace Corvalenta::Legacy::Hexa
{
namespace
{
using Person = Corvalenta::Player; // `Player` alone is a component of this game

// The nearest to the player of those that `fits` accepts. Empty if there is none.
template <class T, class Fits>
Ref<T> Nearest(Fits fits)
{
    std::vector<T*> all = FindAllInScenes<T>(Search::Active);
    std::erase_if(all, [&](const T* one) { return !fits(*one); });
    const auto distance = [](const T* one)
    { return GameManager::Instance()->DistanceFromPlayer(one->GetNode().Position()); };
    return all.empty() ? nullptr : std::ranges::min(all, {}, distance);
}

// Other islands lie out of his reach until land has risen in between.
bool IsOnFirstIsland(const Component& one)
{
    return glm::length(one.GetNode().Position()) < 11;
}

// Also used for harvesting, because the character strikes whatever is within reach.
void Defeat(Person& person, const Ref<Entity>& target)
{
    const auto isDone = [&] { return !target || target->IsDead(); };
    for (int tries = 0; tries < 40 && !isDone(); ++tries)
    {
        person.WalkTo(target->GetNode(), {.Distance = 1.3f, .Until = isDone});
        person.Stand(0.4);
    }
    person.Await(isDone, "it has fallen", 1);
}

void Harvest(Person& person, std::string_view name)
{
    Defeat(person, Nearest<Harvestable>([=](const Harvestable& one) { return one.GetNode().Name() == name; }));
    person.Await([] { return !FindInScenes<WorldResource>(Search::Active); }, "all pieces have flown to him", 3);
}

void RaiseLand(Person& person)
{
    // The nearest cell with an offer, except one at whose arrow he stands already.
    const Ref<Cell> shore = Nearest<Cell>(
        [](const Cell& cell)
        { return cell.GetCellUI() && GameManager::Instance()->DistanceFromPlayer(cell.Arrow().Position()) > 1.5f; });
    const Ref<Cell> water = GridManager::Instance()->GetCell(shore->CellToFillCoodinates);
    person.WalkAlong({shore->GetNode().Position(), shore->Arrow().Position()}, {.Distance = 0.75f});
    person.Await([&] { return static_cast<bool>(water->Land); }, "land rises");
    person.Stand(1);
    person.WalkTo(water->GetNode().Position(), 1.2f);
    person.Await([] { return std::abs(GameManager::Instance()->PlayerPosition().y) < 0.2f; }, "he stands on it", 0.5);
    person.Stand(0.5);
    person.WalkTo(shore->GetNode().Position(), 1.2f);
}
}

PLAY_THROUGH("Hexa")
{
    player.Advance(1.5);
    const int gems = Manager::Instance()->Gems().Get();
    Harvest(player, "Tree");
    while (const auto monster =
               Nearest<NPC>([](const NPC& unit)
                            { return unit.GetType() == NPC::Type::Enemy && !unit.IsDead() && IsOnFirstIsland(unit); }))
    {
        Defeat(player, monster);
    }
    Harvest(player, "Crystal");
    player.Await([=] { return Manager::Instance()->Gems().Get() > gems; }, "he has gained gems", 2);
    for (int tile = 0; tile < 3; ++tile)
    {
        RaiseLand(player);
    }
    player.Await([] { return !Player::Instance()->IsDead(); }, "he has survived", 1);
}
}

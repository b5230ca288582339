#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Units/NPC.h"

namespace Corvalenta::Legacy::Home
{
namespace
{
constexpr int GemsOfPopup = 100;
constexpr int PriceOfAreaA = 10;
constexpr int PriceOfSummon = 15;

constexpr Vector2Int CastleCell{1, 9}; // in area A, whose items are hidden until it is bought
constexpr Vector2Int FlowersCell{2, 5};
// Where the player puts things from the bar.
constexpr Vector2Int StandCell{7, 2};
constexpr Vector2Int SprinklerCell{9, 3};
constexpr Vector2Int BenchCell{3, 2};

// The middle of the cell.
Vector3 At(Vector2Int cell)
{
    return Vector3(cell.x, 0, cell.y) + Vector3(0.5f, 0, 0.5f);
}

const Item* ItemAt(Vector2Int cell)
{
    return GridManager::Instance()->GetCell({cell, 0})->Occupant.Get();
}

// Waits for the condition, and then for animations to end. Fails if the condition does not become true soon.
void Expect(Player& player, const Player::Condition& condition, std::string_view what)
{
    player.Await(condition, what, 4);
    player.Advance(0.6);
}

void BuyLand(Player& player)
{
    player.WalkTo(At({5, 3})); // towards area A
    player.Stand(0.8);
    player.Tap("Hud/Buy A");
    player.Tap("Popup/_getGemsButton");
    player.Tap("Hud/Buy A");
    Expect(
        player, []
        { return ItemAt(CastleCell)->IsActive() && Manager::Instance()->Gems().Get() == GemsOfPopup - PriceOfAreaA; },
        "the land is his");
}

void Decorate(Player& player)
{
    player.Tap("Hud/_toggleButton");
    player.Advance(1);
    // The finger holds an item by its middle: the stand covers two by two cells, and the bench two.
    player.Drag("Bar/Button Item Apple Stand", At(StandCell) + Vector3(0.5f, 0, 0.5f), 0.9);
    player.Drag("Bar/Button Item Sprinkler", At(SprinklerCell), 0.9);
    player.Drag("Bar/Button Item Bench", At(BenchCell) + Vector3(0.5f, 0, 0), 0.9);
    Expect(player, [] { return ItemAt(StandCell) && ItemAt(SprinklerCell) && ItemAt(BenchCell); }, "three items stand");

    const Ref<const Item> bench = ItemAt(BenchCell);
    player.Tap(At(BenchCell));
    player.Advance(0.6);
    player.Tap("_buttonsFar/Right");
    Expect(player, [&] { return bench->RotationIndex() == 1; }, "the bench is turned");
    player.Tap(At({5, 0})); // free ground, which closes what is open over the bench
    player.Advance(0.5);
    player.Drag(At(FlowersCell), "Bar/Tray", 1);
    Expect(
        player, [&] { return !ItemAt(FlowersCell) && player.IsShown("Bar/Button Item Flower Bed"); },
        "the flowers are stored");

    player.Tap(At({7, 1})); // in front of the stand
    player.Await([] { return Manager::Instance()->Supply().Get() > 0; }, "he has gathered an apple");
    player.Tap("Hud/_toggleButton");
}

void SummonAndDress(Player& player)
{
    player.WalkTo({6.8f, 0, -2}); // beside the machine
    player.Stand(0.8);
    player.Tap("Hud/Summon");
    player.Advance(2);
    player.Tap("Reward/_closeGachaButton");
    Expect(player, [] { return FindInScenes<NPC>(Search::Active) != nullptr; }, "he has a companion");

    player.Tap("Hud/Dress");
    player.Tap("Wardrobe/Crown Button");
    player.Advance(0.8);
    player.Tap("Wardrobe/_characterButton");
    player.Tap("Wardrobe/Fox Button");
    const Node& character = Manager::Instance()->GetCharacterVisuals().GetNode();
    Expect(
        player, [&] { return character.FindBelow("Fox") && character.FindBelow("Crown"); }, "he is a fox with a crown");
    player.Tap("Wardrobe/Done");
}

void VisitTheCottage(Player& player)
{
    const auto isInside = [] { return GridManager::Instance()->Get<Travel>()->IsInside(); };
    constexpr Vector3 frontDoor{3.2f, 0, -5.1f};
    constexpr Vector3 backDoor{6, 0, -52.8f}; // leads out of the room, which lies far from the village
    player.WalkAlong({{6, 0, -6}, {3.2f, 0, -6.2f}, frontDoor}, {.Distance = 0.25f});
    Expect(player, isInside, "he is inside");
    player.Advance(1);
    player.WalkTo(backDoor, 0.3f);
    Expect(player, [&] { return !isInside(); }, "he is outside");
}
}

PLAY_THROUGH("Scenes/Home Legacy")
{
    player.Advance(2);
    BuyLand(player);
    Decorate(player);
    SummonAndDress(player);
    VisitTheCottage(player);

    player.Restart();
    Expect(
        player,
        []
        {
            return FindInScenes<NPC>(Search::Active) &&
                   Manager::Instance()->Gems().Get() == GemsOfPopup - PriceOfAreaA - PriceOfSummon &&
                   ItemAt(StandCell) && ItemAt(SprinklerCell) && !ItemAt(FlowersCell) && ItemAt(CastleCell)->IsActive();
        },
        "all is as he left it");

    player.Tap("Hud/_mapButton");
    player.Advance(2);
    player.Tap("Map/To Hexa");
    Expect(player, [] { return Scene::Active().Name() == "Hexa"; }, "he is on the island");
    player.Tap("Prototype/_homeButton"); // asks whether he means it
    player.Advance(1);
    player.Tap("Prototype/_homeButton");
    Expect(player, [&] { return player.IsShown("Hud/_lastGameButton"); }, "he is at home");
}
}

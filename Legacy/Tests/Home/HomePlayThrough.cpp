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
// In the middle of the cell.
Vector3 At(int x, int y)
{
    return Vector3(x, 0, y) + Vector3(0.5f, 0, 0.5f);
}

const Item* ItemAt(int x, int y)
{
    return GridManager::Instance()->GetCell({x, y, 0})->Occupant.Get();
}

void Expect(Player& player, const Player::Condition& condition, std::string_view what)
{
    player.Await(condition, what, 4);
    player.Advance(0.6);
}

void BuyLand(Player& player)
{
    player.WalkTo(At(5, 3));
    player.Stand(0.8);
    player.Tap("Hud/Buy A");
    player.Tap("Popup/_getGemsButton");
    player.Tap("Hud/Buy A");
    Expect(
        player, [] { return ItemAt(1, 9)->IsActive() && Manager::Instance()->Gems().Get() == 90; }, "the land is his");
}

void Decorate(Player& player)
{
    player.Tap("Hud/_toggleButton");
    player.Advance(1);
    player.Drag("Bar/Button Item Apple Stand", Vector3(8, 0, 3), 0.9);
    player.Drag("Bar/Button Item Sprinkler", At(9, 3), 0.9);
    player.Drag("Bar/Button Item Bench", Vector3(4, 0, 2.5f), 0.9);
    Expect(player, [] { return ItemAt(7, 2) && ItemAt(9, 3) && ItemAt(3, 2); }, "three items stand");

    const Ref<const Item> bench = ItemAt(3, 2);
    player.Tap(At(3, 2));
    player.Advance(0.6);
    player.Tap("_buttonsFar/Right");
    Expect(player, [&] { return bench->RotationIndex() == 1; }, "the bench is turned");
    player.Tap(At(5, 0));
    player.Advance(0.5);
    player.Drag(At(2, 5), "Bar/Tray", 1);
    Expect(
        player, [&] { return !ItemAt(2, 5) && player.IsShown("Bar/Button Item Flower Bed"); },
        "the flowers are stored");

    player.Tap(At(7, 1));
    player.Await([] { return Manager::Instance()->Supply().Get() > 0; }, "he has gathered an apple");
    player.Tap("Hud/_toggleButton");
}

void SummonAndDress(Player& player)
{
    player.WalkTo({6.8f, 0, -2});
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
    player.WalkAlong({{6, 0, -6}, {3.2f, 0, -6.2f}, {3.2f, 0, -5.1f}}, {.Distance = 0.25f});
    Expect(player, isInside, "he is inside");
    player.Advance(1);
    player.WalkTo({6, 0, -52.8f}, 0.3f);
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
            return FindInScenes<NPC>(Search::Active) && Manager::Instance()->Gems().Get() == 75 && ItemAt(7, 2) &&
                   ItemAt(9, 3) && !ItemAt(2, 5) && ItemAt(1, 9)->IsActive();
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

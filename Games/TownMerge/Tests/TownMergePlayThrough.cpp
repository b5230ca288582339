/*
 * Plays the town game from its first screen to its advertisements, as a player would, for whoever
 * looks up the playthrough by its name. The steps run in a fixed order, and each starts from the
 * island that the last one left: intro, tutorial, worker, the mason's quest, moving houses, and
 * advertisements. `Islander` finds blocks and plays on until a condition holds, while `Player`
 * taps and waits. A step ends by waiting for its result, so that a failure is reported where it
 * happens.
 */
#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Shared/Testing/MetaPlay.h"
#include "Utils/Options/Contains.h"

using namespace Corvalenta;
using namespace Corvalenta::TownMerge;

namespace
{
// Called inside the waiting conditions, so that they read the state of the moment and not that of
// the start.
TownMergeEngine& Isle()
{
    return Islander::Isle();
}

void PlayIntro(Player& player, Islander& islander)
{
    // The 30 houses that the intro asks for, as towers {x, storeys, z}. The back row comes first, so that none hides
    // the next.
    constexpr Vector3Int Towers[] = {{-2, 3, 2}, {-1, 2, 2},  {0, 4, 2},   {2, 4, 2},  {-2, 2, 0}, {0, 2, 0}, {1, 2, 0},
                                     {2, 3, 0},  {-2, 2, -2}, {-1, 2, -2}, {0, 1, -2}, {1, 1, -2}, {2, 2, -2}};
    islander.AwaitIntro();
    islander.AwaitText("Just tap anywhere");
    for (const Vector3Int& tower : Towers)
    {
        for (int storey = 0; storey < tower.y; ++storey)
        {
            // Aims at the top of the storey below, half a unit under the new one's own height: 0
            // for the ground floor, then 0.5, 1.5 and 2.5 for the fourth storey.
            const float top = std::max(static_cast<float>(storey) - 0.5f, 0.0f);
            player.Tap(Vector3(tower.x, top, tower.z));
            player.Advance(0.3);
        }
    }
    islander.AwaitText("Tornado!?");
    // The text only announces the tornado. The island can follow once no house of the intro is
    // left.
    player.Await([] { return Islander::Count(Islander::House()) == 0; }, "the tornado has taken the town", 15);
}

void FollowTutorial(Player& player, Islander& islander)
{
    islander.AwaitIsland(15);
    islander.AwaitText("Tap to raise land!");
    islander.AwaitBoard();
    // Goes on until there is no more land to raise, so it does not depend on the number of tiles.
    while (islander.RaiseLand())
    {
        player.Advance(0.1);
    }
    islander.AwaitText("item containers");
    player.Tap(Islander::AddButton);
    islander.AwaitText("hold container");
    // The crate exists only after the add button was tapped, and is looked up once the text asks
    // for it.
    islander.Hold(*Islander::Find(Islander::Crate()), Islander::EmptyingSeconds);
    islander.AwaitText("hold item to merge");
    islander.PlayUntil([] { return Islander::Count(Islander::House()) > 0; }, "the first house stands");
    player.Tap(Islander::AddButton);
    islander.AwaitText("You leveled up!");
    islander.AwaitText("Home sweet home!");
    player.Await([] { return !Isle().IsInTutorial(); }, "the tutorial is over", 20);
}

void TakeWorker(Player& player, Islander& islander)
{
    islander.PlayUntil([&] { return player.IsShown(Islander::WorkerButton); }, "the worker is offered");
    // While waiting for the button, the player takes the free tokens.
    player.Await([] { return FindInScenes<Application::HighlightUIRoot>(Search::Active) != nullptr; },
                 "the worker's button is pointed out");
    player.Tap(Islander::WorkerButton);
    islander.AwaitText("59s");
    // Taken only when the worker's time is running, so that what was earned before does not end
    // the wait.
    const int experience = Isle().GetProgress().XpCount();
    // Looks for a change and not for growth: a count that begins anew with a level must end the
    // wait too.
    player.Await([&] { return Isle().GetProgress().XpCount() != experience; }, "the worker has earned experience", 30);
}

void MoveHouses(Player& player, Islander& islander)
{
    const Board& board = Isle().GetBoard();
    // Finds houses on raised land only. A house that was moved to the water no longer matches, and
    // the second search below relies on that.
    const auto isOnLand = [&](const TownMergeBlock& block)
    { return Islander::House()(block) && board.IsOnRaisedLand(block); };
    islander.PlayUntil([&] { return Islander::Count(isOnLand) == 2; }, "two houses stand on the land");
    player.Advance(3);
    islander.AwaitBoard();
    const Ref<TownMergeBlock> lower = Islander::Find(isOnLand);
    islander.Drag(*lower, {1, 0, -2});
    // The drag names the water at y = 0, and the house comes to rest one above it, at (1, 1, -2).
    player.Await([&] { return lower->Coordinates == Vector3Int(1, 1, -2); }, "a house stands on the water", 1);
    player.Advance(0.5);
    // The first house has left the land by now, so the same search gives the other one. Without
    // the wait above it could return the first again.
    const Ref<TownMergeBlock> upper = Islander::Find(isOnLand);
    islander.Drag(*upper, Islander::Handle(*lower));
    // `Above` adds one storey, so the second house ends at (1, 2, -2).
    player.Await([&] { return upper->Coordinates == Above(lower->Coordinates); }, "a house stands on another", 1);
}

// A bubble whose timer is down to a single digit may burst before the finger is there.
bool IsLastingBubble(const TownMergeBlock& block)
{
    // "9s" has two characters and "10s" has three. `IsAdBubble` is tested first, so the timer is
    // looked up only in blocks that are bubbles.
    return block.IsAdBubble && block.GetNode().FindBelow("_timer")->Get<WorldText>()->Text().size() > 2;
}

void WatchAds(Player& player, Islander& islander)
{
    constexpr int CoinsForAd = 60; // `CoinsForAdAmount` in Items.json
    const int coins = Isle().GetCoinCount();
    Shared::WatchRewardedAd(player, Islander::AdButton);
    // At least that many, since other coins may come in while the advertisement runs.
    player.Await([&] { return Isle().GetCoinCount() >= coins + CoinsForAd; }, "the advertisement has paid");

    const auto isPremium = [](const TownMergeBlock& block) { return block.ContainerContentLevel == 1; };
    islander.PlayUntil(
        []
        {
            return Islander::Count(Islander::Crate()) < 3 &&
                   Isle().GetCoinCount() >= Isle().Services().PremiumGiftCost.Get();
        },
        "he can pay for a premium crate, and a slot is free");
    // Counted before the tap, because premium crates may be there already. Only an additional one
    // ends the wait.
    const int premiumCrates = Islander::Count(isPremium);
    player.Tap(Islander::PremiumButton);
    player.Await([&] { return Islander::Count(isPremium) > premiumCrates; }, "a premium crate has come", 1);

    islander.PlayUntil([] { return Islander::Count(IsLastingBubble) > 0; }, "a bubble is offered");
    const Ref<TownMergeBlock> offer = Islander::Find(IsLastingBubble);
    islander.AwaitBoard();
    Shared::WatchRewardedAd(player, Islander::Handle(*offer));
    // The block has to survive its bubble. If it vanished instead, `offer` is null and the wait
    // runs out, rather than reading a block that is gone.
    player.Await([&] { return offer && !offer->IsAdBubble; }, "the bubble has popped", 2);
}
}

PLAY_THROUGH("TownMerge")
{
    Shared::DealWithMetaLayer(player);
    Islander islander{player};
    PlayIntro(player, islander);
    FollowTutorial(player, islander);
    TakeWorker(player, islander);
    islander.PlayUntil([] { return Utils::Contains(Isle().GetQuests().CompletedCharacterBlocks, "Mason"); },
                       "the mason has his Stone House");
    // The quest is listed as completed while the mason is still visible, so his departure is a
    // second wait.
    player.Await([] { return FindNode("Mason") == nullptr; }, "the mason has moved in", 15);
    // `MoveHouses` counts houses and drags particular ones, which a busy worker could disturb.
    islander.PlayUntil([&] { return !player.IsShown(Islander::WorkerTime); }, "the worker rests");
    MoveHouses(player, islander);
    WatchAds(player, islander);
    player.Advance(2);
}

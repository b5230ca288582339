/*
 * Fills a fixed set of cells with crates and empties a crate onto free ground, one item at a time.
 * FindSlotCoordinates has to run first: IsSlot and the search for a free slot read only the cells
 * that it stores. A new crate then passes through a chain of price check, free slot, permitted
 * templates, random pick, creation, payment and save. Emptying is a task that asks the board for
 * the nearest free tile before each item and removes the crate after the last one.
 */
#include "Games/TownMerge/Scripts/Rules/Crates.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Characters/Worker.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float DropHeight = 10;
constexpr double SecondsBetweenItems = 0.1;
}

COMPONENT(Crates, Component, _containerSlots, _crateTemplates, _preUnlockedContainerContentIds)

void Crates::FindSlotCoordinates()
{
    // The cells are appended and never cleared, so a second call would list each slot twice. Slots
    // that move afterwards keep their old cells here.
    for (const Ref<Node>& slot : _containerSlots)
    {
        _containerSlotCoordinates.push_back(GetBoard().CellOf(slot->Position()));
    }
}

void Crates::ShowContainerSlots(bool show)
{
    for (const Ref<Node>& slot : _containerSlots)
    {
        slot->SetActive(show);
        if (show)
        {
            // Only showing is animated: the slot rises from height -2 to 0 within a second.
            MoveYTo(*slot, 0, 1).From(-2);
        }
    }
}

bool Crates::IsSlot(Vector3Int cell) const
{
    return Utils::Contains(_containerSlotCoordinates, cell);
}

std::optional<Vector3Int> Crates::GetFreeContainerSlotCoordinates() const
{
    // A slot is free while the board has no block in its cell; nothing else reserves it. The
    // authored order decides: if only the first of three slots is taken, the second is returned.
    const auto free =
        std::ranges::find_if(_containerSlotCoordinates, [this](Vector3Int cell) { return !GetBoard().GetBlock(cell); });
    return free != _containerSlotCoordinates.end() ? std::optional{*free} : std::nullopt;
}

std::vector<const BlockTemplate*> Crates::AvailableCrates() const
{
    // The pointers lead into _crateTemplates, so they hold only as long as that vector is not
    // changed.
    std::vector<const BlockTemplate*> crates;
    for (const BlockTemplate& crate : _crateTemplates)
    {
        const std::string& content = crate->ContainerContent.value()->ID;
        // One of the two sources is enough. With only "wood" in the authored list and "stone"
        // discovered at level 2, the crates for both are offered.
        if (Utils::Contains(_preUnlockedContainerContentIds, content) ||
            GetEngine().GetProgress().HasDiscovered(content))
        {
            crates.push_back(&crate);
        }
    }
    return crates;
}

void Crates::CreateContainer(bool premiumContainer)
{
    // Kept in a local because PurchasePremiumContainer below raises the cost, while the player
    // pays the price from before the purchase.
    const int price = Services().PremiumGiftCost.Get();
    // A balance equal to the price is enough: at a price of 50, 50 coins pass and 49 end the call
    // without a message.
    if (premiumContainer && GetEngine().GetCoinCount() < price)
    {
        return;
    }
    // Whatever can end the call early is checked before the crate is created and paid for, so a
    // return leaves coins, price and board as they were.
    const std::optional<Vector3Int> slot = GetFreeContainerSlotCoordinates();
    if (!slot)
    {
        GetUI().ShowOutOfSpaceMessage();
        return;
    }
    const std::vector<const BlockTemplate*> candidates = AvailableCrates();
    if (candidates.empty())
    {
        return;
    }

    const Vector3 place = GetBoard().PositionOf(*slot);
    TownMergeBlock& crate =
        GetBoard().CreateNewBlock(*GetRandom().Pick(candidates), place + Axis::Up * DropHeight, *slot);
    if (premiumContainer)
    {
        // Raise the price before the coins go: the change of coins makes the button compare them with the price.
        Services().UserInput.PurchasePremiumContainer();
        crate.SetAsPremiumContainer();
        GetUI().Coins().ChangeCoinCount(-price);
        // A purchase is written right away, with the crate already on the board. A free crate
        // relies on SaveSoon below, which may take up to four seconds.
        GetEngine().GetSaver().SaveData();
    }
    GetEngine().GetSaver().SaveSoon();
    // The increment is the left operand, so crates made outside the tutorial count too. The event
    // goes out only if exactly the third crate falls within the tutorial.
    if (++_containerCreatedCount == 3 && GetEngine().IsInTutorial())
    {
        Services().Analytics.SendFTUESummonedThreeItemContainers();
    }
    Splash(place).Forget();
}

Task<> Crates::Splash(Vector3 position)
{
    co_await Delay(0.2); // until the crate has fallen
    Play(Effect::WaterSplash, position);
}

void Crates::CreateContainerOnGround()
{
    const TownMergeBlock* const tile = GetBoard().GetNearestFreeGroundBlock(Vector3Int{0});
    if (tile && !_crateTemplates.empty())
    {
        GetBoard().CreateNewBlock(GetRandom().Pick(_crateTemplates), Axis::Up * DropHeight, Above(tile->Coordinates));
    }
}

Task<> Crates::DepositContainerContent(Ref<TownMergeBlock> container, Ref<Animator> actor, CancellationToken ct)
{
    // Checked anew after each delay, because the crate may have been removed or emptied in the
    // meantime.
    while (container && container->ContainerContentCount > 0)
    {
        // Searched again for each item, since the previous one now occupies its tile.
        const TownMergeBlock* const tile = GetBoard().GetNearestFreeGroundBlock(container->Coordinates);
        // The remaining items stay in the crate, so a later call can go on from here.
        if (!tile)
        {
            PunchScale(container->GetNode(), Vector3(0.2f), 0.2).From(1.0f);
            GetUI().ShowOutOfSpaceMessage();
            GetEngine().GetScript().OnLandFull();
            co_return;
        }
        if (actor)
        {
            Worker::ShowDeposit(*actor);
        }
        Deposit(*container, *tile);
        // Tested before the delay, so the crate vanishes together with its last item: three items
        // leave at 0, 0.1 and 0.2 seconds, and the crate goes at 0.2.
        if (container->ContainerContentCount == 0)
        {
            Discard(*container);
            co_return;
        }
        co_await Delay(SecondsBetweenItems);
    }
}

void Crates::Deposit(TownMergeBlock& container, const TownMergeBlock& tile)
{
    const Vector3 place = GetBoard().PositionOf(container.Coordinates);
    container.TakeItemOut();
    GetBoard().CreateNewBlock(*container.ContainerContent, place, Above(tile.Coordinates),
                              container.ContainerContentLevel);
    // An ItemsGiven of 1 gives a pitch of 1.06, and 3 gives 1.18.
    const float pitch = 1 + 0.06f * static_cast<float>(container.ItemsGiven()); // rises from item to item
    Play(Effect::Deposit, place, pitch);
    Services().Haptics.LightFeedback();
    // Each item restarts this timer, so emptying a crate quickly leads to one save, a second after
    // the last item.
    GetEngine().GetSaver().DelayedSave();
}

void Crates::Discard(TownMergeBlock& container)
{
    // The effect needs the crate's cell, so it is played before the block is removed.
    Play(Effect::Disappear, GetBoard().PositionOf(container.Coordinates));
    GetBoard().RemoveBlock(container);
    if (GetEngine().IsInTutorial() && !std::exchange(_FTUEDepositedItemsFromContainer, true))
    {
        Services().Analytics.SendFTUEDepositedItemsFromContainer();
    }
}
}

/*
 * Runs the guests of a house from arrival to departure and turns their payments into coins for the
 * player. RunVisitorLoop starts one coroutine per guest without waiting for it, so several run
 * side by side; they meet through HouseState, which counts them, and through the engine, which
 * lines them up at the desk. In the player's own house a payment goes into a saved stack and onto
 * the pile in the scene, and stepping into the pile's range moves the stack to the soft currency.
 * In visitor mode guests leave no coins.
 */
#include "Games/GameHub/Scripts/Visitors/VisitorController.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/UI/Screens.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Scope.h"

#include <memory>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
constexpr double SecondsUntilFirstVisitor = 3;
constexpr double SeatSearchSeconds = 1;
constexpr int SeatPrice = 3; // coins
constexpr int FewestRoomsForVisitors = 2;
constexpr int MostVisitorsBeyondRooms = 3;

// The ids of those configurations that could be loaded.
template <class Config>
auto IdsOf(const std::vector<Asset<Config>>& configs)
{
    std::vector<decltype(configs.front()->Id())> ids;
    for (const Asset<Config>& config : configs)
    {
        if (config)
        {
            ids.push_back(config->Id());
        }
    }
    return ids;
}
}

// The loop has no exit of its own. The guests started here keep using house and engine across
// their waits, so both must outlive them.
Task<> VisitorController::RunVisitorLoop(HouseState& house, CancellationToken ct)
{
    auto& engine = _sceneEngines.RequireEngineAtSceneRoot<IVisitorEngine>();
    if (!house.IsVisitorMode())
    {
        SetupOwnHouse(engine, ct);
    }

    co_await Delay(SecondsUntilFirstVisitor);
    while (true)
    {
        if (!HasEnoughVisitors(house))
        {
            VisitorState visitor{DrawVisitorName(_random)};
            // The interval is drawn once for the whole stay: with five intervals, a draw of 3
            // seconds makes 15 seconds of play.
            VisitorLifetimeLoop({.IterationInterval = _random.Float(2, 5)}, engine, std::move(visitor), house, ct)
                .Forget();
        }
        co_await Delay(_random.Float(1, 3));
    }
}

Task<> VisitorController::OpenCalloutUIAndWaitUntilShown(CancellationToken ct)
{
    return OpenAndWaitUntilShown(_ui, std::make_shared<VisitorCalloutUIHandle>(_callouts.Messages()), std::move(ct));
}

int VisitorController::AmountInVisitorCurrencyStack() const
{
    return GetGameHubSaveState(_saveState).VisitorBankStack;
}

void VisitorController::SetupOwnHouse(IVisitorEngine& engine, const CancellationToken& ct)
{
    engine.SetupInitialCurrencyStack(AmountInVisitorCurrencyStack());
    engine.IsPlayerInCurrencyStackRange().Subscribe(ct,
                                                    [this, &engine](bool isInRange)
                                                    {
                                                        if (isInRange)
                                                        {
                                                            CollectCurrencyFromVisitorStack(engine);
                                                        }
                                                    });
}

// Moves the whole saved stack to the player. The coins are credited even if there is no character
// node; then only the effect and the sound are left out.
void VisitorController::CollectCurrencyFromVisitorStack(IVisitorEngine& engine)
{
    const int amount = AmountInVisitorCurrencyStack();
    if (amount < 1)
    {
        return;
    }
    // Read before the credit, because the analytics event reports the earlier balance.
    const int before = _softCurrency.CurrentAmount();
    // The command for the stack is handed over in the same call as the credit, which keeps the two
    // changes together.
    _softCurrency.AddSoftCurrency(amount, std::vector<SaveStateCommand>{CollectCurrencyFromVisitorBankStackCommand{}});
    _analytics.SendCollectVisitorCurrency(amount, before);

    if (Node* const player = _character.GetCharacterTransform())
    {
        engine.CollectCurrencyFromVisitorBank(*player, _haptics);
        _sounds.Play(&SoundsConfig::CollectSoftCurrencySound);
    }
}

// Too few rooms also counts as enough, which keeps guests out of a house with fewer than two
// unlocked rooms. Above that the limit grows with the house: with 2 rooms a new guest may come
// while 4 are present, but not while 5 are.
bool VisitorController::HasEnoughVisitors(const HouseState& house)
{
    const int rooms = house.UnlockedRoomCount();
    return rooms < FewestRoomsForVisitors || house.Visitors().Count().Get() >= rooms + MostVisitorsBeyondRooms;
}

// The guest is a by-value parameter, so it lives in the coroutine's frame at a fixed address. The
// engine uses that address as its key, so each step must pass this same object and not a copy.
Task<> VisitorController::VisitorLifetimeLoop(VisitorSettings settings, IVisitorEngine& engine, VisitorState visitor,
                                              HouseState& house, CancellationToken ct)
{
    house.AddVisitor(visitor);
    Utils::Scope counted{[&] { house.RemoveVisitor(visitor); }};
    co_await SpawnAndDress(engine, visitor, ct);
    co_await engine.QueueUpVisitorAtDeskUntilReadyForRoomAssignment(visitor, ct);
    _callouts.TryCreateCalloutAtDesk(house, visitor);

    // The guest keeps the head of the line while searching, so those behind wait too. The second
    // call below follows without a wait in between, so it can rely on the seat that ended the
    // loop.
    do
    {
        co_await Delay(SeatSearchSeconds);
    } while (!TryGetFreeRoomSeat(engine, house));
    const RoomSeat place = *TryGetFreeRoomSeat(engine, house);

    visitor.AssignRoom(place.Room);
    // Assigned before the walk, because the walk takes the guest off the line, and the next one
    // may then look for a seat while this one is still under way.
    place.Seat.AssignVisitor(visitor);
    TryMakeVisitorPayToCurrencyStack(visitor, house, engine);
    co_await engine.MoveVisitorToSeat(visitor, place.Seat, ct);
    place.Seat.HandleVisitorSitDown();
    _callouts.TryCreateCalloutOnGameStart(house, visitor, place.Room);

    co_await VisitorGameRoomLoop(house, visitor, place.Room, settings, ct);
    place.Seat.ReleaseVisitor();
    visitor.FinishPlaying();
    _callouts.TryCreateCalloutOnGameLeft(house, visitor, place.Room);

    // From here the guest no longer counts towards the limit, so a successor may arrive while this
    // one is still walking out.
    counted.End();
    co_await engine.MoveVisitorToExitAndDeSpawn(visitor, ct);
}

// The guest is spawned as an argument of the last call, thus after both lists have arrived. A slow
// load delays the arrival instead of leaving a bare guest at the entrance.
Task<> VisitorController::SpawnAndDress(IVisitorEngine& engine, const VisitorState& visitor, CancellationToken ct)
{
    const auto avatars = co_await _avatars.GetAllAvatarConfigs(ct);
    const auto hats = co_await _hats.GetAllHatConfigs(ct);
    // Draws one avatar and one hat from the lists.
    co_await _visuals.AddRandomAvatarVisualsAndUpdateAppearance(IdsOf(avatars), IdsOf(hats),
                                                                engine.SpawnVisitorAtEntrance(visitor), ct);
}

// Takes the first free seat in the order of the rooms, so earlier rooms fill up first. Rooms
// without a game are passed over before the engine is asked.
std::optional<VisitorController::RoomSeat> VisitorController::TryGetFreeRoomSeat(const IVisitorEngine& engine,
                                                                                 const HouseState& house)
{
    for (const RoomState* const room : house.Rooms())
    {
        if (VisitorSeatBehaviour* const seat = room->HasGame() ? engine.GetFreeSeatInRoom(*room) : nullptr)
        {
            return RoomSeat{*room, *seat};
        }
    }
    return std::nullopt;
}

// Adds the price to the record and to the pile. The two must change together, since collecting
// takes its amount from the record.
void VisitorController::TryMakeVisitorPayToCurrencyStack(const VisitorState& visitor, const HouseState& house,
                                                         IVisitorEngine& engine)
{
    if (!house.IsVisitorMode())
    {
        _saveState.ModifyState(AddCurrencyToVisitorBankStackCommand{SeatPrice});
        engine.AddCurrencyToVisitorBank(visitor, SeatPrice);
    }
}

// The wait opens each interval, so a guest who has just sat down stays for one interval before the
// first callout. A value of 0 skips the credit altogether.
Task<> VisitorController::VisitorGameRoomLoop(const HouseState& house, const VisitorState& visitor,
                                              const RoomState& room, VisitorSettings settings, CancellationToken ct)
{
    for (int i = 0; i < settings.IterationCount; ++i)
    {
        co_await Delay(settings.IterationInterval);
        _callouts.TryCreateCalloutOnGameInterval(house, visitor, room);
        if (settings.IterationValue > 0)
        {
            _softCurrency.AddSoftCurrency(settings.IterationValue, /*updateReactiveProperties=*/true);
        }
    }
}
}

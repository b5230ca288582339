#pragma once

#include "Application/Scripts/SaveState/ISaveStateProvider.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Subscription.h"

#include <functional>
#include <stdexcept>

namespace Corvalenta::Application
{
enum class SerializationTime
{
    NextFrame = 0, // together with all other changes until then
    Instant = 1,
    Never = 2 // with the next save that something else causes
};

// The one owner of everything that is kept between runs. Records stay where they are until the application ends.
class ISaveStateController : public ISaveStateProvider
{
public:
    // Read on first use.
    virtual const ApplicationSaveState& GetCurrentState() = 0;
    template <class TSaveState>
    const TSaveState& GetCurrentState(const GameId& gameId)
    {
        if (const auto* state = GetCurrentStateAsOption<TSaveState>(gameId))
        {
            return *state;
        }
        throw std::logic_error{"The record of this game is of another type."};
    }
    template <class TSaveState>
    const TSaveState& GetCurrentState()
    {
        return GetCurrentState<TSaveState>(TSaveState::Game());
    }
    // Whether the game has a record already.
    virtual bool HasState(const GameId& gameId) const = 0;

    // Changes the record at once, then runs the follow-up commands and tells the subscribers. A record that nobody has
    // asked for yet is not changed.
    virtual void ModifyState(SaveStateCommand command,
                             SerializationTime serializationTime = SerializationTime::NextFrame) = 0;

    // Called after every executed command that is a `Command` or derives from it.
    template <class Command, class Callback>
    [[nodiscard]] Subscription SubscribeToChanges(Callback callback)
    {
        return Subscribe([](const SaveStateCommand& command) { return command.As<Command>() != nullptr; },
                         [callback = std::move(callback)](const SaveStateCommand& command) mutable
                         {
                             if constexpr (std::is_invocable_v<Callback&, const Command&>)
                             {
                                 callback(*command.As<Command>());
                             }
                             else
                             {
                                 callback();
                             }
                         });
    }

protected:
    ~ISaveStateController() = default;

    using CommandTest = bool (*)(const SaveStateCommand& command);

    virtual Subscription Subscribe(CommandTest concerns,
                                   std::move_only_function<void(const SaveStateCommand&)> callback) = 0;
};
}

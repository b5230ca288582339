#pragma once

#include "Application/Scripts/SaveState/ISaveStateProvider.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Fields/FunctionRef.h"
#include "Engine/Reactive/Event.h"

#include <cassert>

namespace Corvalenta::Application
{
// When a change is written to the disk.
enum class SerializationTime
{
    NextFrame = 0, // together with all other changes until then
    Instant = 1,
    Never = 2 // with the next save that something else causes, at the latest when the application ends
};

// Owns the records that are kept between runs: the application's, and one for each game. All code may read them, but
// only commands change them. References to a record stay valid until the application ends.
class ISaveStateController : public ISaveStateProvider
{
public:
    // The record of the application. Its file is read on first use.
    virtual const ApplicationSaveState& GetCurrentState() = 0;

    // The record of a game, read from its file or created on first use. Each game needs a record type of its own.
    template <class Record>
    const Record& GetCurrentState(const GameId& gameId)
    {
        const Record* const record = GetCurrentStateAsOption<Record>(gameId);
        assert(record);
        return *record;
    }
    // Whether the game has a record already, in memory or on the disk.
    virtual bool HasState(const GameId& gameId) const = 0;

    // Changes the record at once, then runs the follow-up commands and notifies the subscribers. Returns false if the
    // command refused. If its record has not been used yet, returns false and nobody hears of it.
    virtual bool ModifyState(const SaveStateCommand& command,
                             SerializationTime serializationTime = SerializationTime::NextFrame) = 0;

    // Calls `callback` after each command that is a `T` or derives from it, refused ones included, until the
    // subscription or the owner ends. If `T` is a record: after each command that changes such a record or a part of
    // it. The command may be left out of the callback's parameters.
    template <class T, class Callback>
    Subscription SubscribeToChanges(Callback callback)
    {
        return Executed().Subscribe(ListenerTo<T>(std::move(callback)));
    }
    template <class T, class Owner, class Callback>
    void SubscribeToChanges(Owner* owner, Callback callback)
    {
        if constexpr (std::is_member_function_pointer_v<Callback>)
        {
            Executed().Subscribe(owner, ListenerTo<T>(std::bind_front(callback, owner)));
        }
        else
        {
            Executed().Subscribe(owner, ListenerTo<T>(std::move(callback)));
        }
    }

protected:
    ~ISaveStateController() = default;

    virtual const Event<SaveStateCommand>& Executed() = 0;

private:
    // Calls `call`, unless the callback has triggered itself: that would never end, and only logs a warning.
    static void CallUnlessRunning(bool& isRunning, FunctionRef<void()> call);

    template <class T, class Callback>
    static auto ListenerTo(Callback callback)
    {
        return [callback = std::move(callback), isRunning = false](const SaveStateCommand& executed) mutable
        {
            const auto* const command = executed.As<T>();
            if (!command)
            {
                return;
            }
            CallUnlessRunning(isRunning,
                              [&]
                              {
                                  if constexpr (std::is_invocable_v<Callback&, decltype(*command)>)
                                  {
                                      callback(*command);
                                  }
                                  else
                                  {
                                      callback();
                                  }
                              });
        };
    }
};
}

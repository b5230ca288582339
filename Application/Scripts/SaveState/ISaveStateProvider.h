#pragma once

#include "Engine/Fields/Fields.h"

#include <memory>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

// What the store needs to know about the type of a record. Any struct with fields can be one.
struct RecordKind
{
    template <class Record>
    static RecordKind Of()
    {
        return {TypeOf<Record>(), []() -> std::shared_ptr<void> { return std::make_shared<Record>(); }};
    }

    const FieldType& Type;
    std::shared_ptr<void> (*Make)();
};

// Read access for code that must not be the first to load the application's record.
class ISaveStateProvider
{
public:
    // The record of the application, or null if `ISaveStateController` has not loaded it yet.
    virtual const ApplicationSaveState* GetCurrentStateAsOption() const = 0;

    // The record of a game, read from its file or created on first use. Null if the game has a record of another type.
    template <class Record>
    const Record* GetCurrentStateAsOption(const GameId& gameId)
    {
        return static_cast<const Record*>(GetGameState(gameId, RecordKind::Of<Record>()));
    }

protected:
    ~ISaveStateProvider() = default;

    virtual const void* GetGameState(const GameId& gameId, const RecordKind& kind) = 0;
};
}

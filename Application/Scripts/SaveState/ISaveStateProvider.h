#pragma once

#include "Engine/Fields/Fields.h"

#include <memory>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

// What the store knows of a record, which may be any struct with fields.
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

// Read access for those who must not cause the application's record to be read.
class ISaveStateProvider
{
public:
    // Null until somebody has asked the store for the record.
    virtual const ApplicationSaveState* GetCurrentStateAsOption() const = 0;

    // Read or made on first use. Null if the game has a record of another type.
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

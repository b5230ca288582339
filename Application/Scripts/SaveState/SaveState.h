#pragma once

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
// A record that is kept between runs. Everybody reads it as `const`; only commands change it.
class SaveState
{
public:
    virtual ~SaveState() = default;
    virtual void Fields(FieldVisitor& visit) = 0;

    // Not saved.
    bool IsModifiedSinceLastSerialization = false;

protected:
    SaveState() = default;
    SaveState(const SaveState&) = default;
    SaveState& operator=(const SaveState&) = default;
};

// Base of every game's record. It names its game: `static GameId Game();`
class GameSaveState : public SaveState
{
};
}

/*
 * Holds the saved token balance and the record of free gifts. The boost token commands change it,
 * and `In` finds it within the whole saved state.
 */
#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <set>
#include <string>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

struct BoostTokensSaveState
{
    UnknownFields Unknown;
    int TokenCount = 0;
    // The games that have given their free tokens, each as `GameId::ToString()`.
    Lazy<std::set<std::string>> HasReceivedFreeTutorialTokensPerGame;

    bool HasReceivedFreeTutorialTokens(const GameId& gameId) const;

    void Fields(FieldVisitor& visit);
    static BoostTokensSaveState& In(ApplicationSaveState& state);
};
}

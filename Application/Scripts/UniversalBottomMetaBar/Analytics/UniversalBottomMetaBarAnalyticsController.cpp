/*
 * Turns what happens in the bottom bar into analytics events. Each method builds one event with a
 * fixed name, hands it on at once and keeps no state. In both events about the result of a choice,
 * the chosen game is the game id, and the game from before, or the one offered at first, is the
 * source.
 */
#include "Application/Scripts/UniversalBottomMetaBar/Analytics/UniversalBottomMetaBarAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Fields/EnumType.h"

namespace Corvalenta::Application
{
namespace
{
namespace Dimensions = AnalyticsParameters::Dimensions;

// Returns the id as it was written, and not in the form that is used for file names.
std::string RawValue(const std::optional<GameId>& id)
{
    // Gives "none" both for a missing id and for an id without a value.
    return id ? id->Value().value_or("none") : "none";
}
}

void UniversalBottomMetaBarAnalyticsController::ShowingGameSelectionFirstTime(const GameId& gameId)
{
    _analyticsController.SendEvent({"ubm_show_first_game_selection", {Dimensions::GameId(gameId)}});
}

void UniversalBottomMetaBarAnalyticsController::FirstGameSelectionResult(const GameId& gameId,
                                                                         const std::optional<GameId>& result)
{
    // Only `result` can be missing here, so only it needs `RawValue`.
    _analyticsController.SendEvent({"ubm_first_game_selection_result",
                                    {Dimensions::GameId(RawValue(result)), Dimensions::Source(gameId.ToString())}});
}

void UniversalBottomMetaBarAnalyticsController::GameSelected(const std::optional<GameId>& gameId,
                                                             const std::optional<GameId>& result)
{
    // Either id may be missing, so both go through `RawValue`.
    _analyticsController.SendEvent(
        {"ubm_game_selected", {Dimensions::GameId(RawValue(result)), Dimensions::Source(RawValue(gameId))}});
}

void UniversalBottomMetaBarAnalyticsController::TabSelected(BottomMetaBarState state)
{
    _analyticsController.SendEvent({"ubm_tab_selected", {Dimensions::Type(std::string{EnumName(state)})}});
}

void UniversalBottomMetaBarAnalyticsController::ProgressSubMenuSelected(std::optional<ProgressSubMenu> tab)
{
    // The bar also reports when it resets its submenu. `tab` is empty then, and the event is sent
    // all the same, with a type of its own.
    _analyticsController.SendEvent(
        {"ubm_progression_submenu_selected", {Dimensions::Type(tab ? std::string{EnumName(*tab)} : "<none>")}});
}
}

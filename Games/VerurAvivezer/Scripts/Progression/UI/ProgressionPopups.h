/*
 * Describes what three blocking popups need to open: the key of the screen and the values it
 * shows. The evolution question also has a `bool` as its result.
 */
#pragma once

#include "Games/VerurAvivezer/Scripts/Cards/ReactiveCardsMultipliers.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

namespace Corvalenta::VerurAvivezer
{
struct EvolutionConfirmationUIValues
{
    static constexpr const char* Key = "VerurAvivezer/EvolutionConfirmationUI";
    static constexpr bool IsBlocking = true;

    /* Refers to the config without owning it, so the config has to outlive the popup. The same
       goes for the other references in these structs. */
    const AgeConfig& NextAge;
};

using EvolutionConfirmationUIHandle =
    ScreenHandle<EvolutionConfirmationUIValues, Application::UIHandleWithResult<bool>>;

struct NewAgeUIValues
{
    static constexpr const char* Key = "VerurAvivezer/NewAgeUI";
    static constexpr bool IsBlocking = true;

    const AgeConfig& Age;
};

using NewAgeUIHandle = ScreenHandle<NewAgeUIValues>;

struct UnitInfoUIValues
{
    static constexpr const char* Key = "VerurAvivezer/UnitInfoUI";
    static constexpr bool IsBlocking = true;

    const TroopData& PlayerUnit;
    const TroopData& EnemyUnit;
    ReactiveCardsMultipliers CardsMultipliers;
};

using UnitInfoUIHandle = ScreenHandle<UnitInfoUIValues>;
}

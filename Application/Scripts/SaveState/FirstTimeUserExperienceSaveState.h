#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// What happens only once for each player, such as tutorials.
struct FirstTimeUserExperienceSaveState
{
    UnknownFields Unknown;
    bool FirstHatEquipDone = false;
    bool SecondPortalEntranceDone = false;
    std::optional<std::string> FirstGame;
    bool HasSpentSoftCurrencyOnAnyGridSection = false;
    bool HasBuiltAnyGridSectionAtHome = false;
    bool HasBuiltEnoughGridSectionAtHomeToAccessGames = false;
    bool HasBuiltEnoughGridSectionAtHomeToAccessTheHouse = false;
    bool HasSeenChestSlotTutorial = false;
    bool HasSeenItemTutorial = false;
    bool HasSeenSecondChest = false;
    std::optional<std::string> StartingGameRecommendedByGameHub;
    bool HasSeenGameHub = false;
    bool HasSeenGameHubFirstPhase = false;
    bool HasSeenGameHubSecondPhase = false;

    void Fields(FieldVisitor& visit);
    static FirstTimeUserExperienceSaveState& In(ApplicationSaveState& state);
};
}

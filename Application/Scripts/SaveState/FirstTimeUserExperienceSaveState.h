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
    bool FirstHatEquipDone = false; // the player wore no hat, and a new one was put on at once
    // The player opened the portal at home after building at least three pieces of land.
    bool SecondPortalEntranceDone = false;
    std::optional<std::string> FirstGame;
    // Grid sections are the pieces of land that can be built at home.
    bool HasSpentSoftCurrencyOnAnyGridSection = false;
    bool HasBuiltAnyGridSectionAtHome = false;
    bool HasBuiltEnoughGridSectionAtHomeToAccessGames = false;
    bool HasBuiltEnoughGridSectionAtHomeToAccessTheHouse = false;
    bool HasSeenChestSlotTutorial = false;
    bool HasSeenItemTutorial = false;
    bool HasSeenSecondChest = false;
    std::optional<std::string> StartingGameRecommendedByGameHub; // used by no feature, but kept
    bool HasSeenGameHub = false;
    // Phases of the tutorial in the Game House. The first one ends when the player starts a game there, and the second
    // one when he has bought the second room.
    bool HasSeenGameHubFirstPhase = false;
    bool HasSeenGameHubSecondPhase = false;

    void Fields(FieldVisitor& visit);
    static FirstTimeUserExperienceSaveState& In(ApplicationSaveState& state);
};
}

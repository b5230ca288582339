/*
 * Turns what happens to pets into analytics events, with the pet's id as a dimension where one is
 * involved.
 */
#include "Application/Scripts/Pets/PetsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
namespace
{
namespace Dimensions = AnalyticsParameters::Dimensions;

// Gives an id without text a readable placeholder.
std::string NameOf(const PetId& petId)
{
    return petId.Value.value_or("<invalid-id>");
}
}

void PetsAnalyticsController::SendPetsUnlocked()
{
    _analytics.SendEvent({"pets_unlocked"});
}

void PetsAnalyticsController::SendPetAdded(const PetId& petId)
{
    _analytics.SendEvent({"pet_added", {Dimensions::Id(NameOf(petId))}});
}

void PetsAnalyticsController::SendPrimaryPetSelected(const std::optional<PetId>& petId)
{
    // No choice at all is sent as "<no-pet>", which keeps it apart from a chosen pet whose id has
    // no text.
    _analytics.SendEvent({"pet_primary_selected", {Dimensions::Id(petId ? NameOf(*petId) : "<no-pet>")}});
}
}

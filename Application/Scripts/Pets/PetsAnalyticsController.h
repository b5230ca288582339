/*
 * Declares the service that reports pet events. It keeps only a reference to the general analytics
 * controller, which therefore has to outlive it.
 */
#pragma once

#include "Application/Scripts/Pets/PetId.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class PetsAnalyticsController final : public Service
{
public:
    explicit PetsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendPetsUnlocked();
    void SendPetAdded(const PetId& petId);
    void SendPrimaryPetSelected(const std::optional<PetId>& petId);

private:
    IAnalyticsController& _analytics;
};
}

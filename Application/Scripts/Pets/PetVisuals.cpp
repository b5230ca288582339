/*
 * Prepares a pet's model for a screen: the scaling of the base class comes first, then the
 * navigation agent is disabled.
 */
#include "Application/Scripts/Pets/PetVisuals.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"

namespace Corvalenta::Application
{
REGISTER(PetVisuals)
REGISTER(UIPetBehavior)

void UIPetBehavior::SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow)
{
    ScaledUIModel::SetupForUIWithUIScaleAndOffset(isTeaser, isRewardWindow);
    // Pets without an agent need nothing more.
    if (auto* const agent = Get<NavigationAgent>())
    {
        agent->SetEnabled(false);
    }
}
}

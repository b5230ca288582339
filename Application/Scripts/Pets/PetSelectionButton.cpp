/*
 * Fills the tile of one pet. The badge and the forwarding of clicks are set up at once, while the
 * model is loaded in a task that nobody awaits and is put into the container when it arrives.
 */
#include "Application/Scripts/Pets/PetSelectionButton.h"

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"

namespace Corvalenta::Application
{
COMPONENT(PetSelectionButton, SelectableTile, _petContainer, _newNotification)

void PetSelectionButton::Setup(const IPetConfig& petConfig, bool isNew)
{
    _newNotification->SetActive(isNew);
    GetButton().Clicked.Subscribe(this, [this] { Click.Raise(); });
    // The token is tied to the tile's destruction, so that a load still running by then can be
    // cancelled.
    ShowPet(petConfig, DestructionToken()).Forget();
}

Task<> PetSelectionButton::ShowPet(const IPetConfig& petConfig, CancellationToken ct)
{
    if (const Asset<IPetVisualsPrefab> visuals = co_await petConfig.LoadPetVisuals(ct))
    {
        visuals.KeepFor(*this);
        ShowUIModel(*_petContainer, visuals->Model(), /*isTeaser=*/false, /*isRewardWindow=*/false);
    }
}
}

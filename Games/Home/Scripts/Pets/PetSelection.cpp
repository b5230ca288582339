/*
 * Runs the screen on which the player picks a pet, from gathering the configs to storing the
 * result. The controller fills a shared handle, waits for the screen to end and then reads the
 * choice back from that handle. Within the screen, clicks only write to `SelectedPet`;
 * `OnSelected` listens to that property and redraws the buttons, the texts and the model. A model
 * loads in the background under a token that is cancelled when the selection changes, so a slow
 * load does not show up under a later choice.
 */
#include "Games/Home/Scripts/Pets/PetSelection.h"

#include "Application/Scripts/Pets/IPetVisuals.h"
#include "Application/Scripts/Pets/PetSelectionButton.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace Corvalenta::Home
{
Task<> PetSelectionController::ShowPetSelectionUI(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    const auto handle = std::make_shared<PetSelectionUIHandle>();
    handle->NewPets = *_saveState.GetCurrentState().PetsSaveState->NewPets;
    handle->AvailablePets = co_await GetAvailablePets(ct);
    // Set before the screen opens, so that it starts with the current pet. If the player closes it
    // without a click, the same value is written back below.
    handle->SelectedPet.Set(_ownedPets.PrimaryPet().Get());

    co_await _ui.AwaitUI(handle, ct);
    _ownedPets.SetPrimaryPet(handle->SelectedPet.Get());
    _ownedPets.ClearNewPets();
}

Task<std::vector<Asset<Application::IPetConfig>>> PetSelectionController::GetAvailablePets(CancellationToken ct)
{
    std::vector<Task<Asset<Application::IPetConfig>>> loads;
    for (const auto& pet : _ownedPets.Pets())
    {
        loads.push_back(_ownedPets.GetPetConfig(pet.first, ct));
    }
    std::vector<Asset<Application::IPetConfig>> configs = co_await WhenAll(std::move(loads));
    // A config that could not be loaded arrives here as null. Dropping it lets the screen
    // dereference the entries unchecked: with three owned pets and one null config, two buttons
    // appear.
    std::erase_if(configs, [](const Asset<Application::IPetConfig>& config) { return !config; });
    co_return configs;
}

namespace
{
class PetSelectionUIRoot final : public Application::UIRoot<PetSelectionUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override { co_await NextClick(_closeButton); }
    Task<> Hide(CancellationToken ct) override;

    void OnSelected(const std::optional<Application::PetId>& petId);
    Task<> ShowPet(const Application::IPetConfig& config, CancellationToken ct);
    void ClearPet();

    Ref<Button> _closeButton;
    Ref<Button> _removePetButton;
    Ref<Node> _removePetButtonBorder;
    Template<Application::PetSelectionButton> _petButtonPrefab;
    Ref<Node> _petButtonContainer;
    Ref<ModelView> _selectedPetContainer;
    Ref<Node> _shadow;
    Ref<Text> _petNameText;
    Ref<Text> _petDescriptionText;
    Ref<ScrollView> _petRotationScrollRect;
    Color _defaultRemovePetButtonColor;
    Color _selectedRemovePetButtonColor;
    Ref<Animator> _animator;

    // The raw pointers refer to configs held by the handle's `AvailablePets`, so that list must
    // not change while the screen is in use.
    std::vector<std::pair<const Application::IPetConfig*, Ref<Application::PetSelectionButton>>> _pets;
    CancellationSource _displayingPet;
};

COMPONENT(PetSelectionUIRoot, UIRoot, _closeButton, _removePetButton, _removePetButtonBorder, _petButtonPrefab,
          _petButtonContainer, _selectedPetContainer, _shadow, _petNameText, _petDescriptionText,
          _petRotationScrollRect, _defaultRemovePetButtonColor, _selectedRemovePetButtonColor, _animator)

void PetSelectionUIRoot::Init()
{
    for (const Asset<Application::IPetConfig>& config : Handle().AvailablePets)
    {
        const Application::PetId id = config->Id();
        Application::PetSelectionButton& button = _petButtonPrefab.Instantiate(*_petButtonContainer);
        // The name of the node is the text of the id, and the next line looks it up among the new
        // pets to decide on the marker.
        button.GetNode().SetName(id.Value.value_or(""));
        button.Setup(*config, std::ranges::count(Handle().NewPets, button.GetNode().Name()) > 0);
        button.Click.Subscribe(this, [this, id] { Handle().SelectedPet.Set(id); });
        _pets.emplace_back(config.Get(), button);
    }
    // Subscribed after the loop, because `OnSelected` finds the config and the buttons through
    // `_pets`.
    Handle().SelectedPet.Subscribe(this, &PetSelectionUIRoot::OnSelected);
    _removePetButton->Clicked.Subscribe(this, [this] { Handle().SelectedPet.Set(std::nullopt); });

    // One full scroll is one full turn, shifted by half a turn: 0 gives 180 degrees, 0.5 gives
    // 360, and the starting position of 0.43 gives 334.8, about 25 degrees short of a full turn.
    _petRotationScrollRect->Position().OnChange(this, [this](Vector2 position)
                                                { _selectedPetContainer->SetYaw(position.x * 360 + 180); });
    // At first, the pet looks at the player, slightly from the side.
    Get<UIElement>()->LayoutNow();
    _petRotationScrollRect->SetHorizontalPosition(0.43f);
}

void PetSelectionUIRoot::OnSelected(const std::optional<Application::PetId>& petId)
{
    const Application::IPetConfig* selected = nullptr;
    for (const auto& [config, button] : _pets)
    {
        button->SetSelectedState(config->Id() == petId);
        // The loop does not stop at a match, since the other buttons still have to lose their
        // selected state. `selected` stays null for an empty id, and also for an id whose config
        // is not in the list.
        selected = config->Id() == petId ? config : selected;
    }
    _removePetButtonBorder->SetActive(!selected);
    _removePetButton->Get<Image>()->SetColor(selected ? _defaultRemovePetButtonColor : _selectedRemovePetButtonColor);
    // Must come before `ShowPet`: it replaces the cancellation source, and a token taken earlier
    // would be cancelled at once.
    ClearPet();
    if (selected)
    {
        ShowPet(*selected, _displayingPet.Token()).Forget();
    }
}

Task<> PetSelectionUIRoot::ShowPet(const Application::IPetConfig& config, CancellationToken ct)
{
    // Without visuals the model view stays hidden, but the name and description still appear.
    if (const Asset<Application::IPetVisualsPrefab> visuals = co_await config.LoadPetVisuals(ct))
    {
        _selectedPetContainer->GetNode().SetActive(true);
        Application::ShowUIModel(*_selectedPetContainer, visuals->Model(), /*isTeaser=*/false,
                                 /*isRewardWindow=*/false);
    }
    _petNameText->Set(config.PetName());
    _petDescriptionText->Set(config.Description());
    // Finishes a punch that is still running, so that the new one does not start from a
    // half-stretched scale.
    CompleteTweens(*_selectedPetContainer);
    PunchScale(*_selectedPetContainer, {0.2f, -0.2f, 0.2f}, 0.3, 1, 0.2f).On(TimeBase::Unscaled);
    _shadow->SetActive(true);
}

void PetSelectionUIRoot::ClearPet()
{
    std::exchange(_displayingPet, {}).Cancel();
    _selectedPetContainer->GetNode().SetActive(false);
    _petNameText->Set("");
    _petDescriptionText->Set("No pet selected");
    _shadow->SetActive(false);
}

Task<> PetSelectionUIRoot::Hide(CancellationToken ct)
{
    _animator->SetTrigger("Hide");
    // Not awaited: the model shrinks while the animator plays, and only the animator decides when
    // hiding is over.
    ScaleTo(*_selectedPetContainer, 0, 0.25).On(TimeBase::Unscaled);
    co_await _animator->AwaitState();
}
}
}

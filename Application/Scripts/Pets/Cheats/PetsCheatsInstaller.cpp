/*
 * Adds a cheats page on which a tester types the id of a pet, then adds it to the inventory or
 * makes it the primary pet. The controller hands `IPetsController` to the page, whose buttons call
 * it directly.
 */
#include "Application/Scripts/Pets/Cheats/PetsCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Utils/Values/Texts.h"

namespace Corvalenta::Application
{
namespace
{
class PetsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IPetsController& pets)
    {
        // The id is read at the click, not at setup. `pets` is captured by reference and must
        // outlive the subscription.
        _addToInventoryButton->Clicked.Subscribe(this, [this, &pets] { pets.AddPet(TypedId(), /*isNewPet=*/true); });
        _setAsPrimaryPetButton->Clicked.Subscribe(this, [this, &pets] { pets.SetPrimaryPet(TypedId()); });
        // Needs no id: the empty value is what sends the pet away.
        _clearPrimaryPetButton->Clicked.Subscribe(this, [&pets] { pets.SetPrimaryPet(std::nullopt); });
    }

private:
    // Trims spaces around the text but does not check that such a pet exists.
    PetId TypedId() const { return PetId{std::string{Utils::Trim(_petIdInput->Value())}}; }

    Ref<InputField> _petIdInput;
    Ref<Button> _addToInventoryButton;
    Ref<Button> _setAsPrimaryPetButton;
    Ref<Button> _clearPrimaryPetButton;
};

COMPONENT(PetsCheatsPageUI, CheatsPageUI, _petIdInput, _addToInventoryButton, _setAsPrimaryPetButton,
          _clearPrimaryPetButton)

class PetsCheatsController final : public CheatsPageController<PetsCheatsPageUI>
{
public:
    PetsCheatsController(ICheatsController& cheats, IPetsController& pets) : CheatsPageController(cheats), _pets(pets)
    {
    }

private:
    void Setup(PetsCheatsPageUI& page) override { page.Setup(_pets); }

    IPetsController& _pets;
};
}

void PetsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<PetsCheatsController>();
}
}

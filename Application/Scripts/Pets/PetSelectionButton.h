#pragma once

#include "Application/Scripts/UI/Utils/SelectableTile.h"
#include "Engine/Reactive/Event.h"

namespace Corvalenta
{
class ModelView;
}

namespace Corvalenta::Application
{
class IPetConfig;

// The tile of one pet in a picker: the template "Application/PetSelectionButton".
class PetSelectionButton final : public SelectableTile
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<> Click;

    // The pet's model appears later, when it has been loaded.
    void Setup(const IPetConfig& petConfig, bool isNew);

private:
    Task<> ShowPet(const IPetConfig& petConfig, CancellationToken ct);

    Ref<ModelView> _petContainer;
    Ref<Node> _newNotification;
};
}

#pragma once

#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta::Application
{
class CheatsController final : public Service, public ICheatsController, public IInitializable
{
public:
    void Initialize() override { RunMenu(DestructionToken()).Forget(); }

    void RegisterCheatsPageController(ICheatsPageController& controller) override;
    void UnRegisterCheatsPageController(ICheatsPageController& controller) override;
    void SetPreferredCheatsPageUI(const ComponentType& page) override { _preferredCheatsPageUI = &page; }

private:
    Task<> RunMenu(CancellationToken ct);
    Task<> ShowPages(CancellationToken ct);

    std::vector<ICheatsPageController*> _cheatsPageControllers;
    const ComponentType* _preferredCheatsPageUI = nullptr;
    Event<> _unRegistered;
};
}

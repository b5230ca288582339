#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Sets up those pages of the developers' menu that it recognizes.
class ICheatsPageController
{
public:
    virtual bool IsSettingUpUI(const CheatsPageUI& page) const = 0;
    virtual void SetupUI(CheatsPageUI& page) = 0;

protected:
    ~ICheatsPageController() = default;
};

// Connects a feature's page in the developers' menu to the services that it needs:
//
//     class HatsCheatsController final : public CheatsPageController<HatsCheatsPageUI>
//     {
//     public:
//         HatsCheatsController(ICheatsController& cheats, IHatsController& hats);
//
//     private:
//         void Setup(HatsCheatsPageUI& page) override { page.Setup(_hats); }
//     };
template <class TPage>
class CheatsPageController : public Service, public ICheatsPageController, public IInitializable, public IDisposable
{
public:
    void Initialize() override { _cheatsController.RegisterCheatsPageController(*this); }
    void Dispose() override { _cheatsController.UnRegisterCheatsPageController(*this); }

    bool IsSettingUpUI(const CheatsPageUI& page) const final { return dynamic_cast<const TPage*>(&page) != nullptr; }
    void SetupUI(CheatsPageUI& page) final { Setup(dynamic_cast<TPage&>(page)); }

protected:
    explicit CheatsPageController(ICheatsController& cheats) : _cheatsController(cheats) {}

    virtual void Setup(TPage& page) = 0;

    ICheatsController& _cheatsController;
};

// The whole controller of a page whose `Setup` takes a single service.
template <class TPage, class TService>
class CheatsPageControllerWith final : public CheatsPageController<TPage>
{
public:
    CheatsPageControllerWith(ICheatsController& cheats, TService& service)
        : CheatsPageController<TPage>(cheats), _service(service)
    {
    }

private:
    void Setup(TPage& page) override { page.Setup(_service); }

    TService& _service;
};
}

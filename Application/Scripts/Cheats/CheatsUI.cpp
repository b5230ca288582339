#include "Application/Scripts/Cheats/CheatsUI.h"

#include "Engine/Content/Assets.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Files/Preferences.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/Toggle.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* PinnedPageKey = "Corvalenta.Application.Cheats.PinnedPage";

const std::string& NameOf(const Template<CheatsPageUI>& page)
{
    return page->GetNode().Name();
}

bool IsPinned(const Template<CheatsPageUI>& page)
{
    return NameOf(page) == Engine::Current().GetPreferences().GetText(PinnedPageKey);
}
}

COMPONENT(CheatsUI, Component, _cheatPagesDropdown, _pinToggle, _cheatsPagesContainer)

Task<> CheatsUI::Setup(std::vector<ICheatsPageController*> controllers, const ComponentType* preferredPage,
                       CancellationToken ct)
{
    _cheatsPageControllers = std::move(controllers);
    for (const auto& load : Assets::Current().LoadAll<CheatsPageUI>("CheatsPage"))
    {
        const auto page = co_await load;
        const auto isFilling = [&](const ICheatsPageController* controller)
        { return controller->IsSettingUpUI(*page); };
        if (page && std::ranges::any_of(_cheatsPageControllers, isFilling))
        {
            _pages.emplace_back(page);
        }
    }
    const bool isAnyPinned = std::ranges::any_of(_pages, &IsPinned);
    std::ranges::stable_partition(_pages, [&](const auto& page)
                                  { return isAnyPinned ? IsPinned(page) : &page->Type() == preferredPage; });

    std::vector<std::string> names;
    std::ranges::transform(_pages, std::back_inserter(names), &NameOf);
    _cheatPagesDropdown->SetOptions(std::move(names));
    _cheatPagesDropdown->Changed.Subscribe(this, &CheatsUI::ShowPage);
    _pinToggle->Changed.Subscribe(this, &CheatsUI::Pin);
    if (!_pages.empty())
    {
        ShowPage(0);
    }
}

void CheatsUI::ShowPage(int index)
{
    const Template<CheatsPageUI>& original = _pages[static_cast<std::size_t>(index)];
    _pinToggle->SetQuietly(IsPinned(original));
    Utils::DestroyChildren(*_cheatsPagesContainer);
    CheatsPageUI& page = original.Instantiate(*_cheatsPagesContainer);
    for (ICheatsPageController* controller : _cheatsPageControllers)
    {
        if (controller->IsSettingUpUI(page))
        {
            controller->SetupUI(page);
        }
    }
}

void CheatsUI::Pin(bool isPinned)
{
    Engine::Current().GetPreferences().SetText(PinnedPageKey,
                                               isPinned ? _cheatPagesDropdown->ChosenOption() : std::string());
}
}

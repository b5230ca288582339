/*
 * Fills the popup with packs and keeps it open until `_closed` is set, either by a close button or
 * by a finished purchase. Choosing a pack starts `Purchase` without waiting for it, while `Idle`
 * waits for the result.
 */
#include "Application/Scripts/BoostTokens/BoostTokensUpsellPopupUI.h"

#include "Application/Scripts/Shop/PackCard.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Utils/Scope.h"

#include <span>
#include <utility>

namespace Corvalenta::Application
{
namespace
{
constexpr PackSize SmallestOffered = PackSize::Small;
constexpr std::size_t OfferedCount = 3;
}

COMPONENT(BoostTokensUpsellPopupUIRoot, UIRoot, _closeButton, _fullScreenCloseButton, _packs)

void BoostTokensUpsellPopupUIRoot::Init()
{
    for (const Ref<Button>& button : {_closeButton, _fullScreenCloseButton})
    {
        button->Clicked.Subscribe(this, [this] { _closed.SetResult(); });
    }
    // Packs are ordered from Tiny up, so `subspan(1, 3)` picks small, medium and large out of the
    // six.
    _packs->Show(std::span{Handle().Packs}.subspan(std::to_underlying(SmallestOffered), OfferedCount), SmallestOffered,
                 [this](const ShopProductItem& pack, std::string_view letter)
                 { Purchase(pack, Handle().Source.Append(letter), DestructionToken()).Forget(); });
}

Task<> BoostTokensUpsellPopupUIRoot::Idle(CancellationToken ct)
{
    co_await _closed.Wait();
}

Task<> BoostTokensUpsellPopupUIRoot::Purchase(ShopProductItem pack, Utils::BreadCrumb packSource, CancellationToken ct)
{
    // A pack without an amount returns before the flag is touched. A second choice during a
    // purchase returns before `purchasing` exists, and so leaves the flag set.
    if (!pack.Amount || std::exchange(_isPurchasing, true))
    {
        co_return;
    }
    const Utils::Scope purchasing{[this] { _isPurchasing = false; }};
    Handle().Callbacks.OnStartPurchase(*pack.Amount, std::move(packSource));
    co_await Handle().Callbacks.OnPurchase(*pack.ProductConfig, Handle().Source, ct);
    _closed.SetResult();
}
}

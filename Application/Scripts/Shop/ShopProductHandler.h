#pragma once

#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// A service that grants one kind of product. It is registered with the shop for as long as its container lives.
template <class TProduct>
class ShopProductHandler : public Service,
                           public IShopController::IProductHandler,
                           public IInitializable,
                           public IDisposable
{
public:
    void Initialize() override { _shop.RegisterRewardHandler(*this); }
    void Dispose() override { _shop.UnregisterRewardHandler(*this); }

    bool HandlesProduct(const IShopProductConfig& product) const final
    {
        return dynamic_cast<const TProduct*>(&product) != nullptr;
    }
    Task<Owned<RewardHandler>> Handle(const IShopProductConfig& product, CancellationToken ct) final
    {
        const auto* const own = dynamic_cast<const TProduct*>(&product);
        co_return own ? co_await LoadRewardOf(*own, ct) : Owned<RewardHandler>();
    }

protected:
    explicit ShopProductHandler(IShopController& shop) : _shop(shop) {}

    // Returns the reward of the product, ready to be claimed, or an empty handler if it cannot be given.
    virtual Task<Owned<RewardHandler>> LoadRewardOf(const TProduct& product, CancellationToken ct) = 0;

    IShopController& _shop;
};
}

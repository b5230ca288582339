#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Ref.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// Shows all screens of the application and its games.
class IUIController
{
public:
    // Done when the screen has gone, also where `ct` ended it. Fails only with errors of the screen itself.
    virtual Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) = 0;

    virtual const ReadOnlyProperty<bool>& HasBlockingUIRoots() const = 0;

    // To every idle screen that handles such queries, the newest first.
    template <class TQuery>
    void SendQuery(const TQuery& query)
    {
        for (const Ref<IUIQueryHandler>& handler : QueryHandlers())
        {
            if (auto* direct = handler ? dynamic_cast<IUIDirectQueryHandler<TQuery>*>(handler.Get()) : nullptr)
            {
                direct->HandleQuery(query);
            }
        }
    }
    // One screen after the other.
    template <class TQuery>
    Task<> SendQuery(TQuery query, CancellationToken ct)
    {
        for (const Ref<IUIQueryHandler>& handler : QueryHandlers())
        {
            if (auto* awaited = handler ? dynamic_cast<IUIAwaitedQueryHandler<TQuery>*>(handler.Get()) : nullptr)
            {
                co_await awaited->HandleQuery(query, ct);
            }
        }
    }

protected:
    ~IUIController() = default;

    // Of the moment, the newest first.
    virtual std::vector<Ref<IUIQueryHandler>> QueryHandlers() const = 0;
};

// The screen's answer. One that was ended without any is an error.
template <class THandle>
Task<typename THandle::Answer> ShowUIWithResult(IUIController& ui, std::shared_ptr<THandle> handle,
                                                CancellationToken ct)
{
    co_await ui.ShowUI(handle, ct);
    if (!handle->Result())
    {
        throw std::runtime_error{"The screen " + std::string{handle->AddressableKey()} + " ended without a result."};
    }
    co_return *handle->Result();
}
}

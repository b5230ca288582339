#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"

#include <memory>
#include <stdexcept>
#include <vector>

namespace Corvalenta::Application
{
// Shows all screens of the application and its games.
class IUIController
{
public:
    // Returns when the screen has closed, even if that is because `ct` was cancelled. The call fails only with errors
    // of the screen itself.
    virtual Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) = 0;

    // Like `ShowUI`, but for a flow that continues after the screen. If the screen was cancelled, so is the flow,
    // instead of taking that for an answer of the player.
    Task<> AwaitUI(std::shared_ptr<UIHandle> handle, CancellationToken ct)
    {
        co_await ShowUI(handle, std::move(ct));
        if (handle->State() == UIState::Cancelled)
        {
            throw Cancelled{};
        }
    }

    // Like `AwaitUI`, but returns the player's answer. Throws if the screen could not be shown.
    template <class THandle>
    Task<typename THandle::Answer> ShowUIWithResult(std::shared_ptr<THandle> handle, CancellationToken ct)
    {
        co_await AwaitUI(handle, std::move(ct));
        if (!handle->Result())
        {
            throw std::runtime_error{"Unexpected empty result after UI is closed."};
        }
        co_return *handle->Result();
    }

    // Whether an open screen blocks those below it, and with them the world.
    virtual const ReadOnlyProperty<bool>& HasBlockingUIRoots() const = 0;

    // Queries go to every idle screen whose root handles their type, the newest first.
    template <class TQuery>
    void SendQuery(const TQuery& query)
    {
        for (const IdleScreen& screen : IdleScreens())
        {
            if (auto* const handler = screen.As<IUIDirectQueryHandler<TQuery>>())
            {
                handler->HandleQuery(query);
            }
        }
    }
    // Sends a query to one screen after the other, and waits for each. The handler's token is cancelled with `ct` and
    // with its screen.
    template <class TQuery>
    Task<> SendQuery(TQuery query, CancellationToken ct)
    {
        for (const IdleScreen& screen : IdleScreens())
        {
            if (auto* const handler = screen.As<IUIQueryHandler<TQuery>>())
            {
                co_await handler->HandleQuery(query, CancellationSource{screen.Token, ct}.Token());
            }
        }
    }
    // Sends a query to all screens, and returns all answers: `co_await SendQueryWithResult<int>(CountHats{}, ct)`.
    // No feature does so at present.
    template <class TResult, class TQuery>
    Task<std::vector<TResult>> SendQueryWithResult(TQuery query, CancellationToken ct)
    {
        std::vector<TResult> results;
        for (const IdleScreen& screen : IdleScreens())
        {
            if (auto* const handler = screen.As<IUIQueryHandlerWithResult<TQuery, TResult>>())
            {
                results.push_back(co_await handler->HandleQuery(query, CancellationSource{screen.Token, ct}.Token()));
            }
        }
        co_return results;
    }

protected:
    struct IdleScreen
    {
        Ref<Object> Root;
        CancellationToken Token;

        // The root of the screen as a handler. Null if it does not handle such queries, or has been destroyed in the
        // meantime.
        template <class THandler>
        THandler* As() const
        {
            return Root ? dynamic_cast<THandler*>(Root.Get()) : nullptr;
        }
    };

    ~IUIController() = default;

    // The screens that are idle now, the newest first.
    virtual std::vector<IdleScreen> IdleScreens() const = 0;
};
}

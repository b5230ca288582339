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
    // Done when the screen has gone, also where `ct` ended it. Fails only with errors of the screen itself.
    virtual Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) = 0;

    // For a flow that goes on afterwards: it ends where the screen was cancelled, instead of taking that for an answer.
    Task<> AwaitUI(std::shared_ptr<UIHandle> handle, CancellationToken ct)
    {
        co_await ShowUI(handle, std::move(ct));
        if (handle->State() == UIState::Cancelled)
        {
            throw Cancelled{};
        }
    }

    // The same with the player's answer. A screen that could not be shown is an error.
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
    // To one screen after the other. The handlers' tokens end with `ct` and with their screen.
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
    // `co_await SendQueryWithResult<int>(CountHats{}, ct)`: all answers.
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

        // Null where the root handles no such queries, or has gone meanwhile.
        template <class THandler>
        THandler* As() const
        {
            return Root ? dynamic_cast<THandler*>(Root.Get()) : nullptr;
        }
    };

    ~IUIController() = default;

    // Of the moment, the newest first.
    virtual std::vector<IdleScreen> IdleScreens() const = 0;
};
}

#pragma once

#include "Engine/Tasks/Task.h"

// Implemented by the root of a screen to receive queries of one type. Only screens that are open and idle receive
// queries.
namespace Corvalenta::Application
{
template <class TQuery>
class IUIDirectQueryHandler
{
public:
    virtual void HandleQuery(const TQuery& query) = 0;

protected:
    ~IUIDirectQueryHandler() = default;
};

template <class TQuery>
class IUIQueryHandler
{
public:
    virtual Task<> HandleQuery(TQuery query, CancellationToken ct) = 0;

protected:
    ~IUIQueryHandler() = default;
};

template <class TQuery, class TResult>
class IUIQueryHandlerWithResult
{
public:
    virtual Task<TResult> HandleQuery(TQuery query, CancellationToken ct) = 0;

protected:
    ~IUIQueryHandlerWithResult() = default;
};
}

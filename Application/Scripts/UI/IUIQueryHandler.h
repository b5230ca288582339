#pragma once

#include "Engine/Tasks/Task.h"

// What a screen's root implements to hear queries of a type. Only open and idle screens do.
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

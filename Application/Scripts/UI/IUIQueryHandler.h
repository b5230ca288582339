#pragma once

#include "Engine/Task.h"

namespace Corvalenta::Application
{
// What a screen's root implements to hear queries while it is open and idle.
class IUIQueryHandler
{
protected:
    virtual ~IUIQueryHandler() = default;
};

template <class TQuery>
class IUIDirectQueryHandler : public virtual IUIQueryHandler
{
public:
    virtual void HandleQuery(const TQuery& query) = 0;
};

template <class TQuery>
class IUIAwaitedQueryHandler : public virtual IUIQueryHandler
{
public:
    virtual Task<> HandleQuery(TQuery query, CancellationToken ct) = 0;
};
}

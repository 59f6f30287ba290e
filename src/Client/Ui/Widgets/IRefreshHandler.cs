using System;

namespace Vantro.Client.UI;

/// <summary>Draws itself anew on request.</summary>
public interface IRefreshHandler : ISceneComponent
{
    event Action<IRefreshHandler> AboutToRefreshEvent;
    event Action<IRefreshHandler> DidRefreshEvent;

    void RefreshAppearance();
}

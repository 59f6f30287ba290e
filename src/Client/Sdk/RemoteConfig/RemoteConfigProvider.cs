using System;

namespace Halvane;

public class RemoteConfigProvider
{
    /// <summary>The settings of this start are known, be they new or old.</summary>
    public event Action? OnRemoteConfigLoaded;

    public void RemoteConfigLoaded() => OnRemoteConfigLoaded?.Raise();
}

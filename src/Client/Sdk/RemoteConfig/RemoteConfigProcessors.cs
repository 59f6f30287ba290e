using System.Collections.Generic;

namespace Halvane;

public static class RemoteConfigProcessors
{
    static readonly List<IRemoteConfigProcessor> _remoteConfig = new();

    /// <summary>Takes the place of its like, which the session before has left.</summary>
    public static void AddRemoteConfigProcessor(IRemoteConfigProcessor processor)
    {
        _remoteConfig.RemoveAll(one => one.GetType() == processor.GetType());
        _remoteConfig.Add(processor);
    }

    public static IReadOnlyList<IRemoteConfigProcessor> GetAll() => _remoteConfig;
}

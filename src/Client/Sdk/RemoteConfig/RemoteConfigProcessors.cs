using System.Collections.Generic;

namespace Halvane;

public static class RemoteConfigProcessors
{
    static readonly List<IRemoteConfigProcessor> _remoteConfig = new();

    public static void AddRemoteConfigProcessor(IRemoteConfigProcessor processor)
    {
        if (!_remoteConfig.Contains(processor))
            _remoteConfig.Add(processor);
    }

    public static IReadOnlyList<IRemoteConfigProcessor> GetAll() => _remoteConfig;
}

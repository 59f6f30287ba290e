using System;

namespace Halvane;

public class ClientIdProvider : IClientIdProvider
{
    const string Key = "Halvane.Analytics.ClientGeneratedKey";

    /// <summary>Older versions kept the id elsewhere; the first that is there counts.</summary>
    static readonly string[] ClientIdCacheKeys =
        ["Halvane.Analytics.Default.ClientGeneratedKey", "Halvane.Analytics.Web.ClientGeneratedKey", Key, "Halvane.Analytics.ClientGeneratedId"];

    public ClientIdProvider(IIdGenerator idGenerator)
    {
        ClientId = Array.Find(ClientIdCacheKeys, Preferences.Has) is { } known ? Preferences.GetText(known) : idGenerator.GetUniqueId();
        Preferences.SetText(Key, ClientId);
        Preferences.Save();
    }

    public string ClientId { get; }
}

using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Picks its own settings out of what the publisher has published, and keeps them for the next start.</summary>
public interface IRemoteConfigProcessor
{
    void LoadCachedValues();
    void StoreValues();
    void ProcessRemoteConfig(JToken json);
}

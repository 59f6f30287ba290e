using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Settings of one package.</summary>
public interface IConfig
{
    string Name();
    SettingsAsset GetAsset();
    void Load(string appConfig, JToken appConfigJson);
    bool Validate();
}

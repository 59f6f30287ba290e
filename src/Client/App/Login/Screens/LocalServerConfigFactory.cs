using System;
using System.IO;

namespace Vantro.Orvex.Login;

/// <summary>Reads the addresses of a server on the developer's own network from a file in the data folder.</summary>
public class LocalServerConfigFactory
{
    public const string LocalServerConfig = "local_server.json";

    /// <summary>Has no addresses when there is no such file, or when it can't be read.</summary>
    public UrlConfig CreateCustomUrlConfig()
    {
        var file = Path.Combine(Engine.AppInfo.DataFolder, LocalServerConfig);
        if (!File.Exists(file))
            return new UrlConfig();

        try
        {
            using var json = new FullJsonIncrementalParsable(File.OpenRead(file));
            return json.ToObject<UrlConfig>() ?? throw new InvalidDataException("The file is empty.");
        }
        catch (Exception e)
        {
            Debug.LogErrorFormat("EnvironmentSelect:CreateCustomUrlConfig() Failed to parse local server config json from file {0}\nMessage {1}", file, e.Message);
            return new UrlConfig();
        }
    }
}

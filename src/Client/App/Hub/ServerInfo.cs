namespace Vantro.Client.Core;

/// <summary>The environment and the server instance that the client plays on.</summary>
public class ServerInfo
{
    public const string UnknownServerName = "Unknown";

    const int UnknownInstance = -1;

    static OrvexApp App => Hub.App;

    public ServerInfo() => Reset();

    public string EnvironmentName { get; set; } = "";
    public string InstanceName { get; set; } = "";

    /// <summary>The accounts know it, and nobody else keeps it.</summary>
    public int InstanceId
    {
        get => Hub.Initialized ? App.AccountSystem.ServerInstanceId : UnknownInstance;
        set
        {
            if (Hub.Initialized)
                App.AccountSystem.ServerInstanceId = value;
        }
    }

    public void Reset() => Set(UnknownServerName, UnknownInstance, UnknownServerName);

    public void Set(string environmentName, int instanceId, string instanceName)
    {
        EnvironmentName = environmentName;
        InstanceId = instanceId;
        InstanceName = instanceName;
    }
}

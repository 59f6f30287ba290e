using Vantro.Engine;
using Vantro.Log;
using Vantro.Networking.Core;

namespace Vantro.Client.Core;

/// <summary>The application: the services that are no scene objects, and the two server connections.</summary>
public partial class OrvexApp : App
{
    public GSServiceRegistry Services { get; } = new();
    [NotBuilt] public AccountSystem AccountSystem { get; } = new();

    /// <summary>Takes the application out of sight; it goes on running.</summary>
    [NotBuilt]
    public static void Quit()
    {
    }

    [BeforeFirstScene(0)]
    public static void InitializeLogger() =>
        Debug.Current = new Logger<OrvexLogGroups>(LoggerOutput.Kestra, (LogLevel)(-1), (OrvexLogGroups)(-1));
}

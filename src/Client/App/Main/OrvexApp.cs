using System;
using Halvane.Identity;
using Vantro.Log;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Client.Core;

/// <summary>The application: the services that are no scene objects, and the two server connections.</summary>
public partial class OrvexApp : App
{
    public GSServiceRegistry Services { get; } = new();
    public AccountSystem AccountSystem { get; } = new();
    public FeatureFlags FeatureFlags { get; } = new();
    public ActionHandlerRegistry ActionHandlerRegistry { get; } = new();
    static LanguageManager Languages => LanguageManager.Instance;
    static ErrorDialogManager Errors => Hub.ErrorDialogMan;

    /// <summary>For code that runs only while the connection stands that the service belongs to.</summary>
    public static T Service<T>() where T : class => Hub.App.Services.GetRequiredService<T>();

    /// <summary>Once, after the platform's server and before the login.</summary>
    public void InitAccountSystem()
    {
        if (AccountSystem.Ready)
        {
            Engine.Log.Error("Probable double init call: AccountSystem is already initialized.");
            return;
        }

        AccountSystem.InitializeLoginComponent(new OrvexLoginAdapter(new BasicLoggerAdapter()), Services);
        StandardAnalytics.Install();
    }

    /// <summary>How many others play on the server that ends with this program. Null when none does.</summary>
    public static Func<int>? CountGuests { get; set; }

    /// <summary>Ends the game as closing its window does.</summary>
    public static void Quit() => Loop.Quit();

    [BeforeFirstScene(0)]
    public static void InitializeLogger() =>
        Debug.Current = new Logger<OrvexLogGroups>(LoggerOutput.Kestra, (LogLevel)(-1), (OrvexLogGroups)(-1));
}

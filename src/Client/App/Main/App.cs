namespace Vantro.Client.Core;

/// <summary>Owns what every server connection needs, whichever game it serves.</summary>
public class App
{
    public IDateTimeFactory DateTimeFactory { get; } = new DateTimeFactory();
    public SaveSystem SaveSystem { get; } = new();
    public IErrorReporter ErrorReporter { get; } = new BugsnagReporter();

    /// <summary>Stores itself here when its scene has been loaded.</summary>
    public LifecycleManager? LifecycleManager { get; set; }
}

/*
 * Collects the parts and settings from which a server connection is built. The compiler demands
 * the required ones in the object initialiser; the nullable ones may stay null, and the rest have
 * defaults.
 */
namespace Vantro.Networking.Core;

/// <summary>What a server context is given; the rest it makes itself.</summary>
public class CoreDependencies
{
    public required ContextInitialiser ContextInitialiser { get; set; }
    public required ICoroutine Coroutine { get; set; }
    /// <summary>
    /// May be null, so whoever uses it has to manage without one.
    /// </summary>
    public IDataCompositor? DataCompositor { get; set; }
    public required IGSErrorHandler ErrorHandler { get; set; }
    public required IDateTimeFactory DateTimeFactory { get; set; }
    public required NetworkConfig NetworkConfig { get; set; }

    /// <summary>Shared by both servers.</summary>
    public required GSServiceRegistry ServiceRegistry { get; set; }

    public INewFlagsHandler? NewFlagsHandler { get; set; }
    public required ModelRegistry ModelRegistry { get; set; }
    public required IHttpClient HttpClient { get; set; }
    public int ErrorStatisticsSampleSize { get; set; } = 20;
    public int ErrorHistorySize { get; set; } = 50;
    public IErrorReporter? ErrorReporter { get; set; }
    public bool IncrementalJsonParsing { get; set; }
    /// <summary>
    /// Holds a DefaultJsonParser unless the initialiser sets another.
    /// </summary>
    public IJsonParser JsonParser { get; set; } = new DefaultJsonParser();
    /// <summary>
    /// Has no setter, so unlike IncrementalJsonParsing it can't be switched off from outside.
    /// </summary>
    public bool AsyncParsing => true;
}

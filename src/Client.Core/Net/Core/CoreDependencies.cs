#nullable disable
using Vantro.Client.Core;

namespace Vantro.Networking.Core;

/// <summary>What a server context is given; the rest it makes itself.</summary>
public class CoreDependencies
{
    public ContextInitialiser ContextInitialiser { get; set; }
    public ICoroutine Coroutine { get; set; }
    public IDataCompositor DataCompositor { get; set; }
    public IGSErrorHandler ErrorHandler { get; set; }
    public IDateTimeFactory DateTimeFactory { get; set; }
    public NetworkConfig NetworkConfig { get; set; }

    /// <summary>Shared by both servers.</summary>
    public GSServiceRegistry ServiceRegistry { get; set; }

    public INewFlagsHandler NewFlagsHandler { get; set; }
    public ModelRegistry ModelRegistry { get; set; }
    public IHttpClient HttpClient { get; set; }
    public int ErrorStatisticsSampleSize { get; set; } = 20;
    public int ErrorHistorySize { get; set; } = 50;
    public IErrorReporter ErrorReporter { get; set; }
    public bool IncrementalJsonParsing { get; set; }
    public IJsonParser JsonParser { get; set; }
    public bool AsyncParsing => true;
}

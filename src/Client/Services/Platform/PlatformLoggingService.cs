/*
 * Holds a logging key that can be read and replaced; being abstract, it needs a subclass.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexPlatform.Services;

[NotBuilt]
public abstract class PlatformLoggingService : GSService
{
    public string LoggingApiKey { get; set; }
}

using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Keeps sessions, passwords and keys out of whatever a tool shows or copies.</summary>
public static class ToolSecrets
{
    const string Masked = "***";

    /// <summary>Shorter ones are no keys, and would tear holes into every text.</summary>
    const int ShortestKey = 8;

    /// <summary>Secrets to hide wherever they stand, whatever that is called.</summary>
    static IEnumerable<string> Known
    {
        get
        {
            var account = Hub.Initialized ? Hub.App.AccountSystem.AccountInfo : null;
            string?[] ofPlayer = [account?.MasterSessionId, account?.InstanceSessionId, account?.AdHocPassword];
            string?[] ofGame =
            [
                Hub.Initialized ? Hub.Model.AppConfig.PlatformApiKey : null, Hub.Initialized ? Hub.App.Services.GetService<PlatformLoggingService>()?.LoggingApiKey : null, SdkHosts.MessagingToken,
                CommonConfig.GetConfig(false)?.ApiKey
            ];
            return ofPlayer.Where(static secret => !string.IsNullOrEmpty(secret)).Concat(ofGame.Where(static key => key?.Length >= ShortestKey))!;
        }
    }

    /// <param name="name">Of the member that the text comes from; empty where nobody knows.</param>
    public static string Hide(string name, string text)
    {
        // What the compiler makes of a property is called <Name>k__BackingField.
        if (SecretMask.IsSecret(name.TrimStart('<').Split('>')[0]))
            return Masked;

        return Known.Aggregate(SecretMask.Apply(text), static (shown, secret) => shown.Replace(secret, Masked));
    }
}

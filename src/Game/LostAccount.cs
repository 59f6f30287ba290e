using System;
using System.Net.Http;
using System.Text.Json.Nodes;
using Orvex.LocalServer;
using Vantro.Engine.Login;
using Vantro.Engine.Login.Core;
using Vantro.Orvex.Login;

namespace Vantro.Game;

/// <summary>A folder whose settings or key are damaged no longer knows its player. The account still stands on the folder's own server, and can be played on.</summary>
internal static class LostAccount
{
    /// <summary>The window is still dark. Whoever isn't asked now is asked at the next start.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    /// <param name="own">The server that this game has started.</param>
    /// <param name="asks">Whether the player wants what the text says.</param>
    public static void Offer(ServerAddress own, Func<string, bool> asks)
    {
        var stored = new Version3Account(new UserPrefsAdapter(), new EarlyLog());
        IAccountInfo? known = null;
        if (!stored.TryLoad(ref known) && Open(own) is { } opened
            && asks(ProgramTexts.LostAccount($"{opened["instance_account"]!["name"]}")))
        {
            stored.TrySave(new AccountInfo
            {
                MasterAccountId = (string)opened["instance_account"]!["master_id"]!, ServerInstanceId = (int)opened["instance_account"]!["instance_id"]!, AuthSource = LoginSequence.AuthSource,
                AdHocUsername = (string)opened["ad_hoc_username"]!, AdHocPassword = (string)opened["ad_hoc_password"]!,
            });
        }
    }

    /// <summary>Null for a folder that has begun no account.</summary>
    private static JsonNode? Open(ServerAddress own)
    {
        using var http = new HttpClient { Timeout = s_patience };
        using var request = new HttpRequestMessage(HttpMethod.Post, own.Url + "/accounts/v1/own_account");
        request.Headers.Add("X-Api-Key", own.OwnKey);
        try
        {
            using var reply = http.Send(request);
            return JsonNode.Parse(reply.Content.ReadAsStream()) is { } opened && opened["instance_account"] != null ? opened : null;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            Engine.Log.Warning($"The folder's server doesn't say which account it began: {e.Message}");
            return null;
        }
    }

    /// <summary>The client's own log opens later.</summary>
    private sealed class EarlyLog : ILoggerAdapter
    {
        public event Action<LogLevel, string> LogUpdatedEvent
        {
            add { }
            remove { }
        }

        public bool IsLogAllowed(LogLevel level) => level > LogLevel.Warning;

        public void LogMessage(LogLevel level, string message) => Engine.Log.Warning(message);
    }
}

using System;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Settings;

/// <summary>Answers the first two requests of a client that starts: where the servers are, and how the client is configured.</summary>
[Route("GET /settings/{document}")]
internal sealed class SettingsDocument(Platform platform, ServerAddress address, ClientConfiguration configuration) : PlatformHandler(platform)
{
    private const string ConfigurationPrefix = "CLIENTCONFIG-";

    protected override Reply Handle(Call call) => Reply.Json(
        call.Path["document"].StartsWith(ConfigurationPrefix, StringComparison.Ordinal) ? configuration.Read() : Addresses()).Cached();

    // The client replaces the letters of the websocket scheme everywhere in a push address: they must not occur in its path.
    // {0} is the server instance in three figures; of the bundles {0} is the version and {1} the platform.
    private JsonObject Addresses()
    {
        var http = address.Url;
        var socket = "ws" + http["http".Length..];
        return new JsonObject
        {
            ["accounts"] = http + "/accounts",
            ["payments"] = http + "/payments",
            ["services"] = http + "/contents",
            ["gateway"] = http + "/gateway",
            ["game"] = http + "/game/{0}",
            ["events"] = socket + "/push/{0}",
            ["chat_service"] = http + "/chat",
            ["chat_gateway"] = socket + "/chat-push",
            ["logging_url"] = http + "/logging",
            ["logging_key"] = address.ApiKey,
            ["rum_url"] = http + "/sdk/traces",
            ["assets"] = http + "/bundles/{0}/{1}",
            ["liveops_assets"] = http + "/pictures/{0}",
            ["liveops_videos"] = http + "/videos/{0}",
            ["frame_avatar_assets"] = http + "/portraits/{0}",
        };
    }
}

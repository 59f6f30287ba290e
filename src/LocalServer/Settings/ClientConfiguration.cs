using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Settings;

/// <summary>content/server/client_configuration.json, read anew for each request: edit it and start the client again.</summary>
internal sealed class ClientConfiguration(LocalServerOptions options, ServerAddress address)
{
    private readonly string _file = Path.Combine(options.ContentFolder, "server", "client_configuration.json");

    /// <summary>When set, the client hears that only versions matching this expression may play.</summary>
    public string? SupportedVersions { get; set; }

    /// <summary>The share of all sessions that send their traces, from 0 to 1.</summary>
    public float TracedSessions { get; set; }

    /// <summary>What is on beside the features that the file names.</summary>
    public HashSet<string> ExtraFeatures { get; } = [];

    /// <summary>From this level on a player sees the super highways, and may fly them.</summary>
    public int HighwaysFromLevel => (int)Parse()["features_config"]!["super_highways_visibility_min_level"]!;

    public int LongestChatLine => (int)Parse()["chat_config"]!["message_char_limit"]!;

    public JsonObject Read()
    {
        var configuration = Parse();
        configuration["features_config"]!["rum"] = new JsonObject
        {
            ["rum_username"] = "player", ["rum_password"] = "", ["max_transport_errors"] = 100, ["compression"] = true, ["probability"] = TracedSessions,
        };
        configuration["features_config"]!["account_deletion_link"] = address.Url + "/pages/account";
        foreach (var feature in ExtraFeatures)
        {
            configuration["features_config"]!["enabled_features"]!.AsArray().Add(feature);
        }

        if (SupportedVersions != null)
        {
            configuration["update_config"]!["appstore_urls"] = new JsonObject { ["android"] = address.Url + "/pages/update" };
            configuration["update_config"]!["supported_versions"] = new JsonObject { ["android"] = new JsonArray(SupportedVersions) };
        }

        return configuration;
    }

    private JsonObject Parse()
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(_file), documentOptions: new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip })!.AsObject();
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{_file}({exception.LineNumber + 1}): {exception.Message}", exception);
        }
    }
}

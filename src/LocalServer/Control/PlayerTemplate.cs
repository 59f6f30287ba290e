using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.LocalServer.Control;

/// <summary>How far somebody has got, as testers keep it in the files of their templates.</summary>
internal sealed record PlayerTemplate
{
    private static readonly JsonSerializerOptions s_options = new(JsonSerializerDefaults.Web);

    /// <summary>The level of the player and of Operations.</summary>
    public int PlayerLevel { get; init; } = 1;

    /// <summary>Whether the player's stores are full.</summary>
    [JsonPropertyName("free_resources")]
    public bool FreeResources { get; init; }

    /// <summary>Whether nobody may attack the station.</summary>
    public bool UseSafeMode { get; init; }

    /// <summary>Whether the player also has what the modules and the research ask for.</summary>
    public bool CompleteDependencies { get; init; }

    public Listed<Module> Modules { get; init => field = value ?? new(); } = new();

    public Listed<Research> Researches { get; init => field = value ?? new(); } = new();

    public Listed<Officer> Officers { get; init => field = value ?? new(); } = new();

    /// <exception cref="JsonException">It is no template.</exception>
    public static PlayerTemplate Read(string json) => JsonSerializer.Deserialize<PlayerTemplate>(json, s_options) ?? throw new JsonException();

    /// <summary>What is written by hand may have holes.</summary>
    internal sealed record Listed<T>
    {
        public List<T> Data { get; init => field = value?.FindAll(static entry => entry != null) ?? []; } = [];
    }

    internal sealed record Module(long ModuleId, int Level = 1);

    internal sealed record Research(long ResearchId, int Level = 1, bool CompleteDependencies = false);

    internal sealed record Officer(long OfficerId, int Level = 1, int Rank = 1);
}

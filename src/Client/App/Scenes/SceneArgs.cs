using System.Collections.Generic;

namespace Vantro.Client.SceneManagement;

/// <summary>What a section is opened with, each thing under the key that both sides know.</summary>
public class SceneArgs
{
    readonly Dictionary<string, SceneData?> _args = new();

    public bool HasArgs => _args.Count > 0;

    public SceneData? this[string key]
    {
        get => _args.GetValueOrDefault(key);
        set => _args[key] = value;
    }

    public bool HasKey(string key) => _args.ContainsKey(key);

    public override string ToString() => $"[SceneArgs] = {string.Join(", ", _args)}";
}

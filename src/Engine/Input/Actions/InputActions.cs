using System.Collections.Generic;
using System.Text.Json;

namespace Vantro.Engine.Input;

/// <summary>An authored set of actions, with the player's own keys as one text to save.</summary>
public sealed class InputActions : SettingsAsset
{
    [Stored] private List<InputAction> actions = [];

    public IReadOnlyList<InputAction> Actions => actions;

    /// <summary>Sets them, for actions that are made by code.</summary>
    public void Set(List<InputAction> all) => actions = all;

    public InputAction? Find(string name) => actions.Find(action => action.Name == name);

    public string SaveOverrides()
    {
        var chosen = new List<Override>();
        foreach (var action in actions)
        {
            for (var i = 0; i < action.Bindings.Count; i++)
            {
                var binding = action.Bindings[i];
                if (binding.OverridePath is not null || binding.OverrideInteractions is not null)
                {
                    chosen.Add(new Override(action.Name, IdOf(action, i), binding.OverridePath, binding.OverrideInteractions, null));
                }
            }
        }

        return JsonSerializer.Serialize(new Saved(chosen));
    }

    /// <summary>Takes the place of all earlier choices. Entries for bindings that no longer exist are left out.</summary>
    /// <exception cref="JsonException">The text isn't one of <see cref="SaveOverrides"/>; nothing has changed.</exception>
    public void LoadOverrides(string json)
    {
        var saved = JsonSerializer.Deserialize<Saved>(json)?.bindings ?? [];
        RemoveOverrides();
        foreach (var action in actions)
        {
            for (var i = 0; i < action.Bindings.Count; i++)
            {
                var id = IdOf(action, i);
                if (saved.Find(o => o.id == id) is { } choice)
                {
                    (action.Bindings[i].OverridePath, action.Bindings[i].OverrideInteractions) = (choice.path, choice.interactions);
                }
            }
        }
    }

    public void RemoveOverrides()
    {
        foreach (var action in actions)
        {
            foreach (var binding in action.Bindings)
            {
                (binding.OverridePath, binding.OverrideInteractions) = (null, null);
            }
        }
    }

    private static string IdOf(InputAction action, int index) =>
        action.Bindings[index].Id is { Length: > 0 } id ? id : $"{action.Name}/{index}";

    // The members are named as the saved text has them.
    private sealed record Saved(List<Override> bindings);

    private sealed record Override(string action, string id, string? path, string? interactions, string? processors);
}

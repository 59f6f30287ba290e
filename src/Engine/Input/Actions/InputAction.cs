using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>Something that the player can do, whatever key stands for it. It is heard while it is enabled.</summary>
public sealed class InputAction
{
    private static readonly List<InputAction> Listening = [];

    [Stored] public string Name = "";

    [Stored] public List<InputBinding> Bindings = [];

    [Stored] private string id = "";

    /// <summary>A key of the action went down.</summary>
    public event Action<InputAction>? Performed;

    /// <summary>The last key of the action went up.</summary>
    public event Action<InputAction>? Cancelled;

    /// <summary>Authored, or made from the name.</summary>
    public Guid Id => Guid.TryParse(id, out var authored)
        ? authored
        : new Guid(System.Security.Cryptography.MD5.HashData(System.Text.Encoding.UTF8.GetBytes(Name)));

    public bool IsEnabled => Listening.Contains(this);

    /// <summary>From -1 to 1 for keys, notches for the wheel.</summary>
    public float Value { get; private set; }

    public void Enable()
    {
        if (!IsEnabled)
        {
            Listening.Add(this);
        }
    }

    public void Disable()
    {
        Listening.Remove(this);
        Value = 0;
    }

    internal static void StepAll() => Pass.Over(Listening, static action => action.Step());

    internal static void DisableAll()
    {
        while (Listening.Count > 0)
        {
            Listening[^1].Disable();
        }
    }

    private void Step()
    {
        var value = 0f;
        foreach (var binding in Bindings)
        {
            value += binding.IsComposite ? 0 : binding.Read();
        }

        var (was, now) = (Value != 0, value != 0);
        Value = value;
        try
        {
            if (now && !was)
            {
                Performed?.Raise(this);
            }
            else if (was && !now)
            {
                Cancelled?.Raise(this);
            }
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }
}

using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Behaviour
{
    private readonly List<Toggle> members = [];

    /// <summary>Whether the player may turn the last one off.</summary>
    [Stored] private bool allowNone;

    public IReadOnlyList<Toggle> Members => members;

    public bool AllowNone { get => allowNone; set => allowNone = value; }

    /// <summary>The one that is on, or null.</summary>
    public Toggle? Active => members.Find(static t => t.IsOn);

    /// <summary>Turns all off, whatever <see cref="AllowNone"/> says.</summary>
    public void Clear()
    {
        var allowed = allowNone;
        allowNone = true;
        foreach (var toggle in members.ToArray())
        {
            toggle.IsOn = false;
        }

        allowNone = allowed;
    }

    /// <summary>Whether it is the last one that is on and has to stay so.</summary>
    internal bool Keeps(Toggle toggle) => !allowNone && members.Contains(toggle) && members.TrueForAll(t => !t.IsOn || ReferenceEquals(t, toggle));

    internal void Add(Toggle toggle)
    {
        if (!members.Contains(toggle))
        {
            members.Add(toggle);
            if (toggle.IsOn)
            {
                TurnOthersOff(toggle, tell: true);
            }
        }
    }

    internal void Remove(Toggle toggle) => members.Remove(toggle);

    internal void TurnOthersOff(Toggle on, bool tell)
    {
        for (var i = members.Count - 1; i >= 0; i--)
        {
            if (i < members.Count && !ReferenceEquals(members[i], on) && members[i].IsOn)
            {
                if (tell)
                {
                    members[i].IsOn = false;
                }
                else
                {
                    members[i].SetQuietly(false);
                }
            }
        }
    }
}

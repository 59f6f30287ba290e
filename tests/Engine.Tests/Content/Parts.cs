/*
 * Small behaviours, settings and values that the loader tests write as XML elements, each showing
 * one shape of stored field: private, inherited, optional, nested, listed or referring. The loader
 * fills the fields marked Stored, and read-only properties let the tests look at the private ones.
 * Names of types and fields are part of the authored texts and of expected messages, so renaming
 * one breaks tests.
 */
using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.Engine.Tests.Content;

internal enum Mood
{
    Calm,
    Busy,
}

/// <summary>
/// Twins has an enumeration of the same name, so the short name Phase must be refused as ambiguous.
/// </summary>
internal enum Phase
{
    New,
}

internal abstract class GaugeBase : Behaviour
{
    /// <summary>
    /// Private and in a base class, yet written as limit="9" on a Gauge; 5 holds where nothing is
    /// written.
    /// </summary>
    [Stored] private float _limit = 5;

    public float Limit => _limit;
}

internal sealed class Gauge : GaugeBase
{
    [Stored] public string Title = "none";
    [Stored] public Mood Mood;
    [Stored] public Vector2 Range;
    [Stored] public Color Tint;
    [Stored] public List<float> Steps = [];
    [Stored] public List<Mark> Marks = [];
    /// <summary>
    /// Optional keeps an empty picture from being reported as an unwired reference.
    /// </summary>
    [Stored(Optional = true)] public Sprite? Picture;
    [Stored] public Level Level;

    /// <summary>
    /// Notes how many roots the scene has at this moment, which shows whether the whole scene stood
    /// before the first object came to life.
    /// </summary>
    protected override void OnCreated() => Seen.Add($"{Name} among {SceneObject.Scene!.Roots.Count}");

    /// <summary>
    /// Shared by all gauges and never emptied here; the tests clear it before they begin.
    /// </summary>
    public static List<string> Seen { get; } = [];
}

/// <summary>
/// Has a single stored field, so the bare text Level="7" is enough to fill it.
/// </summary>
internal struct Level
{
    [Stored] private int _value;

    public readonly int Value => _value;
}

internal sealed class Mark
{
    [Stored] public string Text = "";
    [Stored] public Gauge? At;
}

internal sealed class Panel : Behaviour
{
    /// <summary>
    /// The field name matters: without an attribute, an object called mainGauge is looked for.
    /// </summary>
    [Stored] private Gauge? _mainGauge;
    [Stored] private Gauge? _other;
    [Stored] private SceneObject[] _rows = [];

    public Gauge? MainGauge => _mainGauge;

    public Gauge? Other => _other;

    public SceneObject[] Rows => _rows;
}

internal sealed class Tuning : SettingsAsset
{
    [Stored] public int Speed;
    [Stored(Optional = true)] public Tuning? Next;
}

internal sealed class Notice : Behaviour
{
    [Stored, TextId] private string _text = "";
    [Stored] private Tuning? _tuning;

    public string Text => _text;

    public Tuning? Tuning => _tuning;
}

internal sealed class Dial : Behaviour
{
    [Stored] private Tuning _tuning = null!;

    public Tuning Tuning => _tuning;
}

internal sealed class Lamp : Behaviour
{
    [Stored] private Animator? _animator;

    public Animator? Animator => _animator;

    internal enum Light
    {
        Off,
        Low = 4,
        Full = 9,
    }
}

/// <summary>Tells its animator numbers that are members, numbers that may be, and numbers.</summary>
internal sealed class Beacon : Behaviour
{
    private static readonly int Glow = NameHash.Of("Glow");
    /// <summary>
    /// Hides the enumeration Mood within expressions of this class, which is why Feel has to write
    /// Content.Mood.Busy.
    /// </summary>
    private static readonly int Mood = NameHash.Of("Mood");
    private static readonly int IsBusy = NameHash.Of("IsBusy");
    private static readonly int Ships = NameHash.Of("Ships");

    [Stored] private Animator _animator = null!;

    internal void Shine(Lamp.Light light) => _animator.SetInteger(Glow, (int)light);

    internal void Feel(Mood? mood, int ships)
    {
        // An unknown mood is told as -1, which no member has: null gives -1, Calm 0 and Busy 1.
        // The flag below is 0 for null as well as for Calm.
        _animator.SetInteger(Mood, mood is { } known ? (int)known : -1);
        _animator.SetInteger(IsBusy, mood == Content.Mood.Busy ? 1 : 0);
        _animator.SetInteger(Ships, ships);
    }
}

internal sealed class Notices : Behaviour
{
    [Stored] public Tuning[] Tunings = [];
}

internal sealed class Switch : Behaviour;

/// <summary>
/// Keeps the identifier in a base class, so the attributes on Caption have to find a private field
/// that Caption inherits.
/// </summary>
internal abstract class Named : Behaviour
{
    [Stored] private string m_identifier = "";

    public string Identifier => m_identifier;
}

[TextId("m_category", KeyField = "m_identifier"), WritesTexts("m_identifier")]
internal sealed class Caption : Named
{
    [Stored] private string m_category = "";

    public string Category => m_category;
}

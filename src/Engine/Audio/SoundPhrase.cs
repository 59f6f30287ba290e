namespace Vantro.Engine;

/// <summary>Notes with a name, so that others can play them as "@T1", or an octave higher as "@T1+12".</summary>
public sealed class SoundPhrase
{
    [Stored] public string Name = "";
    [Stored] public string Notes = "";
}

namespace Vantro.Engine;

/// <summary>A tone that the parts of a piece of music play by its name.</summary>
public sealed class Instrument : SoundTone
{
    [Stored] public string Name = "";

    [Stored] public SoundRole Role;
}

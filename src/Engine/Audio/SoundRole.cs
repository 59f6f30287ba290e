namespace Vantro.Engine;

/// <summary>What a voice does in a piece of music. The build listens to how the three with a task go together.</summary>
public enum SoundRole
{
    /// <summary>Free to come and go: figures, bells, drums.</summary>
    Colour,
    Melody,
    Harmony,
    Bass,
}

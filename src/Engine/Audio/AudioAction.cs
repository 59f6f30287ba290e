namespace Vantro.Engine;

/// <summary>What an audio event asks of those that listen to it.</summary>
public enum AudioAction
{
    PlaySound = 0,
    StopSound = 1,
    PauseSound = 2,
    ResumeSound = 3,

    /// <summary>The parameter is the volume.</summary>
    SetVolume = 4,

    /// <summary>The parameter names the part that an <see cref="AudioSwitch"/> plays from now on.</summary>
    SetSwitch = 5,

    /// <summary>Silences everything, whoever listens.</summary>
    StopAll = 21,
}

namespace Vantro.Engine;

/// <summary>What an audio event asks of those that listen to it. The numbers are those of stored effect graphs.</summary>
public enum AudioAction
{
    PlaySound = 0,
    StopSound = 1,
    PauseSound = 2,
    ResumeSound = 3,

    /// <summary>The parameter is the volume.</summary>
    SetVolume = 4,

    /// <summary>The parameter is the speed, 1 as it was made.</summary>
    SetPitch = 5,

    /// <summary>The parameter names the part that an <see cref="AudioSwitch"/> plays from now on.</summary>
    SetSwitch = 6,

    /// <summary>Sets a number that an <see cref="AudioParameter"/> of the event follows.</summary>
    SetParameter = 7,
    SetPan = 10,

    /// <summary>The parameter names a snapshot of an <see cref="AudioPresets"/>.</summary>
    AddPreset = 11,
    RemovePreset = 12,

    /// <summary>Muffles the sound.</summary>
    SetFilter = 13,
    SetFadeIn = 19,

    /// <summary>Silences everything, whoever listens.</summary>
    StopAll = 21,
    SetVolumeProperty = 31,
    SetPitchProperty = 32,

    /// <summary>Sets a number that each <see cref="AudioParameter"/> of this name follows.</summary>
    SetGlobalParameter = 36,
    SetGlobalSwitch = 37,
}

using Vantro.Engine;

namespace Vantro.Client.Audio;

/// <summary>Lets the player turn the music off, and the game change it.</summary>
public class MusicController : MuteController<MusicController>
{
    const string MusicEvent = "music";

    /// <summary>What lies over a piece of music, such as the threat of a place.</summary>
    const string LayerEvent = "music_layer";

    [Stored] AudioSwitch _musicComp;

    protected override string MuteSettingKey => "options/mute_music_setting";
    protected override AudioComponent[] Muted => [_musicComp];

    /// <summary>What lay over the last piece ends with it.</summary>
    /// <param name="switchName">A part of the music.</param>
    public void SwitchTo(string switchName) => Play(switchName);

    /// <inheritdoc cref="SwitchTo"/>
    public static void Play(string switchName)
    {
        if (AudioManager.Instance == null)
            return;

        AudioManager.Instance.Post(MusicEvent, AudioAction.SetSwitch, switchName);
        AudioManager.Instance.Post(LayerEvent, AudioAction.StopSound);
    }
}

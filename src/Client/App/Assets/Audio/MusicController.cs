using Vantro.Engine;

namespace Vantro.Client.Audio;

/// <summary>Lets the player turn the music off, and the game change it.</summary>
public class MusicController : MuteController<MusicController>
{
    public const string MusicEvent = "music";

    [Stored] AudioSwitch _musicComp;

    protected override string MuteSettingKey => "options/mute_music_setting";
    protected override AudioComponent[] Muted => [_musicComp];

    /// <param name="switchName">A part of the music.</param>
    public void SwitchTo(string switchName)
    {
        if (AudioManager.Instance != null)
            AudioManager.Instance.Post(MusicEvent, AudioAction.SetSwitch, switchName);
    }
}

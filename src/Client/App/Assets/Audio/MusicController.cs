using Vantro.Engine;

namespace Vantro.Client.Audio;

/// <summary>Lets the player turn the music off.</summary>
public class MusicController : MuteController<MusicController>
{
    [Stored] AudioSwitch _musicComp;

    protected override string MuteSettingKey => "options/mute_music_setting";
    protected override AudioComponent[] Muted => [_musicComp];
}

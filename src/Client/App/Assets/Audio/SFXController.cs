namespace Vantro.Client.Audio;

/// <summary>Lets the player have quiet: all sounds but the music.</summary>
public class SFXController : MuteController<SFXController>
{
    [Stored] AudioGroup[] sfxGroupComponents = [];

    protected override string MuteSettingKey => "options/mute_sfx_setting";
    protected override AudioComponent[] Muted => sfxGroupComponents;
}

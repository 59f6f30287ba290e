namespace Vantro.Client.Settings.Runtime;

/// <summary>Whether the game fills the screen. Until the player chooses, the window stays as the game was started.</summary>
public class FullscreenUserSetting : NumberUserSetting<FullScreenMode>
{
    static readonly FullScreenMode StartedIn = Display.Mode;

    public override FullScreenMode GetDefault() => StartedIn;
    protected override FullScreenMode GetRawSetting() => Display.Mode;
    protected override void SetRawSetting(FullScreenMode value) => Display.Mode = value;
    protected override FullScreenMode LoadRawSetting() => Display.IsModeGiven ? Display.Mode : base.LoadRawSetting();

    protected override void SaveRawSetting(FullScreenMode value)
    {
        Display.IsModeGiven = false;
        base.SaveRawSetting(value);
    }
}

namespace Vantro.Client.Settings.Runtime;

/// <summary>
/// How many pictures of the display a frame waits for. Phones always wait for one; a desktop would show torn frames without.
/// </summary>
public class VSyncCountUserSetting : NonSerializableUserSetting<int>
{
    public override int GetDefault() => 1;
    protected override int GetRawSetting() => Quality.VerticalSync;
    protected override void SetRawSetting(int value) => Quality.VerticalSync = value;
}

using System.Globalization;

namespace Vantro.Client.Settings.Runtime;

/// <summary>How many pixels the game draws. A window has the size that the player gave it; the whole screen has the stored one.</summary>
public class ResolutionUserSetting : BaseUserSetting<Resolution>
{
    public override Resolution GetDefault() => GetCurrentWindowedResolution();

    public Resolution GetCurrentWindowedResolution() => new(Screen.Width, Screen.Height, Display.Current.RefreshRate);

    public static string ResolutionToString(Resolution resolution) => string.Create(CultureInfo.InvariantCulture, $"{resolution.Width}x{resolution.Height}");

    public Resolution ParseResolution(string text)
    {
        string[] sides = RemoveRefreshRateString(text ?? "").Replace(" ", "").Split('x');
        return sides.Length == 2 && TryRead(sides[0], out int width) && TryRead(sides[1], out int height) ? new Resolution(width, height) : GetDefault();
    }

    /// <summary>What stands behind the at sign.</summary>
    public static string RemoveRefreshRateString(string text) => text.Split('@')[0];

    protected override Resolution GetRawSetting() => GetCurrentWindowedResolution();
    protected override void SetRawSetting(Resolution value) => Display.Resize(value.Width, value.Height);
    protected override void SaveRawSetting(Resolution value) => Preferences.SetText(_key, ResolutionToString(value));

    protected override Resolution LoadRawSetting() => Display.Mode == FullScreenMode.Windowed || !Preferences.Has(_key)
        ? GetDefault()
        : ParseResolution(Preferences.GetText(_key));

    static bool TryRead(string text, out int side) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out side) && side > 0;
}

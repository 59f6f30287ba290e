namespace Vantro.Client.UI;

/// <summary>The paddings of a kind of display, by how it is held.</summary>
public abstract class BaseSafeframeSetting
{
    [Stored] SafeframePadding _landscapePadding;
    [Stored] SafeframePadding _portraitPadding;

    public SafeframePadding Padding => ScreenManager.IsInPortraitOrientation ? _portraitPadding : _landscapePadding;
}

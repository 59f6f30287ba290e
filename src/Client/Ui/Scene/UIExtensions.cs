namespace Vantro.Client.Core;

public static class UIExtensions
{
    /// <summary>Lays the element out at once, for whoever has to know its size in this very frame.</summary>
    public static void ForceRelayout(this SizeFitter fitter) => UiLayout.RebuildNow(fitter.UiTransform!);
}

using Vantro.Engine.Ui;

namespace Vantro.Client.Core;

public static class UIExtensions
{
    /// <summary>For who has to know the size in this very frame.</summary>
    public static void ForceRelayout(this SizeFitter fitter) => UiLayout.RebuildNow(fitter.UiTransform!);
}

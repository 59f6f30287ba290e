using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Shows its element smaller when that grows higher than the one around it has room for. The corner or edge at which it hangs stays where it is.</summary>
public class ShrinkToHeight : Behaviour
{
    /// <summary>What has to stay free above and below, together.</summary>
    [Stored] float _free;

    protected override void OnEnabled()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled() => Screen.Resized -= Fit;
    protected override void OnRectChanged() => Fit();

    void Fit()
    {
        if (UiTransform is not { Parent: RectTransform around } area)
            return;
        var scale = Math.Clamp((around.Size.Y - _free) / Math.Max(1, area.Size.Y), 0.1f, 1);
        area.LocalScale = new Vector3(scale, scale, 1);
    }
}

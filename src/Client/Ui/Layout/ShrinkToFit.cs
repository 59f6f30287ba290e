using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Shows something of a fixed width smaller where its place is narrower.</summary>
public class ShrinkToFit : Behaviour
{
    [Stored] RectTransform _content;

    protected override void OnEnabled() => Fit();
    protected override void OnRectChanged() => Fit();

    void Fit()
    {
        var scale = Math.Clamp(UiTransform!.Size.X / Math.Max(1, _content.Size.X), 0.1f, 1);
        _content.LocalScale = new Vector3(scale, scale, 1);
    }
}

using System;

namespace Vantro.Client.Core;

/// <summary>A slider that only shows how far something is, with a number if it has a label.</summary>
public class LoadingBar : Behaviour
{
    [Stored] Slider _slider;
    [Stored] Label _textPercentage;

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float FillPercentage { get => _slider.Value; set => _slider.Value = Math.Clamp(value, 0, 1); }

    protected override void OnLateUpdate() => _textPercentage.Text = MathUtils.Round(_slider.Value * 100) + "%";
}

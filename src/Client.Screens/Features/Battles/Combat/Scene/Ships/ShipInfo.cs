using System;
using System.Globalization;

namespace Vantro.Orvex.Combat;

/// <summary>A ship's hull as a bar from green to red, and in thousands of points.</summary>
public class ShipInfo : Behaviour
{
    const string HpText = "{0}K  /  {1}K  HP";

    static readonly Color Empty = new(1, 0, 0);
    static readonly Color Full = new(0, 1, 0);

    [Stored] public Label Hp;
    [Stored] public Graphic SliderImage;
    [Stored] public Slider Slider;

    /// <summary>Shows the health in thousands; the maximum is above 0.</summary>
    public void UpdateHealthBar(float health, float maxHealth)
    {
        (Slider.Max, Slider.Value) = (maxHealth, health);
        var share = Math.Clamp(health / maxHealth, 0, 1);
        SliderImage.Color = Empty * (1 - share) + Full * share;
        Hp.Text = string.Format(CultureInfo.InvariantCulture, HpText, health, maxHealth);
    }
}

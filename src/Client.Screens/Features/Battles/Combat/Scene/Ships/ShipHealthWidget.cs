using System.Globalization;

namespace Vantro.Orvex.Combat;

/// <summary>What is left of a ship's hull, and a mark once that is nothing.</summary>
public class ShipHealthWidget : Widget<ShipStatsContext>
{
    [Stored(Optional = true)] Label? _numberText;
    [Stored] Image _healthBar;
    [Stored(Optional = true)] Graphic? _destroyedIndicator;

    /// <param name="percentage">From 0 to 1.</param>
    public void ShowHealth(float percentage, long HPValue)
    {
        _healthBar.FillAmount = percentage;
        if (_numberText != null)
            _numberText.Text = HPValue.ToString(CultureInfo.InvariantCulture);
        if (_destroyedIndicator != null)
            _destroyedIndicator.SceneObject.SetActive(HPValue <= 0);
    }
}

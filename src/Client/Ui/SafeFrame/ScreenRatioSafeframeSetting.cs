using System.Globalization;

namespace Vantro.Client.UI;

public class ScreenRatioSafeframeSetting : BaseSafeframeSetting
{
    /// <summary>Whole times that the height goes into the width.</summary>
    [Stored] float _ratio;

    public float Ratio => _ratio;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{_ratio} => {Padding}");
}

namespace Vantro.Client.UI;

/// <summary>The looks that a button can have. The values are those of its animator.</summary>
public enum ButtonAppearanceType
{
    Unknown = -1,
    Primary, Secondary, Tertiary, Help, Gold, Red, Cyan, CyanDiamond, GoldDiamond, YellowDiamond, RedDiamond, Magenta
}

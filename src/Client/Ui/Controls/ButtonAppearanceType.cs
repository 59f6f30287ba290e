namespace Vantro.Client.UI;

/// <summary>The values are those of the button's animator.</summary>
public enum ButtonAppearanceType
{
    Unknown = -1,
    Primary, Secondary, Tertiary, Help, Gold, Red, Cyan, CyanDiamond, GoldDiamond, YellowDiamond, RedDiamond, Magenta
}

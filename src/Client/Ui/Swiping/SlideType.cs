namespace Vantro.Client.UI;

/// <summary>The side to which a panel opens.</summary>
public enum SlideType
{
    ExpandLeft = 0, ExpandRight = 1, ExpandUp = 2, ExpandDown = 3
}

namespace Vantro.Client.Tools;

/// <summary>How a <see cref="BarGraphUI"/> looks. Lengths are in the units of its screen.</summary>
public class BarGraphUIConfig
{
    public int MaxValueCount = 50;

    /// <summary>The value at which a bar reaches the top of the graph.</summary>
    public float MaxDisplayedValue = 600;

    /// <summary>Where the line is. What is above it is bad.</summary>
    public float MaxGoodValue = 370;
    public Color ColourOK = new(0, 1, 0);
    public Color ColourBad = new(1, 0, 0);
    public Color ColourMaxLine = new(1, 1, 0);
    public float BarInbetweenMargin = 2;
    public float BarWidth = 4;
    public float GraphTopBottomPadding = 4;
    public float MaxValueLineHeight = 1;
}

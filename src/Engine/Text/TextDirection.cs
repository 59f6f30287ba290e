namespace Vantro.Engine.Text;

public enum TextDirection
{
    /// <summary>Each paragraph follows its first letter.</summary>
    FromText,
    LeftToRight,
    RightToLeft,
}

namespace Vantro.Engine.Text;

/// <summary>Where a character lies on its line. One that belongs to the character before it has no width; one left out is <see cref="Hidden"/>.</summary>
internal readonly record struct CharacterBox(float Left, float Right, bool RightToLeft, bool Inside)
{
    public static readonly CharacterBox Hidden = new(float.NaN, float.NaN, false, false);

    public bool IsHidden => float.IsNaN(Left);

    /// <summary>Where the reader meets the character first.</summary>
    public float Start => RightToLeft ? Right : Left;

    public float End => RightToLeft ? Left : Right;
}

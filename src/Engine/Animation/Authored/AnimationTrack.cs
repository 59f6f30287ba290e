namespace Vantro.Engine;

/// <summary>
/// One property of one object over time. When the first key is later than 0 the way starts from wherever the property
/// stands, so that an interrupted movement turns round without a jump.
/// </summary>
public sealed class AnimationTrack
{
    /// <summary>Path below the animator's object; empty for that object itself.</summary>
    [Stored] public string Target = "";

    /// <summary>
    /// opacity, touchable, color, fill, position, offset, scale, rotation, turn, size, active, or "Component.member".
    /// </summary>
    [Stored] public string Property = "";

    [Stored] public AnimationKey[] Keys = [];

    public AnimationTrack()
    {
    }

    public AnimationTrack(string target, string property, params AnimationKey[] keys) =>
        (Target, Property, Keys) = (target, property, keys);
}

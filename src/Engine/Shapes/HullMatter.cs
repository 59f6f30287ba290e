namespace Vantro.Engine;

/// <summary>What a part of a hull is made of. The shader "matter" knows all but plates by their numbers.</summary>
internal enum HullMatter
{
    Plates, Grass, Leaves, Water, Molten, Crystal,
}

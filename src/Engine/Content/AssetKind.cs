namespace Vantro.Engine.Content;

public enum AssetKind : byte
{
    /// <summary>An <see cref="AuthoredFile"/>: a template, a scene or settings.</summary>
    Authored,
    Text,
    Picture,
    Sound,
    Data,

    /// <summary>The asset is a <see cref="VideoClip"/>.</summary>
    Film,
}

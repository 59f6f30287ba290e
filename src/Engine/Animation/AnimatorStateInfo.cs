namespace Vantro.Engine;

/// <summary>A state as it plays. All zero stands for none.</summary>
/// <param name="NameHash">Of the state's own name.</param>
/// <param name="FullNameHash">Of "Layer.State".</param>
/// <param name="NormalisedTime">Times that the clip has played; a state without a clip lasts one second.</param>
/// <param name="Length">In seconds.</param>
public readonly record struct AnimatorStateInfo(
    int NameHash, int FullNameHash, int TagHash, float NormalisedTime, float Length, float Speed, bool Loops)
{
    /// <summary>Whether the state has this name, with or without its layer's in front.</summary>
    public bool IsName(string name) => Vantro.Engine.NameHash.Of(name) is var hash && (hash == NameHash || hash == FullNameHash);

    public bool IsTag(string tag) => Vantro.Engine.NameHash.Of(tag) == TagHash;
}

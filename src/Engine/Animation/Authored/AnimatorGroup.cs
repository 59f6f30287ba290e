namespace Vantro.Engine;

/// <summary>States that belong together. Its listeners hear when the layer comes into the group and when it leaves it.</summary>
public sealed class AnimatorGroup
{
    [Stored] public string Name = "";

    [Stored] public AnimatorStateListener[] Listeners = [];
}

namespace Vantro.Engine;

/// <summary>Calls an operation of the target's components at a time of the clip, with its argument when it takes one.</summary>
public sealed class AnimationCall
{
    [Stored] public float Time;

    /// <summary>Path below the animator's object; empty for that object itself.</summary>
    [Stored] public string Target = "";

    [Stored] public string Method = "";

    [Stored] public string Argument = "";

    /// <summary>An argument that is an asset.</summary>
    [Stored(Optional = true)] public SettingsAsset? Asset;

    private object? Constant => Asset != null ? Asset : Argument.Length > 0 ? Argument : null;

    internal bool Reaches(Component component) => StoredCall.Find(component.GetType(), Method, Constant, null) is not null;

    /// <summary>All components of the object that have the operation; it is no fault when none has.</summary>
    internal void Call(SceneObject target)
    {
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (Reaches(components[i]))
            {
                var call = new StoredCall { Target = components[i], Method = Method, Argument = Constant };
                Guard.Run(call, static c => c.Invoke(null, null));
            }
        }
    }
}

namespace Halvane.Tessaro;

/// <summary>A name that code gives an object while the game runs.</summary>
public sealed class NamedTargetTag : Behaviour
{
    [Stored] public string TargetName = "";

    public static void SetTargetName(SceneObject target, string name) => target.GetOrAddComponent<NamedTargetTag>().TargetName = name;
}

namespace Vantro.Engine;

/// <summary>A named value that steers an animator.</summary>
public sealed class AnimatorParameter
{
    private int hash;

    [Stored] public string Name = "";

    [Stored] public AnimatorParameterKind Kind = AnimatorParameterKind.Float;

    /// <summary>0 and 1 for false and true.</summary>
    [Stored] public float Default;

    public AnimatorParameter()
    {
    }

    public AnimatorParameter(string name, AnimatorParameterKind kind, float fallback = 0) => (Name, Kind, Default) = (name, kind, fallback);

    public int Hash => hash != 0 ? hash : hash = NameHash.Of(Name);
}

namespace Vantro.Engine;

public enum AnimatorParameterKind
{
    None = 0,
    Float = 1,
    Int = 2,
    Bool = 3,

    /// <summary>A bool that the transition which uses it takes back.</summary>
    Trigger = 4,
}

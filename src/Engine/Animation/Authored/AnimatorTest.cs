namespace Vantro.Engine;

public enum AnimatorTest
{
    /// <summary>A bool that is on, or a trigger, which is used up.</summary>
    On,
    Off,
    Equal,
    NotEqual,
    Above,
    Below,
}

namespace Vantro.Client.Core;

public static partial class Hub
{
    /// <summary>Null before the first scene has it.</summary>
    public static TutorialManager? TutorialManager { get; set; }
}
